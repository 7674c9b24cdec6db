using Engine;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The boards of the strongest.</summary>
public sealed class RankingPages : IPageSet
{
    /// <summary>The player's place among the lords.</summary>
    private const int Own = 4;
    private static readonly string[] s_guilds = ["Oaken Shield", "Wolfsrudel", "Les Corbeaux", "Keepers of the Gate", "Sol y Acero"];

    public IEnumerable<IPage> Pages =>
    [
        Page("lords", static _ => SampleGame.Receive(new GET_RANKING_RES
        {
            rankings = [.. Enumerable.Range(1, 100).Select(static i => new RANKING_INFO
            {
                uid = (ulong)i, ranking = i, name = SampleLords.Of(i == Own ? 0 : i).Name,
                point = i == Own ? 1_284_300 : 4_000_000 / i, face_code = $"{SampleLords.Of(i == Own ? 0 : i).Face}",
            })],
            myRanking = new() { name = "Lord Aldric", ranking = Own, point = 1_284_300, face_code = $"{Rules.Town.LordFace}" },
        })),
        Page("guilds", static r =>
        {
            // Each tab has asked.
            SampleGame.Receive(new GET_RANKING_RES());
            r.Tap("RANKING_TYPE_GUILD");
            SampleGame.Receive(new GET_RANKING_RES
            {
                type = 1,
                rankings =
                [.. Enumerable.Range(1, 5).Select(static i =>
                new RANKING_INFO { uid = (ulong)i, ranking = i, name = s_guilds[i - 1], point = 9_000_000 / i, face_code = $"0{i}0{i}0{i}" })],
            });
        }),
        Page("none",
            static _ => SampleGame.Receive(new GET_RANKING_RES { rankings = [],
            myRanking = new() { name = "Lord Aldric", face_code = $"{Rules.Town.LordFace}" } })),
    ];

    private static GamePage Page(string name, Action<Robot> act) => new("ranking_" + name, "dominion", r =>
    {
        PopUpManager.CreatePopUp("Panel_Ranking", true, 1);
        r.Step(10);
        act(r);
        r.Step(10);
    });
}
