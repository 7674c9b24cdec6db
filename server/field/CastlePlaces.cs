using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Where castles can stand. Grown ones are tall: on the screen they rise over many rows of cells behind them.</summary>
internal static class CastlePlaces
{
    /// <summary>How far off, in tiles, another castle neither hides this one and its name nor is hidden.</summary>
    private const int Aside = 3, Behind = 8;

    /// <summary>A place with room around it. Players gather in the middle, and the settled land grows with them.</summary>
    /// <exception cref="RefusedException">The continent is full.</exception>
    public static LOCATION_INFO Find(Continent continent, Turn turn)
    {
        for (int tries = 0; tries < 1000; tries++)
        {
            int reach = Math.Min(24 + tries, WorldMap.Width / 2 - 4);
            int x = WorldMap.Width / 2 + turn.Random.Next(-reach, reach);
            int y = WorldMap.Height / 2 + turn.Random.Next(-2 * reach, 2 * reach);
            if (Free(continent, x, y, turn) is { } place) return place;
        }
        throw new RefusedException(ERRCODE.FAIL_NO_CONTINENT);
    }

    /// <summary>A place with room around it within a rectangle of a continent, or null when there is none.</summary>
    public static LOCATION_INFO? FindIn(Continent continent, int x, int y, int width, int height, Turn turn)
    {
        MapCell[] cells = [.. from column in Enumerable.Range(0, width / 2) from row in Enumerable.Range(0, height) select MapCell.Of(x + 2 * column, y + row)];
        turn.Random.Shuffle(cells);
        foreach (var cell in cells)
            if (Free(continent, cell.X, cell.Y, turn) is { } place) return place;
        return null;
    }

    /// <summary>A place with room around it in a section of a continent, or as close to it as there is one.</summary>
    /// <param name="x">Of any tile in the section.</param>
    public static LOCATION_INFO? FindBySection(Continent continent, int x, int y, Turn turn)
    {
        const int Width = WorldMap.SectionWidth, Height = WorldMap.SectionHeight;
        (x, y) = (x / Width * Width, y / Height * Height);
        for (int beyond = 0; beyond <= 3; beyond++)
            if (FindIn(continent, x - beyond * Width / 2, y - beyond * Height / 2, (1 + beyond) * Width, (1 + beyond) * Height, turn) is { } place)
                return place;
        return null;
    }

    /// <summary>Whether a castle can be moved to a cell: woods make way for it, rock, water and whatever stands there don't.</summary>
    public static bool CanStand(MapCell cell, Turn turn)
    {
        var covered = Field.Near(cell, turn).SelectMany(one => one.location!.Cell().Footprint(one.object_code)).ToHashSet();
        int? continent = Continent.PlaceOf(cell)?.empire_code;
        return cell.HoldsCastle(one => turn.Game.Land.CanBeCleared(one) && Continent.PlaceOf(one)?.empire_code == continent && !covered.Contains(one));
    }

    /// <summary>Whether two castles stand so that one hides the other.</summary>
    internal static bool Crowd(MapCell one, MapCell other) => Math.Abs(one.X - other.X) <= Aside && Math.Abs(one.Y - other.Y) <= Behind;

    /// <summary>Whether a wild thing stands behind a castle or before its gate.</summary>
    internal static bool Hides(MapCell castle, MapCell wild) => Math.Abs(wild.X - castle.X) < Aside && wild.Y - castle.Y is > -Behind and <= Behind / 2;

    private static LOCATION_INFO? Free(Continent continent, int x, int y, Turn turn)
    {
        var cell = continent.InWorld(MapCell.Of(x, y));
        if (!turn.Game.Land.HasRoom(cell.X, cell.Y)) return null;
        var near = turn.Database.Query($"""
            SELECT x, y FROM field
            WHERE x BETWEEN {cell.X - Aside} AND {cell.X + Aside} AND y BETWEEN {cell.Y - Behind} AND {cell.Y + Behind}
            """, row => MapCell.Of(row.GetInt32(0), row.GetInt32(1)));
        if (near.Exists(wild => Hides(cell, wild))) return null;
        // The world tree is as tall as a castle.
        return near.Exists(one => Field.At(one, turn)!.object_code is FieldObjectCode.Castle or FieldObjectCode.WorldTree) ? null : Field.PlaceOf(cell);
    }
}
