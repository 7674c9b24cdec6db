using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Resource sites and monsters. Each section keeps what it has: what is emptied or slain comes again elsewhere in it.</summary>
public static class Wilderness
{
    private const int ObjectsPerSection = 8;
    private const ulong SiteRest = 3600, MonsterRest = 1800;
    /// <summary>Levels 1 to 5 of a hundred things, where players begin; far away they are all as many.</summary>
    private static readonly int[] s_levels = [30, 25, 20, 15, 10];
    private const float Settled = 160;

    public static void Grow(ServerStarted started, Turn turn)
    {
        foreach (var continent in Continent.All.Where(one => !HasAny(one, turn)))
        {
            HashSet<MapCell> grown = [];
            for (int section = 1; section <= WorldMap.Sections; section++)
            {
                MapCell[] cells = [.. WorldMap.CellsOf(section).Where(turn.Game.Land.IsOpen)];
                turn.Random.Shuffle(cells);
                List<MapCell> seen = [];
                foreach (var cell in cells)
                    if (seen.Count < ObjectsPerSection && turn.Game.Land.IsInSight(cell) && !IsCovered(cell, grown) && grown.Add(cell)) seen.Add(cell);
                cells = [.. seen, .. cells.Except(seen)];
                for (int n = 0; n < Math.Min(ObjectsPerSection, cells.Length); n++)
                    Field.Place(Grown(continent.InWorld(cells[n]), AnyCode(n % 2 == 0, turn.Random), LevelAt(cells[n], turn.Random), turn), turn);
            }
        }
    }

    /// <summary>One great tree near the middle of each continent.</summary>
    public static void Plant(ServerStarted started, Turn turn)
    {
        foreach (var continent in Continent.All)
        {
            string name = $"tree_{continent.Code}";
            if (Milestones.IsPassed(name, turn)) continue;
            Grow(started, turn);
            if (CastlePlaces.FindIn(continent, WorldMap.Width / 2 - 8, WorldMap.Height / 2 - 16, 16, 32, turn) is not { } place) continue;
            Milestones.Pass(name, turn);
            Field.Place(Grown(place.Cell(), FieldObjectCode.WorldTree, 1, turn), turn);
        }
    }

    private static bool HasAny(Continent continent, Turn turn)
    {
        var corner = continent.InWorld(default);
        int left = 2 * corner.Column, top = corner.Row;
        return turn.Database.Value<long>($"""
            SELECT count(*) FROM field WHERE x BETWEEN {left} AND {left + WorldMap.Width - 1} AND y BETWEEN {top} AND {top + WorldMap.Height - 1}
            """) > 0;
    }

    /// <summary>
    /// In older files wild things can lie where nobody reaches them: on scenery, on each other, or under a castle. Others
    /// are hidden by a castle that came later, or cover each other where people live. Those move within their section,
    /// unless somebody is on his way there.
    /// </summary>
    public static void Mend(ServerStarted started, Turn turn)
    {
        NeighbourPlaces.Mend(turn);
        var castles = turn.Database.Query($"SELECT x, y FROM field WHERE uid IN (SELECT uid FROM castle)", row => MapCell.Of(row.GetInt32(0), row.GetInt32(1)));
        var taken = castles.SelectMany(cell => cell.Footprint(FieldObjectCode.Castle)).ToHashSet();
        var wild = turn.Database.Query($"SELECT uid, x, y FROM field WHERE uid NOT IN (SELECT uid FROM castle) ORDER BY uid",
            row => (Uid: (ulong)row.GetInt64(0), Cell: MapCell.Of(row.GetInt32(1), row.GetInt32(2))));
        var settled = castles.SelectMany(castle => castle.SectionsAround()).ToHashSet();
        HashSet<MapCell> kept = [];
        bool IsHidden(MapCell cell) =>
            castles.Exists(castle => CastlePlaces.Hides(castle, cell)) || settled.Contains(cell.SectionCorner) && IsCovered(cell, kept);
        foreach (var (uid, cell) in wild)
        {
            bool isLost = !turn.Game.Land.IsOpen(cell) || !taken.Add(cell), stays = !isLost && (!IsHidden(cell) || Marches.At(uid, turn).Count > 0);
            var free = stays ? null : FreeCell(cell, turn);
            // Who is only hidden gains nothing by another place where he is.
            if (stays || !isLost && (free == null || IsHidden(free.Value)))
            {
                kept.Add(cell);
                continue;
            }
            var thing = Field.Find(uid, turn)!;
            if (free is { } place)
            {
                kept.Add(place);
                thing.location = Field.PlaceOf(place);
                Field.Place(thing, turn);
            }
            else Field.Remove(thing, turn);
        }
    }

