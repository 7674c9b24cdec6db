using Tavrin.Packet;

namespace Server;

/// <summary>Entering the castle: the whole state of the player in one answer.</summary>
public static class Entrance
{
    public static ENTER_DOMINION_RES Enter(ENTER_DOMINION_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // Before he hears anything: the answer brings all that this changes.
        if (!turn.IsPlaying(turn.Uid))
            turn.Raise(new PlayerCame(turn.Uid));
        turn.Enter();
        castle.Dominion.nation_code = PlayerText.Cut(request.nation_code, NewCastle.LongestNation);
        var answer = new ENTER_DOMINION_RES
        {
            dominion = castle.Dominion,
            dbTime = turn.Now,
            wealth = castle.Wealth,
            location = castle.Dominion.location,
            buildings = castle.Buildings,
            troopsAll = castle.Troops,
            troopsInDominion = castle.TroopsAtHome,
            abilities = Abilities.List(castle, turn),
            tasks = castle.Tasks,
            heroes = castle.Heroes,
            party = Heroes.PartyOf(castle),
            equips = castle.Equips,
            items = castle.Items,
            dominion_buffs = castle.Buffs,
            noti_setting_info = castle.NotiSettings,
            is_tutorial = castle.TutorialDone ? 1 : 0,
            hero_in_dominion = Marches.HasHeroesAtHome(castle, turn) ? 1 : 0,
            continent_channel_uid = Continent.Of(castle).ChatChannel,
            server_state = (int)SERVER_STATE.SERVER_STATE_LIVE,
        };
        turn.Raise(new Entering(castle, answer));
        return answer;
    }
}

/// <summary>The answer is about to leave: each part of the game adds its own fields.</summary>
public sealed record Entering(Castle Castle, ENTER_DOMINION_RES Answer) : IEvent;
