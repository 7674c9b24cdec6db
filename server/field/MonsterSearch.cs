/*
 * Searches ever larger rectangles of the field around the asker's castle and answers with the
 * place of the nearest fitting monster on the same continent, or refuses when none turns up.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Finds the nearest monster of a kind, for those who hunt what it drops.</summary>
public static class MonsterSearch
{
    private const int FirstReach = 32;

    public static SEARCH_NEARBY_MONSTER_RES Find(SEARCH_NEARBY_MONSTER_REQ request, Turn turn)
    {
        turn.Require(turn.RulesOf(turn.Castle).Ability(AbilityCode.MonsterAutoSearch) != 0, ERRCODE.FAIL_NO_AUTH_VIP);
        var place = turn.Castle.Dominion.location!;
        var home = place.Cell();
        // Most are near, so the whole continent is rarely read.
        for (int reach = FirstReach; reach <= 4 * WorldMap.Height; reach *= 2)
        {
            var nearest = Field.In(new(home.X - reach / 2, home.Y - reach, home.X + reach / 2, home.Y + reach), turn)
                .Where(one => one.object_code == request.monster_code && one.level == request.monster_level
                    && one.state != (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_WAIT_FOR_RESPAWN && one.location!.empire_code == place.empire_code)
                .MinBy(one => home.DistanceTo(one.location!.Cell()));
            // A monster near a corner can be farther off than one just outside the rectangle, so
            // it has to wait: at reach 32, a find at distance 40 is left to the round with 64.
            if (nearest != null && home.DistanceTo(nearest.location!.Cell()) <= reach) return new() { location = nearest.location };
        }
        throw new RefusedException(ERRCODE.FAIL_NO_MONSTER_FIELD_OBJECT);
    }
}
