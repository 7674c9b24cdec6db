/*
 * Answers the players' requests to list, start, speed up and recall marches, and refuses those
 * that break a rule. Start checks the target by the type of march, then slot, troops and heroes,
 * takes the spy or the energy, and only then lets Marches.SetOut send the march. The two Recall
 * methods each find a march in their own way and meet in TurnRound, which holds their common
 * rules. Moving, storing and announcing marches is left to Marches.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What players order of their marches.</summary>
public static class MarchOrders
{
    public static GET_MY_MARCH_LIST_RES List(GET_MY_MARCH_LIST_REQ request, Turn turn) =>
        new() { marches = Marches.Of(turn.Uid, turn).ConvertAll(march => Marches.Place(march, turn)) };

    public static START_MARCH_RES Start(START_MARCH_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var type = (MARCH_TYPE)request.march_type;
        turn.Require(Enum.IsDefined(type), ERRCODE.FAIL_INVALID_PARAMETER);
        // A request without a target is refused here too, so the code below can rely on having
        // one.
        turn.Require(request.target?.empire_code == castle.Dominion.location!.empire_code, ERRCODE.FAIL_NO_CONTINENT);
        var target = Field.SeenAt(request.target!.Cell(), turn) ?? throw new RefusedException(ERRCODE.FAIL_NO_FIELD_OBJECT);
        WEALTH_INFO? load = null;
        switch (type)
        {
            case MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES: Sites.Check(target, turn); break;
            case MARCH_TYPE.MARCH_TYPE_MONSTER: Hunts.Check(castle, target, turn); break;
            case MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS: Support.Check(castle, CastleOn(target, turn), request.troops ?? [], turn); break;
            case MARCH_TYPE.MARCH_TYPE_TRANSPORT: load = Transports.Begin(castle, CastleOn(target, turn), request.wealth, turn); break;
            default: CheckHostile(castle, target, type, turn); break;
        }
        if (type != MARCH_TYPE.MARCH_TYPE_SPY) Marches.RequireSlot(castle, turn);
        bool hasTroops = type is MARCH_TYPE.MARCH_TYPE_ATTACK or MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES or MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS;
        // A hunt takes the heroes whatever the request says; an attack or a gathering takes them
        // only when asked, and the other types leave them at home.
        bool withHeroes = type == MARCH_TYPE.MARCH_TYPE_MONSTER
            || type is MARCH_TYPE.MARCH_TYPE_ATTACK or MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES && request.include_hero == 1;
        if (hasTroops) Marches.CheckTroops(castle, request.troops, turn);
        if (withHeroes) Marches.CheckHeroes(castle, turn);
        if (type == MARCH_TYPE.MARCH_TYPE_SPY) Spying.TakeSpy(castle, turn);
        // The level given here is also what SetOut keeps as the march's capacity, from which
        // Hunts.TurnBack repays the energy if there is no fight.
        if (type == MARCH_TYPE.MARCH_TYPE_MONSTER) Energy.Take(castle, target.level, turn);
        Marches.SetOut(castle, target, type, hasTroops ? request.troops! : [], withHeroes, turn, load);
        return new();
    }

    public static SPEED_UP_MARCH_RES Hurry(SPEED_UP_MARCH_REQ request, Turn turn)
    {
        // An item that isn't in the tables gives null, which equals no ability, and is refused
        // like an item of another kind.
        turn.Require(turn.Tables.Item((int)request.item_code)?.Int("ability_1") == AbilityCode.MarchSpeedUp, ERRCODE.FAIL_NO_ITEM);
        Items.Use(new() { item_code = (int)request.item_code, item_amount = request.item_amount, param_value = request.march_uid }, turn);
        return new();
    }

    /// <summary>
    /// An attack on anything but a castle is judged by SiteBattles. The other types need another
    /// lord's castle, and a spy must pass the checks for battle as well as his own.
    /// </summary>
    private static void CheckHostile(Castle castle, FIELD_OBJECT_INFO target, MARCH_TYPE type, Turn turn)
    {
        if (type == MARCH_TYPE.MARCH_TYPE_ATTACK && target.object_code != FieldObjectCode.Castle) SiteBattles.Check(castle, target, turn);
        else
        {
            var enemy = CastleOn(target, turn);
            if (type == MARCH_TYPE.MARCH_TYPE_SPY) Spying.Check(castle, enemy, turn);
            Battles.Check(castle, enemy, turn);
        }
        // Stands after the checks, so an order refused above does not cost the castle its
        // protection.
        Protection.GiveUp(castle, turn);
    }

    /// <summary>A player calls his own march home, or sends away troops that support his castle.</summary>
    public static RECALL_MARCH_RES Recall(RECALL_MARCH_REQ request, Turn turn)
    {
        var march = Marches.Find(request.march_uid, turn);
        turn.Require(march != null && (march.start_dominion_info!.uid == turn.Uid || Support.IsStationed(march) && march.target_field_object_uid == turn.Uid),
            ERRCODE.FAIL_NO_MARCH);
        TurnRound(march!, turn);
        return new();
    }

    public static RECALL_MARCH_IN_FIELD_OBJECT_RES Recall(RECALL_MARCH_IN_FIELD_OBJECT_REQ request, Turn turn)
    {
        var march = Marches.Of(turn.Uid, turn).Find(one => one.target_field_object_uid == request.field_object_uid
            && one.march_state == (int)MARCH_STATE.MARCH_STATE_WORK);
        TurnRound(march ?? throw new RefusedException(ERRCODE.FAIL_NO_MARCH), turn);
        return new();
    }

    private static void TurnRound(MARCH_INFO march, Turn turn)
    {
        turn.Require(march.march_state != (int)MARCH_STATE.MARCH_STATE_RETURN, ERRCODE.FAIL_NO_MARCH);
        turn.Require(march.rally_uid == 0, ERRCODE.FAIL_CANNOT_RECALL_RALLY);
        // Only a march still on its way to the target needs this ability; one at work can be
        // called home without it.
        if (march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET)
            turn.Require(turn.RulesOf(turn.Castle).Ability(AbilityCode.RecallMarch) != 0, ERRCODE.FAIL_NO_AUTH_VIP);
        // Goes before SendHome, which swaps start and target and sets the state to returning.
        Spying.Leave(march, NOTI_TYPE.NOTI_TYPE_CANCEL, turn);
        Marches.SendHome(march, turn);
    }

    /// <exception cref="RefusedException">No castle of another stands there.</exception>
    internal static Castle CastleOn(FIELD_OBJECT_INFO target, Turn turn)
    {
        turn.Require(target.object_code == FieldObjectCode.Castle, ERRCODE.FAIL_NO_DOMINION);
        turn.Require(target.field_object_uid != turn.Uid, ERRCODE.FAIL_MY_DOMINION);
        return turn.CastleOf(target.field_object_uid);
    }
}
