using Rules;
using Tavrin.Packet;

namespace Server;

// A castle can be elsewhere by the time a march comes to it.
public static partial class Marches
{
    /// <summary>The march goes to a castle that has left its place: it finds nobody and turns back.</summary>
    internal static bool Misses(MARCH_INFO march, Turn turn) => march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET
        && turn.Game.Castles.Look(march.target_field_object_uid) is { } target && target.Dominion.location!.Cell() != march.target_loc!.Cell();

    /// <summary>After a castle has moved: whoever stays inside has come along, and whoever is on the way is no danger any more.</summary>
    internal static void MoveAlong(Castle castle, Turn turn)
    {
        foreach (var march in At(castle.Uid, turn))
        {
            if (march.march_state == (int)MARCH_STATE.MARCH_STATE_WORK)
            {
                march.target_loc = castle.Dominion.location;
                Store(march, turn);
                Tell(march, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
            }
            else if (IsAttackOnWay(march))
            {
                // To the castle it is one that has turned back on its way: of one that still comes it would be warned again.
                var missed = Records.Copy(march);
                (missed.march_state, missed.start_offset) = ((int)MARCH_STATE.MARCH_STATE_RETURN, 1);
                Alarms.Lower(missed, hasArrived: false, turn);
            }
        }
    }

    /// <summary>Nobody fights a mate: whoever is on his way to attack one turns back as soon as they are in one guild.</summary>
    public static void Hear(Membership.Joined joined, Turn turn)
    {
        ulong uid = joined.Castle.Uid;
        foreach (var march in Of(uid, turn).Concat(At(uid, turn)).Where(one => IsAttackOnWay(one) && !Misses(one, turn)
            && Guilds.AreTogether(one.start_dominion_info!.uid, one.target_field_object_uid, turn)))
            Rallies.Together(march, turn).ForEach(one => SendHomeInVain(one, turn));
    }

    internal static void SendGuestsHome(Castle castle, Turn turn)
    {
        foreach (var march in At(castle.Uid, turn).FindAll(one => one.march_state == (int)MARCH_STATE.MARCH_STATE_WORK))
        {
            Spying.Leave(march, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
            SendHome(march, turn);
        }
    }

    /// <summary>The marches that work on an object of the map. What they are made of is open to their lord, and to one whose spy is with him.</summary>
    internal static List<MARCH_INFO> WorkingAt(FIELD_OBJECT_INFO one, Turn turn) => one.object_code == FieldObjectCode.Castle ? []
        : At(one.field_object_uid, turn).FindAll(march => march.march_state == (int)MARCH_STATE.MARCH_STATE_WORK)
            .ConvertAll(march => march.start_dominion_info!.uid is var lord
                && (lord == turn.Uid || Spying.Runs(turn.Uid, lord, turn)) ? march : Veil(march, []));
}
