/*
 * Picks sprite names by grade. Each public method hands one of five parallel arrays to OfGrade,
 * which does the range check for all of them, so a grade looks alike wherever its array is used.
 */
namespace Tavrin;

/// <summary>Frames, badges and backgrounds of the five grades of heroes, items and troops. Some names end in a blank.</summary>
public sealed partial class Common
{
    /// <summary>
    /// Position is the grade: gray is 1, yellow is 5. The blank at the end of some purple names is
    /// part of the name, so trimming it would ask for another sprite.
    /// </summary>
    static readonly string[]
        badges = ["heros_rank1_gray", "heros_rank2_green", "heros_rank3_blue", "heros_rank4_purple", "heros_rank5_yellow"],
        frames = ["heros_frame_gray", "heros_frame_green", "heros_frame_blue", "heros_frame_purple ", "heros_frame_yellow"],
        newFrames = ["heros_frame_gray2", "heros_frame_green2", "heros_frame_blue2", "heros_frame_purple2", "heros_frame_yellow2"],
        grounds = ["heros_frame_bg_gray", "heros_frame_bg_green", "heros_frame_bg_blue", "heros_frame_bg_purple ", "heros_frame_bg_yellow"],
        frames160 = ["160160_gray", "160160_green", "160160_blue", "160160_purple ", "160160_yellow"];

    /// <summary>
    /// Grade 4 reads names[3]. A grade outside 1 to 5 gives an empty name instead of an exception.
    /// </summary>
    static string OfGrade(string[] names, int rank) => rank is >= 1 and <= 5 ? names[rank - 1] : "";

    public static string GetHeroRankSpriteNumber(int rank) => OfGrade(badges, rank);
    public static string GetHeroRankSpriteSmallFrameName(int rank) => OfGrade(frames, rank);
    /// <summary>
    /// Shares its array with the small hero frames, so a changed name there shows on both.
    /// </summary>
    public static string GetItemRankSpriteFrameName(int rank) => OfGrade(frames, rank);
    public static string NewGetHeroRankSpriteFrameName(int rank) => OfGrade(newFrames, rank);
    public static string NewGetHeroRankSpriteSmallFrameName(int rank) => OfGrade(newFrames, rank);
    public static string GetHeroRankSpriteBGName(int rank) => OfGrade(grounds, rank);
    public static string GetHeroRankSpriteSmallBGName(int rank) => OfGrade(grounds, rank);
    /// <summary>Round a lord's portrait: red for those against us.</summary>
    public static string GetLordFrameName(bool foe) => foe ? "80x80_icon_frame_defeat" : "heros_frame_blue2";
    public static string GetHeroRankSpriteS160FrameName(int rank) => OfGrade(frames160, rank);
}
