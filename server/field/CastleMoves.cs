/*
 * Move takes a castle to a cell the player chose on its own continent, Emigrate to a place found
 * for it on another. Both check their conditions before TakeOrPay, and end in SetDown, which
 * changes the field object and the castle's own location together and has the marches follow.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Castles change their place, on their continent or to another.</summary>
public static class CastleMoves
{
    public static TELEPORT_DOMINION_RES Move(TELEPORT_DOMINION_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var cell = Continent.CellOf(request.target_location);
        // CellOf has already refused a missing location, so it can't be null here.
        turn.Require(request.target_location!.empire_code == castle.Dominion.location!.empire_code, ERRCODE.FAIL_NO_CONTINENT);
        turn.Require(Marches.Of(castle.Uid, turn).Count == 0, ERRCODE.FAIL_CANNOT_TELEPORT);
        turn.Require(CastlePlaces.CanStand(cell, turn), ERRCODE.FAIL_CANNOT_MOVE_THERE);
        Items.TakeOrPay(castle, ItemCode.AdvancedTeleport, turn);
        SetDown(castle, Field.PlaceOf(cell), turn);
        return new() { target_location = castle.Dominion.location };
    }

    public static TELEPORT_INTERCONTINENTAL_RES Emigrate(TELEPORT_INTERCONTINENTAL_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var goal = Continent.Of(request.continentCode);
        turn.Require(goal != Continent.Of(castle), ERRCODE.FAIL_CANNOT_MOVE_THERE);
        turn.Require(Marches.Of(castle.Uid, turn).Count == 0, ERRCODE.FAIL_CANNOT_TELEPORT);
        turn.Require(castle.Guild == null, ERRCODE.FAIL_CANNOT_TELEPORT_IN_GUILD);
        turn.Require(castle.Deposit == 0 && !castle.Works(TASK_TYPE.TASK_TYPE_DEPOSIT), ERRCODE.FAIL_CANNOT_TELEPORT_IN_DEPOSIT);
        turn.Require(castle.Tasks.Count == 0, ERRCODE.FAIL_CANNOT_TELEPORT_IN_TASK);
        Items.TakeOrPay(castle, ItemCode.IntercontinentalTeleport, turn);
        Marches.SendGuestsHome(castle, turn);
        Neighbours.Settle(goal, turn);
        NeighbourGuilds.Gather(goal, turn);
        // Find can still refuse a full continent after the item is taken; the throw then undoes
        // the whole turn, payment included.
        SetDown(castle, CastlePlaces.Find(goal, turn), turn);
        return new() { continentCode = goal.Code };
    }

    internal static void SetDown(Castle castle, LOCATION_INFO place, Turn turn)
    {
        // Found by the old location, so this has to come before the castle's own is changed.
        var one = Field.At(castle.Dominion.location!.Cell(), turn)!;
        one.state = (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_WAIT_FOR_RESPAWN;
        // The news is turned into bytes at once, so it keeps the old place although the same
        // record gets the new one next.
        Field.Tell(NOTI_TYPE.NOTI_TYPE_FINISH, one, turn);
        (one.location, one.state) = (place, (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL);
        // Overwrites the row with this uid, so the castle doesn't stand in both places.
        Field.Place(one, turn);
        Field.Tell(NOTI_TYPE.NOTI_TYPE_NEW, one, turn);
        castle.Dominion.location = place;
        Marches.MoveAlong(castle, turn);
        Profiles.Tell(castle, turn);
    }
}
