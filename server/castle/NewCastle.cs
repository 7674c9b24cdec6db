/*
 * Builds the castle a player starts with and hands it to the turn. The shorter Found only looks
 * for a place on the first continent; the longer one does the work for a place already chosen. It
 * fills the castle in memory first: dominion, stock, starting buildings and one hero. Energy and
 * spies are read from the rules after that, so the rules see the castle with its buildings and
 * hero in it. Adding it to the turn and placing it on the field come last.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What a player begins with.</summary>
public static class NewCastle
{
    internal const int LongestNation = 16;

    internal static Castle Found(string nation, Turn turn) => Found(nation, CastlePlaces.Find(Continent.First, turn), turn);

    internal static Castle Found(string nation, LOCATION_INFO place, Turn turn)
    {
        // One number serves as castle uid, as the hero's dominion_uid, as the uid of the field
        // object and as the seed of the name. With 23 first names and 19 places, uid 25 gives
        // entries 2 and 6, "Cedric Greyhill", if nobody has that name.
        ulong uid = turn.NewUid();
        var castle = new Castle
        {
            Uid = uid,
            Founded = turn.Now,
            Dominion = new()
            {
                name = LordNames.For(uid, turn),
                nation_code = PlayerText.Cut(nation, LongestNation),
                last_check_datetime = turn.Now,
                last_spy_check_datetime = turn.Now,
                last_energy_check_datetime = turn.Now,
                location = place,
            },
            Wealth = Stores.Resources(resource => Town.Stock[resource], Town.Gold),
        };
        // These are put in as finished at level 1 directly, so no task runs and no cost is taken
        // for them.
        foreach (var (plot, building) in Town.Start)
        {
            castle.Buildings.Add(new()
            {
                position_code = (uint)plot,
                building_code = (uint)building,
                level = 1,
                state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED,
            });
        }
        var hero = new HERO_INFO
        {
            hero_uid = turn.NewUid(), hero_code = Town.FirstHero, dominion_uid = uid, level = 1, rank = 1,
            state = (int)HERO_STATE.HERO_STATE_PARTY, last_check_datetime = turn.Now
        };
        castle.Heroes.Add(hero);
        // The hero's PARTY state above and this list say the same thing, so they have to be set
        // together.
        castle.Party.Add(hero.hero_uid);
        castle.Dominion.face_code = Town.LordFace;
        var rules = turn.RulesOf(castle);
        // Both fields get the same value, so the castle starts with full energy.
        castle.Dominion.energy = castle.Dominion.max_energy = (int)rules.Ability(AbilityCode.MaxEnergy);
        castle.Dominion.num_spy = (int)rules.Ability(AbilityCode.SpyLimit);
        // The first name of one's own is free.
        Inventory.Add(castle, ItemCode.ChangeDominionName, 1, turn).item_state = 0;
        turn.Add(castle);
        Field.Place(new()
        {
            field_object_uid = uid, object_code = FieldObjectCode.Castle, location = castle.Dominion.location,
            state = (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL
        }, turn);
        return castle;
    }
}
