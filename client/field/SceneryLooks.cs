using Rules;

namespace Tavrin;

/// <summary>Suits the picture of a cell to what lies around it, so that cells flow together and none repeats its neighbour.</summary>
interface ISceneryLook
{
    void Suit(MapCell cell, int code, Landscape land);
}

/// <summary>A wood has patches of firs, oaks or birches, clearings, and single trees and bushes along its edge.</summary>
sealed class WoodLook : Component, ISceneryLook
{
    const float Aside = 0.2f;

    // For each kind of wood the stands that grow in it, with those side by side that pass into each other.
    static readonly int[][] stands = [[1, 2, 1, 1, 2], [1, 2, 3, 4, 6], [3, 4, 3, 5, 4, 5, 6], [4, 7, 8, 7, 5], [6, 5, 4]];
    // The first of the two edges that suit a stand.
    static readonly int[] edges = [1, 1, 3, 3, 4, 5, 7, 7];
    static readonly string[] dense = Countryside.Names("wood", 8), open = Countryside.Names("edge", 8);

    [FromTemplate] WorldSprite _sprObject = null!;

    public void Suit(MapCell cell, int code, Landscape land)
    {
        int[] kin = stands[code - FieldObjectCode.FirstWood];
        float kind = Countryside.Wave(cell.X / 9f, cell.Y / 18f, 61) * 1.6f - 0.3f + (Landscape.Chance(cell, 62) - 0.5f) * 0.4f;
        int stand = kin[Math.Clamp((int)(kind * kin.Length), 0, kin.Length - 1)] - 1;
        bool thin = land.CountAround(cell, static code => Landscape.IsWood(code) || Landscape.IsRock(code)) < 6
            || Countryside.Wave(cell.X / 3f, cell.Y / 6f, 63) > 0.77f;
        _sprObject.PictureName = thin ? open[edges[stand] - (Landscape.Chance(cell, 64) < 0.5f ? 1 : 0)] : dense[stand];
        _sprObject.Node.LocalPosition = new((Landscape.Chance(cell, 1) - 0.5f) * Aside * 2, (Landscape.Chance(cell, 2) - 0.5f) * Aside, 0);
        _sprObject.Colour = Countryside.Light(new(Node.Position.X, Node.Position.Y));
    }
}

/// <summary>
/// A range has high peaks here and there, lower ridges and valleys between them, and hills along its foot; a mountain alone is one
/// by itself.
/// </summary>
sealed class RockLook : Component, ISceneryLook
{
    /// <summary>How much of a range lies low, so that its peaks stand free.</summary>
    const float Valleys = 0.45f;

    static readonly string[] peaks = Countryside.Names("peak", 6), crags = Countryside.Names("crag", 5),
        hills = Countryside.Names("hill", 4);

    [FromTemplate] WorldSprite _sprObject = null!;

    public void Suit(MapCell cell, int code, Landscape land)
    {
        // Half as strong as on the grass, or snow would be yellow.
        _sprObject.Colour = Countryside.Light(new(Node.Position.X, Node.Position.Y), 0.5f);
        int around = land.CountAround(cell, Landscape.IsRock);
        float chance = Landscape.Chance(cell, 3);
        string Pick(string[] names) => names[(int)(chance * names.Length)];
        _sprObject.PictureName = around <= 1 ? Landscape.NameOf(code) : Pick(around < 5 ? hills : IsHighest(cell, land) ? peaks
            : Landscape.Chance(cell, 9) < Valleys ? hills : crags);
        _sprObject.Node.LocalPosition = new((Landscape.Chance(cell, 4) - 0.5f) * 0.5f, (Landscape.Chance(cell, 5) - 0.5f) * 0.3f, 0);
    }

    /// <summary>Peaks never stand side by side.</summary>
    static bool IsHighest(MapCell cell, Landscape land)
    {
        float own = Landscape.Chance(cell);
        foreach (var (x, y) in Landscape.s_around)
            if (MapCell.Of(cell.X + x, cell.Y + y) is var other && Landscape.Chance(other) > own && Landscape.IsRock(land.At(other))) return false;
        return true;
    }
}

/// <summary>A beach and shallows only where the land is near; from there the water gets darker in two steps.</summary>
sealed class WaterLook : Component, ISceneryLook
{
    [FromTemplate] WorldSprite _sprObject = null!, deep = null!;
    [FromTemplate] WorldSprite[] shore = null!;
    [FromTemplate] WorldSprite? reeds, sight;
    [FromTemplate] Node? gulls;

