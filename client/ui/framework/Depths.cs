namespace Tavrin;

/// <summary>What is drawn before what, from the back to the front. Screens between take the next depth that is free.</summary>
[TemplateNumbers]
public static class Depths
{
    /// <summary>Dims the town behind screens.</summary>
    public const int Blind = 55;
    /// <summary>The first of the ten layers of screens, and the way from one to the next.</summary>
    public const int Screens = 60, ScreenStep = 10;
    /// <summary>The way between two scenes.</summary>
    public const int Clouds = 3_000;
    /// <summary>Pop-ups rise above each other up to here; what follows stays in front of them all.</summary>
    public const int Overlays = 100_000;
    /// <summary>What a step of the tutorial lets the player touch, and the pointer beside it.</summary>
    public const int TutorialTarget = 100_005, TutorialPointer = 100_007;
    /// <summary>Without a server no dialog can be answered.</summary>
    public const int Reconnect = 100_009;
    public const int Wait = 100_010;
}
