/*
 * Shows the world map at chosen homes, near and far, quiet and at war. Each page names a home, an
 * action for the robot and a kind of land, and Page turns these into a GamePage on the "field"
 * scene. PlacePages builds its map pages with the same method.
 */
using Engine;
using Tavrin;

namespace Gallery;

/// <summary>The world map in several places and from several heights.</summary>
public sealed class WorldMap : IPageSet
{
    /// <summary>Open land in the middle of the continent, and places with lakes, woods and mountains together.</summary>
    private static readonly (int X, int Y) s_plain = (257, 500), s_lakes = (412, 138), s_valley = (190, 630), s_woods = (288, 762),
        s_border = (506, 446), s_corner = (2, 3);

    /// <summary>
    /// The far views turn by -12 and the near one by 8, at the same point. The page "map_away"
    /// leaves its home for a tile 14 columns and 9 rows off and takes 90 steps of its own there.
    /// </summary>
    public IEnumerable<IPage> Pages =>
    [
        Page("map", s_plain, static _ => { }),
        Page("map_lakes", s_lakes, static _ => { }),
        Page("map_valley", s_valley, static _ => { }),
        Page("map_far", s_lakes, static r => r.Turn(new(960, 540), -12)),
        Page("map_near", s_valley, static r => r.Turn(new(960, 540), 8)),
        Page("map_border", s_border, static _ => { }),
        Page("map_corner", s_corner, static r => r.Turn(new(960, 540), -12), FieldSample.Land.Few),
        Page("map_away", s_woods, static r => { GameFieldManager.Instance!.CenterTile(302, 771); r.Step(90); }),
        Page("map_touched", s_plain, static r => GameFieldManager.Instance!.ShowPanelTileInfo(GameFieldManager.Instance.GetFieldObject(106)!.FieldTile)),
        Page("map_touched_ground", s_plain, static r => r.Tap(new System.Numerics.Vector2(620, 330))),
        Page("map_castles", s_plain, static r => { FieldSample.Crowd(); r.Turn(new(960, 540), -12); }),
        Page("map_march", s_plain, static _ => FieldSample.March(40)),
        Page("map_battle", s_plain, FieldSample.Fight, FieldSample.Land.War),
        Page("map_river", s_valley, FieldSample.Fight, FieldSample.Land.War),
    ];

    /// <summary>
    /// Settle gives the player his home, Fill lays out the land, and 90 steps pass before the
    /// action runs, so actions may count on a finished map. The last 40 steps let its effect show.
    /// </summary>
    internal static GamePage Page(string name, (int X, int Y) home, Action<Robot> open, FieldSample.Land land = FieldSample.Land.Settled) =>
        new(name, "field", r =>
    {
        FieldSample.Fill(land);
        r.Step(90);
        open(r);
        r.Step(40);
    }, me => FieldSample.Settle(me, home.X, home.Y));
}
