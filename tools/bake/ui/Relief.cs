namespace Bake;

/// <summary>
/// Bakes flat reliefs, seen from straight above, into stretchable interface pieces. All measures are widget units of the
/// 1920 by 1080 screen; pictures hold two pixels per unit so that they stay sharp in a 4K window.
/// </summary>
public static class Relief
{
    /// <summary>One widget unit in model units.</summary>
    public const float U = 1 / 48f;
    /// <summary>Pixels per widget unit.</summary>
    public const int Fine = 2;
    /// <summary>Room for the soft shadow on each side; it does not count as size.</summary>
    public const int Bleed = 20;

    public static readonly Material Parchment = new("#a9794f", "#ecd5a4", "#fcefca") { Grain = new(0.7f), GrainAmount = 0.10f };
    public static readonly Material Frame = new("#34191a", "#6f3f27", "#b4743c") { Grain = new(0.5f), GrainAmount = 0.12f };
    public static readonly Material Well = new("#3f261f", "#8f6a48", "#c9a272") { GrainAmount = 0.06f };
    public static readonly Material Dark = new("#16111f", "#2d2436", "#4b3f52") { GrainAmount = 0.05f };

    public static readonly IReadOnlyDictionary<string, Material> Colours = new Dictionary<string, Material>
    {
        ["green"] = new("#1d5a2f", "#4fa535", "#a4dc4e") { GrainAmount = 0.04f, Gloss = 0.25f },
        ["blue"] = new("#1b3b78", "#3579c4", "#7cc4f2") { GrainAmount = 0.04f, Gloss = 0.25f },
        ["gold"] = new("#9c4b12", "#ec9f24", "#ffdf6a") { GrainAmount = 0.04f, Gloss = 0.25f },
        ["red"] = new("#6c1425", "#c93a31", "#f98a5c") { GrainAmount = 0.04f, Gloss = 0.25f },
        ["purple"] = new("#40206e", "#8348bb", "#c993ef") { GrainAmount = 0.04f, Gloss = 0.25f },
        ["gray"] = new("#4b4858", "#8a8790", "#bdb9ba") { GrainAmount = 0.04f, Gloss = 0.15f },
    };

    /// <summary>(inset, height) steps in widget units.</summary>
    public static (float, float)[] Steps(params ReadOnlySpan<(float In, float Z)> steps)
    {
        var p = new (float, float)[steps.Length];
        for (int i = 0; i < p.Length; i++) p[i] = (steps[i].In * U, steps[i].Z * U);
        return p;
    }

    public static void Cushion(this Mesh m, float w, float h, float r, Material mat, bool cap, float tint, params ReadOnlySpan<(float In, float Z)> steps) =>
        m.Pillow(w * U, h * U, r * U, Steps(steps), mat, cap, tint, 12);

    /// <param name="cast">Darkness of the shadow it throws; 0 for pieces that lie inside others.</param>
    /// <param name="rays">How finely soft shade is taken; large things need fewer.</param>
    public static SKBitmap Bake(float w, float h, Action<Mesh> draw, float cast = 0.5f, float outline = 0.75f, int rays = 5)
    {
        var m = new Mesh { Rng = new Rng(3) };
        draw(m);
        int pw = (int)((w + 2 * Bleed) * Fine), ph = (int)((h + 2 * Bleed) * Fine);
        return Renderer.Render(m, new Shot
        {
            View = View.Flat, Exposure = 0.68f, Scale = Fine / U, Cast = cast, SkyReach = 0.42f, SkyRays = rays, Super = 2, Outline = outline, Cavity = 0.35f,
            Frame = (pw, ph, pw / 2f, ph / 2f),
        }).Flat();
    }

    /// <summary>A piece whose corners keep their size when it is stretched.</summary>
    /// <param name="edge">Width of the kept edges; left and right may differ from bottom and top.</param>
    public static Drawing Piece(string name, Func<SKBitmap> draw, float edge, float? upright = null) => Still(name, draw) with
    {
        Border = new((int)(edge * Fine), (int)((upright ?? edge) * Fine), (int)(edge * Fine), (int)((upright ?? edge) * Fine)),
    };

    /// <summary>A piece shown at its own size.</summary>
    public static Drawing Still(string name, Func<SKBitmap> draw) => new("resources", "ui", name, draw) { Bleed = Bleed * Fine, Density = 100 * Fine };
}
