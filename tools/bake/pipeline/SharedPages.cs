namespace Bake;

/// <summary>
/// Pictures that stand among each other by the hundred share a page, whoever draws them: every change of page between two of them
/// costs the game more than the pictures themselves.
/// </summary>
public static class SharedPages
{
    private static readonly string[] s_marching = [.. Enum.GetNames<Job>().Select(job => job + "Walk"), "Banner", "mote_dust"];

    public static string AtlasOf(Drawing d) => s_marching.Any(d.Name.StartsWith) ? "marching" : d.Atlas;
}
