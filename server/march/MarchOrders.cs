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
        var target = TargetOf(request, turn);
        var troops = type == MARCH_TYPE.MARCH_TYPE_SPY ? [] : request.troops ?? [];
        bool withHeroes = type == MARCH_TYPE.MARCH_TYPE_ATTACK && request.include_hero == 1;
        var rules = turn.RulesOf(castle);
        turn.Require(Marches.Of(castle.Uid, turn).Count < (int)rules.Ability(AbilityCode.MarchLimit), ERRCODE.FAIL_NO_MARCH_SLOT);
        switch (type)
        {
            case MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS: Support.Check(castle, target, troops, turn); break;
            case MARCH_TYPE.MARCH_TYPE_SPY: Spying.Check(castle, target, turn); break;
        }
        if (type != MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS)
        {
            turn.Require(!Guilds.AreTogether(castle.Uid, target.Uid, turn), ERRCODE.FAIL_IN_SAME_GUILD);
            turn.Require(!Protection.Covers(target, turn), ERRCODE.FAIL_IN_DOMINION_PROTECTION);
            Protection.GiveUp(castle, turn);
        }
        if (type == MARCH_TYPE.MARCH_TYPE_SPY) Spying.TakeSpy(castle, turn);
        else turn.Require(troops.Count > 0 && troops.Sum(one => (decimal)one.amount) <= (long)rules.Ability(AbilityCode.MarchSize), ERRCODE.FAIL_INVALID_TROOPS);
        if (withHeroes)
        {
            turn.Require(castle.Party.Count > 0, ERRCODE.FAIL_EMPTY_PARTY);
            turn.Require(Marches.HasHeroesAtHome(castle, turn), ERRCODE.FAIL_NO_HERO_PARTY_IN_DOMINION);
        }
        Marches.SetOut(castle, target.Uid, type, troops, withHeroes, turn);
        return new();
    }

    /// <summary>A player calls his own march home, or sends away troops that support his castle.</summary>
    public static RECALL_MARCH_RES Recall(RECALL_MARCH_REQ request, Turn turn)
    {
        var march = Marches.Find(request.march_uid, turn);
        turn.Require(march != null && (march.start_dominion_info!.uid == turn.Uid || Support.IsStationed(march) && march.target_field_object_uid == turn.Uid), ERRCODE.FAIL_NO_MARCH);
        TurnRound(march!, turn);
        return new();
    }

    public static RECALL_MARCH_IN_FIELD_OBJECT_RES Recall(RECALL_MARCH_IN_FIELD_OBJECT_REQ request, Turn turn)
    {
        var march = Marches.Of(turn.Uid, turn).Find(one => one.target_field_object_uid == request.field_object_uid && one.march_state == (int)MARCH_STATE.MARCH_STATE_WORK);
        TurnRound(march ?? throw new RefusedException(ERRCODE.FAIL_NO_MARCH), turn);
        return new();
    }

    private static void TurnRound(MARCH_INFO march, Turn turn)
    {
        turn.Require(march.march_state != (int)MARCH_STATE.MARCH_STATE_RETURN, ERRCODE.FAIL_NO_MARCH);
        if (march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET)
            turn.Require(turn.RulesOf(turn.Castle).Ability(AbilityCode.RecallMarch) != 0, ERRCODE.FAIL_NO_AUTH_VIP);
        Spying.Leave(march, NOTI_TYPE.NOTI_TYPE_CANCEL, turn);
        Marches.SendHome(march, turn);
    }

    private static Castle TargetOf(START_MARCH_REQ request, Turn turn)
    {
        var place = request.target!;
        turn.Require(place.empire_code == turn.Castle.Dominion.location!.empire_code, ERRCODE.FAIL_NO_CONTINENT);
        var target = Field.At(place.Cell(), turn) ?? throw new RefusedException(ERRCODE.FAIL_NO_FIELD_OBJECT);
        turn.Require(request.march_type != (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, ERRCODE.FAIL_NO_RESOURCE_FIELD_OBJECT);
        turn.Require(request.march_type != (int)MARCH_TYPE.MARCH_TYPE_MONSTER, ERRCODE.FAIL_NO_MONSTER_FIELD_OBJECT);
        turn.Require((MARCH_TYPE)request.march_type is MARCH_TYPE.MARCH_TYPE_ATTACK or MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS or MARCH_TYPE.MARCH_TYPE_SPY, ERRCODE.FAIL_INVALID_PARAMETER);
        turn.Require(target.object_code == FieldObjectCode.Castle, ERRCODE.FAIL_NO_DOMINION);
        turn.Require(target.field_object_uid != turn.Uid, ERRCODE.FAIL_MY_DOMINION);
        return turn.CastleOf(target.field_object_uid);
    }
}
