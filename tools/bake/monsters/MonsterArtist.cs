/*
 * Turns a table of monsters into baked drawings and figure texts. Drawings yields, for each
 * monster, a shadow, one picture per part, a map picture and a card; Assets yields the text from
 * Motions that joins the parts. Both take joints through Joint, so the pictures and the bones
 * agree on where a part turns. The rendering sits in lambdas and runs when the receiver calls
 * them.
 */
using System.Text;
using Engine;

namespace Bake;

/// <summary>
/// The monsters of the world map: parts for the jointed figures "monster_" + code, a still picture "fo_" + code with its
/// shadow, and the large "tex_mo_" + code for screens.
/// </summary>
public sealed class MonsterArtist : IArtist, IContent
{
    private const string Bundle = "fieldobjects.bndl";
    /// <summary>The map shows a cell edge of two model units at this many pixels each.</summary>
    private const float Scale = 90.5f;

    /// <summary>
    /// The code becomes part of the output names, so changing one renames that monster's pictures
    /// and figure.
    /// </summary>
    private static readonly Dictionary<int, Func<Beast>> All = new()
    {
        [401] = Giants.Golem, [402] = Beasts.Lair, [403] = Giants.Troll, [404] = Beasts.Wolves, [405] = Beasts.Spider, [406] = Giants.GoblinCamp,
        [407] = Winged.Harpy, [408] = Beasts.Salamander, [409] = Giants.FrostGiant, [410] = Winged.Dragon,
    };

    IEnumerable<string> IArtist.Sources => ["monsters", "icons/Signs.cs", "icons/Still.cs", "icons/Stencils.cs", "world/FieldPlace.cs"];
    IEnumerable<string> IContent.Sources => ["tools/bake/monsters", "tools/bake/world/FieldPlace.cs"];

    public IEnumerable<Drawing> Drawings()
    {
        foreach (var (code, make) in All)
        {
            var beast = make();
            // Rendered from the whole monster, not from its parts, so that they share one shadow.
            yield return Drawing.Model(Bundle, "monsters", $"monster_{code} shadow", () => Shadow(Render(beast.Draw, default, true)));
            // A part lies around its joint, where its bone stands.
            foreach (var part in beast.Parts)
                yield return Drawing.Model(Bundle, "monsters", $"monster_{code} {part.Name}",
                    () => Render(m => beast.Place(m, () => part.Draw(m)), Joint(beast, part.Joint), false));
            yield return Drawing.Model(Bundle, "monsters", $"fo_{code}",
                () => FieldPlace.Lift(Render(beast.Draw, default, true), FieldPlace.CellMiddle, Scale));
            yield return new(Bundle, "monster cards", $"tex_mo_{code}", () => Still.Standing(beast.Draw, 256));
        }
    }

    public IEnumerable<Asset> Assets(string root) =>
        All.Select(m => new Asset(Bundle, AssetKind.Text, $"monster_{m.Key}", () =>
        {
            var beast = m.Value();
            return Encoding.UTF8.GetBytes(Motions.Write(beast, $"monster_{m.Key}", joint => OnPicture(beast, joint)));
        }));

    /// <summary>
    /// Must repeat the size and turn that Beast.Place gives the mesh, or parts would swing about
    /// the wrong point. The golem's head joint (0.05, 0, 0.85) becomes about (0.055, 0.039, 1.148).
    /// </summary>
    private static Vector3 Joint(Beast beast, Vector3 joint) => Vector3.Transform(joint * beast.Size, Matrix4x4.CreateRotationZ(beast.Turn * MathF.PI / 180));

    private static Vector2 OnPicture(Beast beast, Vector3 joint)
    {
        var p = Joint(beast, joint);
        return new Vector2(Vector3.Dot(p, View.Iso.Right), Vector3.Dot(p, View.Iso.Up)) * Scale;
    }

    /// <summary>
    /// Blanks the picture at its full size and keeps the sprite's other values.
    /// </summary>
    private static Sprite Shadow(Sprite s)
    {
        var nothing = new SKBitmap(s.Image.Info);
        nothing.Erase(SKColors.Transparent);
        return s with { Image = nothing };
    }

    private static Sprite Render(Action<Mesh> draw, Vector3 centre, bool ground)
    {
        // A new generator with the same start for each rendering.
        var m = new Mesh { Rng = new Rng(7) };
        m.With(Matrix4x4.CreateTranslation(-centre), () => draw(m));
        return Renderer.Render(m, new Shot { Scale = Scale, Ground = ground, Cast = 0.45f, SkyRays = 3 });
    }
}
