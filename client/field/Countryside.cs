using Rules;

namespace Tavrin;

/// <summary>
/// What makes open land look lived in: fields around castles, and copses, boulders and haystacks in the meadows, each region
/// with its own and in its own light. It is only to be seen: whatever comes to a cell takes its place.
/// </summary>
static class Countryside
{
    /// <summary>The pictures of a kind, counted from 1.</summary>
    public static string[] Names(string kind, int count) => [.. Enumerable.Range(1, count).Select(n => $"{kind}_{n}")];

    // Seen from a castle's own cell: along the wall with the gate, and out of it. The fields nearest to it come first; nothing
    // stands on the way to the gate, behind the castle's name, and right behind the keep, where it would grow out of the roof.
    static readonly (int Along, int Off)[] gate = [(0, 2), (1, 2), (0, 3), (1, 3), (2, 2), (0, 4), (1, 4), (0, 5), (-1, -1), (-2, -2), (-1, -2), (-2, -1)],
        around = [(2, 1), (2, 0), (-1, 2), (2, -1), (-1, 1), (3, 0), (3, 1), (-1, 3), (-2, 2), (3, -1), (0, -1), (1, -1), (-1, 0), .. gate];

    static MapCell From(MapCell cell, (int Along, int Off) step, int sign = 1) =>
        MapCell.Of(cell.X + sign * (step.Along - step.Off), cell.Y + sign * (step.Along + step.Off));

    /// <summary>Where one steps out of a castle's gate.</summary>
    public static MapCell BeforeGate(MapCell castle) => From(castle, (0, 2));

    /// <summary>The cells that belong to a castle.</summary>
    public static IEnumerable<MapCell> FieldsOf(MapCell castle) => around.Select(step => From(castle, step));

    /// <summary>What stands on open ground; 0 for grass.</summary>
    public static int At(MapCell cell, GameFieldManager map)
    {
        for (int i = around.Length - 1; i >= 0; i--)
            if (map.IsCastle(From(cell, around[i], -1)))
                return i < around.Length - gate.Length && Landscape.Chance(cell, 21) < (i < 5 ? 0.85f : 0.5f) ? FieldObjectCode.Meadow : 0;
        return IsCopse(cell) ? FieldObjectCode.Copse : 0;
    }

    /// <summary>Copses keep together, with wide meadows between them.</summary>
    static bool IsCopse(MapCell cell)
    {
        float chance = Landscape.Chance(cell, 22);
        return chance < 0.055f || chance < 0.4f && Wave(cell.X / 7f, cell.Y / 14f, 23) > 0.62f;
    }

    /// <summary>Which of the things people have built in the meadows stands in the place of a copse; none but here and there.</summary>
    /// <remarks>Never two in one part of the land, and in the parts around it others.</remarks>
    public static int? LandmarkAt(MapCell cell, int kinds)
    {
        const int Across = 4, Down = 16;
        float own = Landscape.Chance(cell, 49);
        if (own >= 0.15f) return null;
        int left = cell.Column & -Across, top = cell.Row & -Down;
        for (int x = left; x < left + Across; x++)
            for (int y = top; y < top + Down; y++)
                if (new MapCell(x, y) is var other && Landscape.Chance(other, 49) < own && IsCopse(other)) return null;
        return ((left / Across + 2 * (top / Down)) % kinds + kinds) % kinds;
    }

    /// <summary>0 to 1, changing softly from place to place.</summary>
    public static float Wave(float x, float y, int salt)
    {
        int left = (int)MathF.Floor(x), top = (int)MathF.Floor(y);
        float At(int i, int j) => Landscape.Chance(new(left + i, top + j), salt);
        float u = Ease.InOut(x - left), v = Ease.InOut(y - top);
        return Ease.Lerp(Ease.Lerp(At(0, 0), At(1, 0), u), Ease.Lerp(At(0, 1), At(1, 1), u), v);
    }

