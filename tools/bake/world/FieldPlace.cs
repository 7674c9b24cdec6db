namespace Bake;

/// <summary>
/// Where pictures stand on the world map. Objects lie below the middle of the cells they cover, so pictures carry the way up.
/// </summary>
public static class FieldPlace
{
    public const string Bundle = "fieldobjects.bndl";
    /// <summary>World units from an object's place up to the middle of its cell, and to the middle of a castle's four.</summary>
    public const float CellMiddle = 0.96f, CastleMiddle = 0.32f;

    public static Drawing OnCell(string atlas, string name, Action<Mesh> draw, float scale, float cast = 0.45f, Shot? shot = null) =>
        Drawing.Model(Bundle, atlas, name, () =>
        {
            var m = new Mesh { Rng = new((uint)name.Sum(c => c * 7)) };
            draw(m);
            return Lift(Renderer.Render(m, (shot ?? new()) with { Scale = scale, Cast = cast }), CellMiddle, scale);
        }) with
        { Density = scale / TownArtist.Unit };

    /// <summary>A picture that stands where its model does.</summary>
    public static Drawing OnGround(string atlas, string name, Action<Mesh> draw, float scale) => Drawing.Model(Bundle, atlas, name, () =>
    {
        var m = new Mesh { Rng = new(7) };
        draw(m);
        return Renderer.Render(m, new() { Scale = scale, Cast = 0.2f });
    }) with
    { Density = scale / TownArtist.Unit };

    public static Sprite Lift(Sprite s, float up, float scale) => s with { Y = s.Y + up * scale / TownArtist.Unit };
}
