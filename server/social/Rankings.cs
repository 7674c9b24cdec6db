/*
 * Answers with the first places of a board and the asker's own place. NumberOf turns the category
 * into a JSON path, Standings orders all castles or guilds by the number found there, and Boards
 * holds the result under a name. List then cuts it to the longest length shown and adds names and
 * faces.
 */
using System.Globalization;
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The boards of the strongest.</summary>
public static class Rankings
{
    public static GET_RANKING_RES List(GET_RANKING_REQ request, Turn turn)
    {
        turn.Require(Enum.IsDefined((RANKING_TYPE)request.type) && Enum.IsDefined((RANKING_CATEGORY)request.category), ERRCODE.FAIL_INVALID_PARAMETER);
        var answer = new GET_RANKING_RES { type = request.type, category = request.category, rankings = [], myRanking = new() };
        // A category that is defined but has no number gets an empty board and not an error.
        if (NumberOf((RANKING_CATEGORY)request.category) is not { } number) return answer;
        if (request.type == (int)RANKING_TYPE.RANKING_TYPE_GUILD)
        {
            // The prefix keeps this board apart from that of the castles, which is held under the
            // bare path.
            var guilds = turn.Game.Boards.Find("guilds" + number, turn.Now, () => Standings.OfGuilds(number, turn));
            // Some are gone since they were counted.
            var left = guilds.Where(one => turn.Game.Guilds.Look(one.Guild) != null);
            // Places stay as counted: if the second guild is gone, the list goes 1, 3, 4.
            // Filtering before the cut lets later guilds fill up the list.
            answer.rankings = [.. left.Take(Standings.Longest).Select(one => ShowGuild(one.Guild, one.Place, one.Points, turn))];
            if (turn.Castle.Guild is { } badge)
            {
                // Searched in the whole order, so place 250 is found though only 100 are shown.
                // Without a place, Find gives zeros, shown as place 0 with 0 points.
                var (place, _, points) = guilds.Find(one => one.Guild == badge.Uid);
                answer.myRanking = ShowGuild(badge.Uid, place, points, turn);
            }
        }
        else
        {
            var castles = turn.Game.Boards.Find(number, turn.Now, () => Standings.OfCastles(number, turn));
            answer.rankings = [.. castles.Take(Standings.Longest).Select(one => Show(one.Uid, one.Place, one.Points, turn))];
            var (place, _, points) = castles.Find(one => one.Uid == turn.Uid);
            answer.myRanking = Show(turn.Uid, place, points, turn);
        }
        return answer;
    }

    /// <summary>
    /// The path is read from each castle's document, so it must follow the property names there.
    /// Null stands for a category without a board.
    /// </summary>
    private static string? NumberOf(RANKING_CATEGORY category) => category switch
    {
        RANKING_CATEGORY.RANKING_CATEGORY_POWER => "$.Dominion.power",
        RANKING_CATEGORY.RANKING_CATEGORY_KILL_TROOPS => $"$.Deeds.\"{QuestKind.TroopsBeaten}\"",
        RANKING_CATEGORY.RANKING_CATEGORY_KILL_MONSTERS => $"$.Deeds.\"{QuestKind.MonstersCaught}\"",
        RANKING_CATEGORY.RANKING_CATEGORY_BATTLE => "$.BattlesWon",
        RANKING_CATEGORY.RANKING_CATEGORY_CAPTURE_HERO => "$.HeroesCaught",
        RANKING_CATEGORY.RANKING_CATEGORY_ENSLAVE_HERO => "$.HeroesPutToWork",
        _ => null,
    };

    private static RANKING_INFO ShowGuild(ulong uid, int place, long points, Turn turn)
    {
        var guild = Guilds.Find(uid, turn);
        return new() { uid = uid, ranking = place, point = points, name = guild.Name, face_code = guild.Emblem };
    }

    /// <summary>
    /// The face goes out as text because guilds put their emblem in the same field.
    /// </summary>
    private static RANKING_INFO Show(ulong uid, int place, long points, Turn turn)
    {
        var card = turn.CardOf(uid);
        return new() { uid = uid, ranking = place, point = points, name = card.name, face_code = card.face_code.ToString(CultureInfo.InvariantCulture) };
    }
}