    /// <summary>Two kinds of ships, boats, cliffs and, seldom, a lighthouse.</summary>
    static readonly string[] sights = [.. new[] { 1, 2, 3, 1, 2, 3, 4, 4, 5 }.Select(static n => $"sight_{n}")];

    // What joins a cell to those after it, or a river would be a string of pools: two with a common side, two with a common corner.
    static readonly (int X, int Y)[] s_joints = [(-1, 1), (1, 1), (2, 0), (0, 2)];
    readonly Node?[] joints = new Node?[s_joints.Length];

    public void Suit(MapCell cell, int code, Landscape land)
    {
        int around = land.CountAround(cell, Landscape.IsWater);
        bool open = around == Landscape.s_around.Length, pond = around == 0;
        // Water keeps to its cells: whoever stands beside it has dry feet.
        float size = open ? 1.25f : (pond ? 0.68f : 0.7f) + Landscape.Chance(cell, 8) * 0.08f;
        var aside = open ? default : FromBank(cell, land) + Landscape.Raised(size);
        foreach (var layer in shore)
        {
            layer.Node.Active = !open;
            (layer.Node.LocalPosition, layer.Scale) = (aside, new(size));
        }
        (_sprObject.Node.LocalPosition, _sprObject.Scale) = (aside, new(size));
        deep.Node.Active = open;
        bool far = open && IsFarOut(cell, land);
        if (open) deep.Colour = Colour.White with { A = far ? 1 : 0.5f };
        // Ships keep off the shore, gulls near it.
        sight?.Node.Active = far && Landscape.Chance(cell, 81) < 0.04f;
        if (far) sight?.PictureName = sights[(int)(Landscape.Chance(cell, 82) * sights.Length)];
        gulls?.Active = !far && Landscape.Chance(cell, 83) < 0.025f;
        reeds?.Node.LocalPosition = aside;
        reeds?.Scale = new(size);
        // The first ones are used first: from the pool a cell comes with those it had elsewhere.
        int used = 0;
        foreach (var step in s_joints)
        {
            if (open || WidthOf(step, cell, land) is not (> 0 and var width)) continue;
            var joint = joints[used] ?? Stage.Templates.Create("WaterGap", Node)!;
            joints[used++] = joint;
            joint.Active = true;
            joint.LocalScale = new(width);
            joint.LocalPosition = new Vector3(1.28f * step.X / 2, -0.64f * step.Y / 2, 0) + Landscape.Raised(width);
        }
        while (used < joints.Length) joints[used++]?.Active = false;
    }

    /// <summary>Along a straight bank every other cell juts out by half of itself: those stand back, each a little differently.</summary>
    static Vector3 FromBank(MapCell cell, Landscape land)
    {
        bool IsWater(int x, int y) => Landscape.IsWater(land.At(MapCell.Of(cell.X + x, cell.Y + y)));
        int x = 0, y = 0;
        switch (IsWater(-1, -1), IsWater(1, -1), IsWater(-1, 1), IsWater(1, 1))
        {
            case (true, false, true, false): x = -1; break;
            case (false, true, false, true): x = 1; break;
            case (true, true, false, false): y = 1; break;
            case (false, false, true, true): y = -1; break;
        }
        return new(0.44f * x + (Landscape.Chance(cell, 6) - 0.5f) * 0.14f, 0.22f * y + (Landscape.Chance(cell, 7) - 0.5f) * 0.08f, 0);
    }

    /// <summary>How wide the water is between a cell on the shore and another; 0 where nothing has to join them.</summary>
    static float WidthOf((int X, int Y) step, MapCell cell, Landscape land)
    {
        bool IsWater(int x, int y) => Landscape.IsWater(land.At(MapCell.Of(cell.X + x, cell.Y + y)));
        if (!IsWater(step.X, step.Y)) return 0;
        if (step.X * step.Y != 0) return 0.68f;
        // The cells on both sides of the corner.
        bool one = step.X == 0 ? IsWater(-1, 1) : IsWater(1, -1), other = IsWater(1, 1);
        return !(one && other) ? 0.34f : step.Y == 0 ? 0.74f : 0;
    }

    static readonly (int X, int Y)[] s_farther = [(-4, 0), (4, 0), (0, -4), (0, 4), (-2, -2), (2, -2), (-2, 2), (2, 2)];

    static bool IsFarOut(MapCell cell, Landscape land)
    {
        foreach (var (x, y) in s_farther)
            if (!Landscape.IsWater(land.At(MapCell.Of(cell.X + x, cell.Y + y)))) return false;
        return true;
    }

    public void Show(Picture? moment) => _sprObject.Picture = moment;
}
