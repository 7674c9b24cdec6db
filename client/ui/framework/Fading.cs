namespace Tavrin;

/// <summary>How parts of the interface make way for what comes over them, and return: in an eighth of a second.</summary>
static class Fading
{
    const float PerSecond = 8;

    /// <summary>One frame's step.</summary>
    public static void Fade(this UIRect thing, bool shown) => thing.Alpha += (shown ? PerSecond : -PerSecond) * thing.Stage.Clock.RealDelta;
}
