namespace Rules;

/// <summary>Amounts of the five produced resources.</summary>
public readonly record struct Wealth(long Food, long Wood, long Stone, long Iron, long Silver)
{
    /// <summary>0 food to 4 silver; 0 for any other number.</summary>
    public long this[int resource] => resource switch
    {
        Resource.Food => Food,
        Resource.Wood => Wood,
        Resource.Stone => Stone,
        Resource.Iron => Iron,
        Resource.Silver => Silver,
        _ => 0,
    };
}

/// <summary>A number of troops of one kind and tier.</summary>
public readonly record struct Troop(int Code, long Amount);