    /// <summary>
    /// Takes away what is emptied or slain. After a while the same grows again elsewhere, or what is hunted most would
    /// become rare.
    /// </summary>
    public static void Clear(FIELD_OBJECT_INFO thing, Turn turn)
    {
        Field.Remove(thing, turn);
        if (thing.object_code == FieldObjectCode.TrainingMonster) return;
        var cell = thing.location!.Cell();
        turn.Schedule(turn.Now + (FieldObjectCode.IsResource(thing.object_code) ? SiteRest : MonsterRest),
            new RegrowthDue(cell.Column, cell.Row, thing.object_code, thing.level));
    }

    public static void Regrow(RegrowthDue due, Turn turn)
    {
        if (FreeCell(new(due.Column, due.Row), turn) is { } free)
        {
            var thing = Grown(free, due.Code, due.Level, turn);
            Field.Place(thing, turn);
            Field.Tell(NOTI_TYPE.NOTI_TYPE_NEW, thing, turn);
        }
        // Castles may fill a section for a time.
        else turn.Schedule(turn.Now + SiteRest, due);
    }

    /// <summary>An open cell in the section of another, in sight if there is such a one; null when there is none at all.</summary>
    private static MapCell? FreeCell(MapCell near, Turn turn)
    {
        const int Reach = 8;
        MapCell[] cells = [.. near.SectionCells];
        // A castle beyond the edge can reach into the section.
        var things = Field.In(new(cells[0].X - Reach, cells[0].Y - Reach, cells[^1].X + Reach, cells[^1].Y + Reach), turn);
        var taken = things.SelectMany(one => one.location!.Cell().Footprint(one.object_code)).ToHashSet();
        MapCell[] free = [.. cells.Where(cell => turn.Game.Land.IsOpen(cell) && !taken.Contains(cell))];
        MapCell[] seen = [.. free.Where(cell => turn.Game.Land.IsInSight(cell) && !IsCovered(cell, things))];
        if (seen.Length > 0) free = seen;
        return free.Length > 0 ? free[turn.Random.Next(free.Length)] : null;
    }

    private const int CoveredAside = 2, CoveredRows = 4;

    /// <summary>Whether two wild things or their names cover each other.</summary>
    private static bool Covers(MapCell one, MapCell other) => Math.Abs(one.X - other.X) <= CoveredAside && Math.Abs(one.Y - other.Y) <= CoveredRows;

    /// <summary>Whether one of these things would hide a wild one.</summary>
    internal static bool IsCovered(MapCell cell, List<FIELD_OBJECT_INFO> things) => things.Exists(one => one.location!.Cell() is var other
        && (one.object_code == FieldObjectCode.Castle ? CastlePlaces.Hides(other, cell) : Covers(other, cell)));

    /// <summary>The same for a great many wild things, by their cells.</summary>
    private static bool IsCovered(MapCell cell, HashSet<MapCell> others)
    {
        for (int x = -CoveredAside; x <= CoveredAside; x++)
            for (int y = -CoveredRows; y <= CoveredRows; y++)
                if (MapCell.Of(cell.X + x, cell.Y + y) is var other && Covers(cell, other) && others.Contains(other)) return true;
        return false;
    }

    private static FIELD_OBJECT_INFO Grown(MapCell cell, int code, int level, Turn turn) => new()
    {
        field_object_uid = turn.NewUid(), object_code = code, level = level, location = Field.PlaceOf(cell), create_datetime = turn.Now,
        state = (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL,
    };

    private static int AnyCode(bool isSite, Random random)
    {
        var kind = isSite ? FieldObjectCode.Sites : FieldObjectCode.Monsters;
        return random.Next(kind.First, kind.Last + 1);
    }

    private static int LevelAt(MapCell cell, Random random)
    {
        float distance = cell.DistanceTo(MapCell.Of(WorldMap.Width / 2, WorldMap.Height / 2));
        if (distance > Settled) return random.Next(1, s_levels.Length + 1);
        int drawn = random.Next(100), level = 0;
        while (drawn >= s_levels[level]) drawn -= s_levels[level++];
        return level + 1;
    }
}

/// <summary>Something wild may grow again in the section of a cell.</summary>
public sealed record RegrowthDue(int Column, int Row, int Code, int Level) : IEvent;
