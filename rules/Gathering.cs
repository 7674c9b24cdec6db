namespace Rules;

/// <summary>What soldiers take from the resource sites of the world map, and how long they need for it.</summary>
public static class Gathering
{
    /// <summary>Gold is heavy: this much of his load a soldier carries of it.</summary>
    private const double GoldShare = 0.0025;

    /// <summary>What a soldier who can carry so much brings home from there.</summary>
    public static double Load(int target, float carry) => target == FieldObjectCode.GoldMine ? carry * GoldShare : carry;

    /// <summary>How many soldiers it takes to carry an amount away.</summary>
    public static long Soldiers(int site, long amount, float carry) =>
        carry > 0 && amount > 0 ? (long)Math.Ceiling((float)(amount / Load(site, carry))) : 0;

    public static int SpeedAbilityOf(int site) => AbilityCode.FoodGatheringSpeed + site - FieldObjectCode.FirstResource;

    /// <summary>Whole seconds for an amount; at least one.</summary>
    public static long Time(long amount, float perHour) => perHour > 0 ? Math.Max((long)Math.Ceiling(amount * 3600.0 / perHour), 1) : 1;
}
