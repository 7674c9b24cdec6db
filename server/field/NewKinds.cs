using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Sites and monsters that came into the game after a world began: they take the places of some of their kin.</summary>
public static class NewKinds
{
    public static void Settle(ServerStarted started, Turn turn)
    {
        int[] fresh = [.. FieldObjectCode.Sites.Codes.Concat(FieldObjectCode.Monsters.Codes).Where(code => !Milestones.IsPassed(NameOf(code), turn))];
        if (fresh.Length == 0) return;
        Wilderness.Grow(started, turn);
        var wild = turn.Database.Query($"SELECT record FROM field WHERE uid NOT IN (SELECT uid FROM castle)",
            row => Records.Read<FIELD_OBJECT_INFO>(row.GetFieldValue<byte[]>(0)));
        var there = wild.Select(one => one.object_code).ToHashSet();
        foreach (int code in fresh)
        {
            Milestones.Pass(NameOf(code), turn);
            if (!there.Contains(code)) TakeShare(code, wild, turn);
        }
    }

    private static void TakeShare(int code, List<FIELD_OBJECT_INFO> wild, Turn turn)
    {
        var kin = FieldObjectCode.IsResource(code) ? FieldObjectCode.Sites : FieldObjectCode.Monsters;
        int kinds = kin.Codes.Count();
        foreach (var one in wild)
        {
            // What somebody works at or has wounded stays what it is, and so does what he is on his way to.
            bool isUntouched = one is { value: 0, state: (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL };
            if (!kin.Holds(one.object_code) || !isUntouched || turn.Random.Next(kinds) > 0 || Marches.At(one.field_object_uid, turn).Count > 0) continue;
            one.object_code = code;
            Field.Place(one, turn);
        }
    }

    private static string NameOf(int code) => $"kind_{code}";
}
