namespace Tavrin;

/// <summary>A march the map knows of: the latest that was said of it, and what is drawn. At work nothing is.</summary>
public sealed class MarchInfomation
{
    public required MARCH_INFO marchInfo;
    /// <summary>What became of it, told while its troops still strike; they show it when the blows have ended.</summary>
    public MARCH_INFO? Outcome;
    /// <summary>Waits for the blows to end before the march is drawn anew.</summary>
    public Routine? Delay;
    /// <summary>When they end, by the game's own clock.</summary>
    public double PeaceAt;

    /// <summary>The troops on their way, also while nobody sees them.</summary>
    public MarchTroops? Troops { get => field.OrNone(); set; }

    public MARCH_STATE State => (MARCH_STATE)marchInfo.march_state;

    /// <summary>Takes the drawing away; the march stays known.</summary>
    public void Dispose()
    {
        Troops?.Leave();
        Troops = null;
    }
}
