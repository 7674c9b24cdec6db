/*
 * Shows the ranking panel in three states: a hundred lords, the guild tab and a category without
 * entries. Page opens the panel in the dominion scene and then runs the page's own action, which
 * plays the server by passing GET_RANKING_RES replies to SampleGame.Receive. Where a tab is
 * tapped, a blank reply goes in before the tap and the one to be shown after it.
 */
using Engine;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The boards of the strongest.</summary>
public sealed class RankingPages : IPageSet
{
    /// <summary>The player's place among the lords.</summary>
    private const int Own = 15;
    /// <summary>
    /// Runs parallel to s_emblems: guild i takes entry i - 1 of both, so a sixth guild needs a new
    /// entry in each.
    /// </summary>
    private static readonly string[] s_guilds = ["Oakhearts", "Ravensworn", "Wolfsrudel", "Corbeaux", "Halcones"];

    private static readonly string[] s_emblems = ["030501", "050304", "080101", "030902", "120603"];

    public IEnumerable<IPage> Pages =>
    [
        Page("lords", static _ => SampleGame.Receive(new GET_RANKING_RES
        {
            rankings = [.. Enumerable.Range(1, 100).Select(static i => Lord(i, i == Own ? 0 : i < Own ? i : i - 1))],
            myRanking = Lord(Own, 0),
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
                [.. Enumerable.Range(1, 5).Select(static i => new RANKING_INFO
                {
                    uid = (ulong)i, ranking = i, name = s_guilds[i - 1], point = (int)(40 * SampleLords.PowerOf(i)), face_code = s_emblems[i - 1],
                })],
            });
        }),
        Page("none",
            static r =>
            {
                SampleGame.Receive(new GET_RANKING_RES());
                r.Tap("RANKING_CATEGORY_CAPTURE_HERO");
                SampleGame.Receive(new GET_RANKING_RES
                {
                    category = 4, rankings = [], myRanking = new() { name = SampleLords.Player, face_code = $"{Rules.Town.LordFace}" },
                });
            }),
    ];

    /// <summary>
    /// Lord 0 is the player, with uid 7 and bare power as points; the others get uid 100 + place
    /// and four times their power. The list puts lord 0 at place 15 and moves the rest down, so
    /// place 14 is lord 14 and place 16 is lord 15.
    /// </summary>
    private static RANKING_INFO Lord(int place, int lord) => new()
    {
        uid = lord == 0 ? 7 : 100 + (ulong)place, ranking = place,
        name = SampleLords.Of(lord).Name, point = (int)SampleLords.PowerOf(lord) * (lord == 0 ? 1 : 4), face_code = $"{SampleLords.Of(lord).Face}",
    };

    private static GamePage Page(string name, Action<Robot> act) => new("ranking_" + name, "dominion", r =>
    {
        PopUpManager.CreatePopUp("Panel_Ranking", true, 1);
        r.Step(10);
        act(r);
        r.Step(10);
    });
}
