using System.Globalization;
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The boards of the strongest. Guilds have nobody on their boards yet.</summary>
public static class Rankings
{
    public static GET_RANKING_RES List(GET_RANKING_REQ request, Turn turn)
    {
        turn.Require(Enum.IsDefined((RANKING_TYPE)request.type) && Enum.IsDefined((RANKING_CATEGORY)request.category), ERRCODE.FAIL_INVALID_PARAMETER);
        var answer = new GET_RANKING_RES { type = request.type, category = request.category, rankings = [], myRanking = new() };
        if (request.type == (int)RANKING_TYPE.RANKING_TYPE_PERSONAL && NumberOf((RANKING_CATEGORY)request.category) is { } number)
        {
            answer.rankings = [.. Standings.Top(number, turn).Select(one => Show(one.Uid, one.Place, one.Points, turn))];
            var (place, points) = Standings.Of(turn.Uid, number, turn);
            answer.myRanking = Show(turn.Uid, place, points, turn);
        }
        return answer;
    }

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

    private static RANKING_INFO Show(ulong uid, int place, long points, Turn turn)
    {
        var card = turn.CardOf(uid);
        return new() { uid = uid, ranking = place, point = points, name = card.name, face_code = card.face_code.ToString(CultureInfo.InvariantCulture) };
    }
}
