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
    /// <param name="parts">
    /// What there is of each resource beyond whole units, brought up to the moment as well. Without them many short
    /// times would bring less than one long.
    /// </param>
    public Wealth Project(in Wealth origin, float upkeep, ulong lastCheck, ulong now, Span<float> parts = default)
    {
        float elapsed = Elapsed(lastCheck, now);
        return new Wealth(
            Project(origin.Food, Resource.Food, upkeep, elapsed, parts),
            Project(origin.Wood, Resource.Wood, upkeep, elapsed, parts),
            Project(origin.Stone, Resource.Stone, upkeep, elapsed, parts),
            Project(origin.Iron, Resource.Iron, upkeep, elapsed, parts),
            Project(origin.Silver, Resource.Silver, upkeep, elapsed, parts));
    }

    private long Project(long origin, int resource, float upkeep, float elapsed, Span<float> parts)
    {
        long cap = Capacity(resource);
        float made = elapsed * ProductionPerHour(resource, upkeep) / 60 / 60 + (parts.IsEmpty ? 0 : parts[resource]);
        long change = (long)made;
        long stock = change < 0 ? Math.Max(origin + change, 0) : origin >= cap ? origin : Math.Max(Math.Min(origin + change, cap), 0);
        if (!parts.IsEmpty)
            parts[resource] = stock == origin + change ? made - change : 0;
        return stock;
    }
}
