namespace Rules;

/// <summary>The picture that announces a contest: a file of the asset server, and where a touch on it leads.</summary>
public static class ContestPoster
{
    /// <summary>No page of the web but the game's own list of contests.</summary>
    public const string Link = "game:contests";

    public const int Width = 1440, Height = 720;

    /// <param name="kind">Of the contest, from 1.</param>
    public static string FileOf(int kind) => $"contest_{kind}.webp";
}
