namespace Tavrin;

using static MgrTroops.JOB;

/// <summary>Who walks in a march, and where: files side by side, one kind of troops behind the other.</summary>
public static class Formation
{
    /// <summary>From one figure to the next behind it, and from one file to the next beside it.</summary>
    const float Step = 0.78f, Aside = 0.45f;
    /// <summary>Between two lines that fight.</summary>
    public const float Gap = 1.5f;

    static readonly MgrTroops.JOB[] file = [Infantry, Archer, Mage, Siege];

    /// <summary>Those who come out against an attack.</summary>
    public static readonly (MgrTroops.JOB Job, Vector2 Place)[] Guards =
        [(Infantry, default), (Infantry, new(0, Aside)), (Infantry, new(0, -Aside)), (Archer, new(0, Aside)), (Archer, new(0, -Aside))];

    /// <returns>Each figure with its place: x behind the first, y to the left of the way.</returns>
    public static IEnumerable<(MgrTroops.JOB Job, Vector2 Place)> Of(MARCH_INFO march)
    {
        if (march.march_type == (int)MARCH_TYPE.MARCH_TYPE_MONSTER) return [(Hero, new(0, Aside)), (Hero, new(Step, -Aside))];
        if (march.rally_uid != 0 && march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET)
            return [(Hero, new(0, Aside)), (Hero, new(0, -Aside)), .. File(1, Aside), .. File(1, -Aside), .. File(1, 3 * Aside), .. File(1, -3 * Aside)];
        if (march is { rally_uid: 0, march_type: (int)MARCH_TYPE.MARCH_TYPE_SPY }) return [(Hero, default)];
        // After a lost battle heroes may come home without anybody.
        if (march is { with_hero: 1, troops: not { Count: > 0 } }) return [(Hero, default)];
        if (march.with_hero == 1) return [(Hero, default), .. File(1, Aside), .. File(1, -Aside)];
        return [.. File(0, Aside), .. File(0, -Aside)];
    }

    static IEnumerable<(MgrTroops.JOB, Vector2)> File(int first, float aside) =>
        file.Select((job, i) => (job, new Vector2((first + i) * Step + (job == Siege ? Step / 2 : 0), aside)));

    /// <summary>Where a figure of the column stands in the line: foot soldiers in front with room for their swords, engines last.</summary>
    public static Vector2 InBattle(MgrTroops.JOB job, Vector2 rank)
    {
        var (behind, aside) = job switch { Hero => (0f, 0.65f), Infantry => (0, 1.25f), Archer => (1.1f, 1.75f), Mage => (1.1f, 0.6f), _ => (2.2f, 1.2f) };
        // A rally has a second file on each side.
        if (MathF.Abs(rank.Y) > 2 * Aside) aside += 1.3f;
        return new(behind, MathF.Sign(rank.Y) * aside);
    }
}