    static readonly Colour dawn = new(1, 0.91f, 0.6f), shade = new(0.68f, 0.92f, 0.84f), heath = new(1, 0.84f, 0.84f);

    /// <summary>Sunny here, cool there, reddish on the heath.</summary>
    public static Colour Light(Vector2 place, float strength) => Mix(Colour.White, Light(place), strength);

    /// <inheritdoc cref="Light(Vector2, float)"/>
    public static Colour Light(Vector2 place)
    {
        const float region = 19;
        float warm = Wave(place.X / region, place.Y / region, 31), red = Wave(place.X / region, place.Y / region, 32);
        var c = warm > 0.5f ? Mix(Colour.White, dawn, warm * 2 - 1) : Mix(Colour.White, shade, 1 - warm * 2);
        return Mix(c, heath, Math.Clamp(red * 2.5f - 1.5f, 0, 1));
    }

    static Colour Mix(in Colour a, in Colour b, float t) => new(Ease.Lerp(a.R, b.R, t), Ease.Lerp(a.G, b.G, t), Ease.Lerp(a.B, b.B, t));
}

/// <summary>One of the kinds that belong to a region, or a crop.</summary>
sealed class CountryLook : Component, ISceneryLook
{
    static readonly string[] crops = Countryside.Names("field", 6), copses = Countryside.Names("copse", 11), landmarks = Countryside.Names("landmark", 5);
    /// <summary>Regions have the first of them; the others, and some green ones, stand among autumn trees.</summary>
    const int Kinds = 9, Autumn = 7;
    static readonly int[] amongAutumn = [Autumn, Autumn, Kinds, Kinds, Kinds + 1, Kinds + 1, 1, 2, 3];

    [FromTemplate] WorldSprite _sprObject = null!;

    public void Suit(MapCell cell, int code, Landscape land)
    {
        _sprObject.Colour = Countryside.Light(new(Node.Position.X, Node.Position.Y));
        if (code == FieldObjectCode.Meadow)
        {
            _sprObject.Scale = Vector2.One;
            _sprObject.PictureName = crops[(int)(Landscape.Chance(cell, 43) * crops.Length)];
            return;
        }
        if (Countryside.LandmarkAt(cell, landmarks.Length) is { } landmark)
        {
            (_sprObject.Scale, _sprObject.Node.LocalPosition) = (Vector2.One, default);
            _sprObject.PictureName = landmarks[landmark];
            return;
        }
        // Neighbours are alike, with a stranger now and then.
        float kind = Countryside.Wave(cell.X / 16f, cell.Y / 32f, 41) * 1.4f - 0.2f + (Landscape.Chance(cell, 42) - 0.5f) * 0.5f;
        int copse = Math.Clamp((int)(kind * Kinds), 0, Kinds - 1);
        // Ruins and stone circles stand alone.
        if (copse is 6 or 8 && Landscape.Chance(cell, 46) > 0.2f) copse--;
        // So do haystacks, among trees and bushes.
        if (copse == 0 && Landscape.Chance(cell, 46) > 0.2f) copse = 1 + (int)(Landscape.Chance(cell, 47) * 4);
        if (copse == Autumn) copse = amongAutumn[(int)(Landscape.Chance(cell, 47) * amongAutumn.Length)];
        // A great oak would make molehills of the mountains beside it.
        if (copse is 2 or Kinds && land.CountAround(cell, Landscape.IsRock) > 0) copse = 4;
        float size = 0.82f + 0.33f * Landscape.Chance(cell, 48);
        (_sprObject.PictureName, _sprObject.Scale) = (copses[copse], new(size));
        _sprObject.Node.LocalPosition =
            new Vector3((Landscape.Chance(cell, 44) - 0.5f) * 0.8f, (Landscape.Chance(cell, 45) - 0.5f) * 0.4f, 0) + Landscape.Raised(size);
    }
}
