using Rules;

namespace Bake;

/// <summary>
/// Guild emblems in three layers and the flags of the nine languages. All layers share one size, so an emblem is its
/// three pictures drawn over each other.
/// </summary>
public sealed class EmblemArtist : IArtist
{
    public const int Width = 64, Height = 72;
    /// <summary>The emblem's own windows show it five times as large as a list does.</summary>
    public const float Detail = 1.75f;

    public IEnumerable<string> Sources => ["emblems", "ui/Relief.cs", "icons/Stencils.cs", "icons/Garb.cs", "icons/Tools.cs"];

    public IEnumerable<Drawing> Drawings()
    {
        for (int i = 0; i < 21; i++) { int n = i; yield return Layer($"emb_1_{i + 1:00}", () => Fields.Draw(n)); }
        for (int i = 0; i < 16; i++)
        {
            int n = i;
            yield return Layer($"emb_2_{i + 1:00}", () => Bake(m => m.At(0, 0, 0, () => Charges.Draw(m, n), 0, 1.15f), 0.3f));
        }
        for (int i = 0; i < 6; i++) { int n = i; yield return Layer($"emb_3_{i + 1:00}", () => Bake(m => Crests.Draw(m, n), 0.3f)); }
        foreach (string code in GuildNaming.Languages)
        {
            yield return new("nationalflag.bndl", "atlas_tavrin_emb", "fly_" + code, () => Flags.Fly(code)) { Density = 200 };
            yield return new("nationalflag.bndl", "atlas_tavrin_emb", code, () => Flags.Draw(code)) { Density = 200 };
        }
    }

    internal static SKBitmap Bake(Action<Mesh> draw, float cast) =>
        Relief.Bake(Width * Detail, Height * Detail, m => m.At(0, 0, 0, () => draw(m), 0, Detail), cast, rays: 3);

    private static Drawing Layer(string name, Func<SKBitmap> draw) =>
        new("nationalflag.bndl", "atlas_tavrin_emb", name, draw) { Density = 200 * Detail, Bleed = Relief.Bleed * Relief.Fine };
}
