namespace Tavrin;

using static MgrTroops.JOB;

/// <summary>Who walks in a march, and where: files side by side, one kind of troops behind the other.</summary>
public static class Formation
{
    /// <summary>From one figure to the next behind it, and from one file to the next beside it.</summary>
    const float Step = 0.5f, Aside = 0.3f;

    static readonly MgrTroops.JOB[] file = [Infantry, Archer, Mage, Siege];

    /// <returns>Each figure with its place: x along the way, y to its left.</returns>
    public static IEnumerable<(MgrTroops.JOB Job, Vector2 Place)> Of(MARCH_INFO march)
    {
        if (march.march_type == (int)MARCH_TYPE.MARCH_TYPE_MONSTER) return [(Hero, new(0, Aside)), (Hero, new(0, -Aside))];
        if (march.rally_uid != 0 && march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET)
            return [(Hero, new(0, Aside)), (Hero, new(0, -Aside)), .. File(1, Aside), .. File(1, -Aside), .. File(1, 3 * Aside), .. File(1, -3 * Aside)];
        if (march is { rally_uid: 0, march_type: (int)MARCH_TYPE.MARCH_TYPE_SPY }) return [(Hero, default)];
        // After a lost battle heroes may come home without anybody.
        if (march is { with_hero: 1, troops: not { Count: > 0 } }) return [(Hero, default)];
        if (march.with_hero == 1) return [(Hero, default), .. File(1, Aside), .. File(1, -Aside)];
        return [.. File(0, Aside), .. File(0, -Aside)];
    }

    static IEnumerable<(MgrTroops.JOB, Vector2)> File(int first, float aside) => file.Select((job, i) => (job, new Vector2(-(first + i) * Step, aside)));
}
