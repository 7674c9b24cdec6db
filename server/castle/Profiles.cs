/*
 * Answers requests about a castle's profile, battle figures, economy and boosts, and lets its lord
 * change message, name, face and alarm settings. The private builders Of, BattleOf and EconomyOf
 * serve both the lord and other players, so a field added there reaches both. The general profile
 * is open for any castle asked for, while battle, economy and observing go through Spied first.
 * Changes to message, name and face end in Tell, which pushes the dominion to the lord.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What a castle tells of itself, to its lord and to others, and what he may change of it.</summary>
public static class Profiles
{
    private const int LongestMessage = 600;

    public static GET_MY_CASTLE_PROFILE_RES Mine(GET_MY_CASTLE_PROFILE_REQ request, Turn turn) => new() { profile = Of(turn.Castle) };
    public static GET_CASTLE_PROFILE_RES Other(GET_CASTLE_PROFILE_REQ request, Turn turn) => new() { profile = Of(turn.CastleOf(request.target_dominion_uid)) };
    public static GET_MY_CASTLE_BATTLE_RES MyBattle(GET_MY_CASTLE_BATTLE_REQ request, Turn turn) => new() { battle = BattleOf(turn.Castle, turn) };
    public static GET_MY_CASTLE_ECONOMY_RES MyEconomy(GET_MY_CASTLE_ECONOMY_REQ request, Turn turn) => new() { economy = EconomyOf(turn.Castle, turn) };

    public static GET_MY_CASTLE_BOOST_RES MyBoosts(GET_MY_CASTLE_BOOST_REQ request, Turn turn) =>
        new() { boost = new() { boosts = Abilities.List(turn.Castle, turn) } };

    /// <summary>Troops and stores are open to their lord only, until spies have come in.</summary>
    public static GET_CASTLE_BATTLE_RES Battle(GET_CASTLE_BATTLE_REQ request, Turn turn) =>
        new() { battle = BattleOf(Spied(request.target_dominion_uid, turn), turn) };
    public static GET_CASTLE_ECONOMY_RES Economy(GET_CASTLE_ECONOMY_REQ request, Turn turn) =>
        new() { economy = EconomyOf(Spied(request.target_dominion_uid, turn), turn) };

    public static OBSERVE_DOMINION_RES Observe(OBSERVE_DOMINION_REQ request, Turn turn)
    {
        var castle = Spied(request.target_dominion_uid, turn);
        // Whom the accounts belong to is nobody else's business.
        var dominion = Records.Copy(castle.Dominion);
        // The list is replaced on the copy only; done on castle.Dominion, it would take the
        // bindings from the castle itself.
        dominion.bindings = [];
        return new() { dominion_info = dominion, buildings = castle.Buildings, dominion_uid = castle.Uid };
    }

    private static Castle Spied(ulong uid, Turn turn)
    {
        // A lord may look at his own castle by its uid without any spying. The check comes before
        // the castle is fetched, so a refused request gets nothing of it.
        turn.Require(uid == turn.Uid || Spying.Runs(turn.Uid, uid, turn), ERRCODE.FAIL_NOT_SPIED);
        return turn.CastleOf(uid);
    }

    public static CHANGE_PROFILE_MESSAGE_RES SetMessage(CHANGE_PROFILE_MESSAGE_REQ request, Turn turn)
    {
        // The message goes through Cut with the limit, so one that is too long is not refused
        // here, unlike a name in Rename.
        turn.Castle.Dominion.comment = PlayerText.Cut(request.message, LongestMessage);
        Tell(turn.Castle, turn);
        return new();
    }

    public static CHANGE_DOMINION_NAME_RES Rename(CHANGE_DOMINION_NAME_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // Spaces at the ends go first, so they count neither towards the length limits nor in the
        // comparison with other names.
        string name = request.name.Trim();
        turn.Require(name.Length >= LordNaming.ShortestName, ERRCODE.FAIL_TOO_SHORT);
        turn.Require(name.Length <= LordNaming.LongestName, ERRCODE.FAIL_TOO_LONG);
        turn.Require(!name.Any(char.IsControl), ERRCODE.FAIL_INVALID_PARAMETER);
        // The query does not leave out the castle that asks, so a lord's own stored name counts as
        // taken too.
        turn.Require(!IsTaken(name, turn), ERRCODE.FAIL_DUPLICATED_DOMINION_NAME);
        // Payment comes after the name has passed the checks, so a name that is refused uses up no
        // item or gold.
        Items.TakeOrPay(castle, ItemCode.ChangeDominionName, turn);
        castle.Dominion.name = name;
        Tell(castle, turn);
        return new();
    }

    /// <summary>
    /// LordNames.Free calls this in a loop until it gives false, so names made by the server and
    /// names chosen by players are held to the same test.
    /// </summary>
    internal static bool IsTaken(string name, Turn turn) =>
        turn.Database.Value<long>($"SELECT count(*) FROM castle WHERE doc ->> '$.Dominion.name' = {name}") > 0;

    public static CHANGE_DOMINION_FACE_RES ChangeFace(CHANGE_DOMINION_FACE_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // The lord's own face can be chosen without a hero; any other face needs a hero with that
        // code in the castle.
        turn.Require(request.face_code == Town.LordFace || castle.Heroes.Exists(hero => hero.hero_code == request.face_code), ERRCODE.FAIL_NO_HERO);
        // Choosing the face already worn succeeds, but returns before anything is paid or pushed.
        if (castle.Dominion.face_code == request.face_code) return new();
        Items.TakeOrPay(castle, ItemCode.ChangeDominionFace, turn);
        castle.Dominion.face_code = request.face_code;
        Tell(castle, turn);
        return new();
    }

    public static CHANGE_NOTI_SETTING_RES SetAlarms(CHANGE_NOTI_SETTING_REQ request, Turn turn)
    {
        turn.Castle.NotiSettings = request.noti_setting_info!;
        return new();
    }

    internal static void Tell(Castle castle, Turn turn) => turn.Push(castle.Uid, new UPDATE_DOMINION_NOTI { dominion = castle.Dominion });

    /// <summary>
    /// The kills come from the counter kept for quests, which has no entry until something is
    /// counted; that reads as 0.
    /// </summary>
    private static DOMINION_PROFILE_INFO Of(Castle castle) => new()
    {
        dominion_info = castle.Card(), continent_name = Continent.Of(castle).Name, face_code = castle.Dominion.face_code, message = castle.Dominion.comment,
        vip_level = castle.Dominion.vip_level, location = castle.Dominion.location,
        win = castle.BattlesWon, lose = castle.BattlesLost, kill = (ulong)castle.Deeds.GetValueOrDefault(QuestKind.TroopsBeaten),
        death = (ulong)castle.SoldiersLost,
    };

    /// <summary>
    /// total_troops adds up soldiers, not entries: two entries of 100 and 50 give 150. It covers
    /// castle.Troops, while troopsInDominion holds only those at home.
    /// </summary>
    private static DOMINION_BATTLE_INFO BattleOf(Castle castle, Turn turn)
    {
        var rules = turn.RulesOf(castle);
        return new()
        {
            total_troops = (ulong)castle.Troops.Sum(one => one.amount), march_limit = (int)rules.Ability(AbilityCode.MarchLimit),
            march_size = (ulong)rules.Ability(AbilityCode.MarchSize), upkeeps = (ulong)Stores.Upkeep(castle, rules),
            rally_attack_size = (ulong)rules.Ability(AbilityCode.RallyAttackSize),
            support_troops_capacity = (ulong)rules.Ability(AbilityCode.SupportTroopsLimit),
            troopsAll = castle.Troops, troopsInDominion = castle.TroopsAtHome, station_troops = Support.Show(castle, turn),
        };
    }

    private static DOMINION_ECONOMY_INFO EconomyOf(Castle castle, Turn turn)
    {
        var rules = turn.RulesOf(castle);
        // Count projects the stock to this second on a copy of WealthParts and stores nothing.
        // Settle would move last_check_datetime, and the owner would have to be told even when it
        // was a spy who looked.
        var stock = Stores.Count(castle, turn);
        var info = new DOMINION_ECONOMY_INFO { upkeep = (ulong)Stores.Upkeep(castle, rules) };
        for (int r = 0; r < Resource.Count; r++)
        {
            // Adding r to the food code works only while the production abilities are numbered one
            // after another in the order of the resource indexes.
            info.products[r] = (ulong)rules.Ability(AbilityCode.FoodProduction + r);
            info.capacity[r] = (ulong)rules.Capacity(r);
            info.amount[r] = (ulong)stock[r];
        }
        return info;
    }
}
