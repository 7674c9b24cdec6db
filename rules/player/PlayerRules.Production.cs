namespace Rules;

// Resources between two reports of the server.
public sealed partial class PlayerRules
{
    /// <summary>Seconds passed as a 32-bit real; a start in the future counts as none.</summary>
    public static float Elapsed(ulong since, ulong now) => now > since ? now - since : 0;

    /// <summary>Production per hour; the food that troops eat is taken off.</summary>
    public float ProductionPerHour(int resource, float upkeep) =>
        Ability(AbilityCode.FoodProduction + resource) - (resource == Resource.Food ? upkeep : 0);

    public long Capacity(int resource) => (long)Ability(AbilityCode.FoodCapacity + resource);

    /// <summary>The stock now, from the stock at the last report. A store above its cap neither grows nor is cut.</summary>
    public Wealth Project(in Wealth origin, float upkeep, ulong lastCheck, ulong now)
    {
        float elapsed = Elapsed(lastCheck, now);
        return new Wealth(
            Project(origin.Food, Resource.Food, upkeep, elapsed),
            Project(origin.Wood, Resource.Wood, upkeep, elapsed),
            Project(origin.Stone, Resource.Stone, upkeep, elapsed),
            Project(origin.Iron, Resource.Iron, upkeep, elapsed),
            Project(origin.Silver, Resource.Silver, upkeep, elapsed));
    }

    private long Project(long origin, int resource, float upkeep, float elapsed)
    {
        long cap = Capacity(resource);
        long change = (long)(elapsed * ProductionPerHour(resource, upkeep) / 60 / 60);
        if (origin >= cap)
            return change < 0 ? Math.Max(origin + change, 0) : origin;
        return origin + change >= cap ? cap : Math.Max(origin + change, 0);
    }
}
