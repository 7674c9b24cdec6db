using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// One easy monster near every new castle, for its lord's first hunt. Only he sees it: it stands in his castle's document, takes up
/// no room on the map that others could miss, and goes with the tutorial.
/// </summary>
internal static class TrainingGround
{
    /// <summary>
    /// Near enough that castle and monster are seen together, and so far that the hero is still on his way home when the fight has been shown.
    /// Beyond that it is looked for anew.
    /// </summary>
    private const int Near = 13, Far = 26;

    /// <summary>The asker's own monster, when it stands in a part of the map.</summary>
    public static IEnumerable<FIELD_OBJECT_INFO> In(Field.Part part, Turn turn) =>
        Of(turn) is { } monster && part.Holds(monster.location!.Cell()) ? [monster] : [];

    public static FIELD_OBJECT_INFO? At(MapCell cell, Turn turn) => Of(turn) is { } monster && monster.location!.Cell() == cell ? monster : null;

    /// <summary>Null for any other thing, and when it has fallen.</summary>
    public static FIELD_OBJECT_INFO? Find(Castle castle, ulong uid) =>
        castle.TrainingMonster is { state: not 0 } monster && monster.field_object_uid == uid ? monster : null;

    /// <summary>Nobody is left to train.</summary>
    public static void Close(Castle castle, Turn turn)
    {
        if (castle.TrainingMonster is { state: not 0 } monster) Field.Remove(monster, turn);
    }

    private static FIELD_OBJECT_INFO? Of(Turn turn)
    {
        if (turn.Game.Castles.Look(turn.Uid) is not { TutorialDone: false, IsNeighbour: false, TrainingMonster: null or { state: not 0 } }) return null;
        var castle = turn.Castle;
        var monster = castle.TrainingMonster ??= new()
        {
            field_object_uid = turn.NewUid(), object_code = FieldObjectCode.TrainingMonster, create_datetime = turn.Now,
            state = (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL,
        };
        monster.occupy_dominion_info = castle.Card();
        var home = castle.Dominion.location!.Cell();
        // Something else may have come to stand there since, or the castle has moved.
        if (monster.location?.Cell() is { } now && (Marches.At(monster.field_object_uid, turn).Count > 0 || IsFree(now, home, Field.Near(now, turn), turn)))
            return monster;
        var around = Field.In(new(home.X - Far, home.Y - Far, home.X + Far, home.Y + Far), turn);
        var places = Enumerable.Range(-Far / 2, Far + 1)
            .SelectMany(row => Enumerable.Range(-Far / 4, Far / 2 + 1).Select(column => new MapCell(home.Column + column, home.Row + row)));
        var place = places.Where(cell => IsFree(cell, home, around, turn)).OrderBy(home.DistanceTo).Select(cell => (MapCell?)cell).FirstOrDefault();
        monster.location = place is { } free ? Field.PlaceOf(free) : null;
        return place == null ? null : monster;
    }

    private static bool IsFree(MapCell cell, MapCell home, List<FIELD_OBJECT_INFO> things, Turn turn) =>
        home.DistanceTo(cell) is >= Near and <= Far && !CastlePlaces.Hides(home, cell) && turn.Game.Land.IsOpen(cell) && turn.Game.Land.IsInSight(cell)
        && Continent.PlaceOf(cell)?.empire_code == Continent.PlaceOf(home)?.empire_code
        && !Wilderness.IsCovered(cell, things);
}
