/*
 * Makes gallery pages for bookmarks, adding a bookmark, the choice of a continent and moving a
 * castle. The pages work through shared state, namely the managers' single instances and
 * Game.Stage: a page opens a panel, hands it a made-up server answer where it needs one, and lets
 * the robot step so that the panel can react. Pages that need the map go through WorldMap.Page,
 * which has filled the land and stepped before the action given here runs. Move goes furthest, as
 * it searches that land for a tile that suits the page.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>Marked places, the choice of a continent, the continent from above.</summary>
public sealed class PlacePages : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        Bookmarks("place_bookmarks", "TAB_ALL", [("[OAK] Ysolde", 211, 480, 0), ("monster_402", 247, 462, 1),
            ("field_305", 260, 500, 0), ("Grimwald", 300, 511, 1), ("field_301", 255, 510, 0), ("Berta", 240, 530, 0), ("field_304", 231, 497, 0)]),
        Bookmarks("place_bookmarks_enemies", "TAB_ENEMY", [("Grimwald", 300, 511, 1), ("monster_402", 247, 462, 1), ("monster_403", 219, 488, 1),
            ("monster_410", 268, 455, 1)]),
        Bookmarks("place_bookmarks_none", "TAB_FRIEND", []),
        new GamePage("place_bookmark_add", "dominion", _ => Game.Stage.Templates.Create<Panel_BookmarkAdd>("Panel_BookmarkAdd", SceneBase.FindInstantPanel())!
            .SetBookmarkAdd("[OAK] Ysolde the Merciful", new() { empire_code = 1, tile_x = 211, tile_y = 1004 })),
        new GamePage("place_continents", "dominion", robot =>
        {
            // Set before the popup is created, so that it finds continent 1 as the present one
            // from its first step on.
            DataManager.instance!.mContinentInfo = new() { continent_code = 1 };
            Game.Stage.Templates.Create("PopUp_SelectContinent", SceneBase.FindInstantPanel());
            robot.Step(3);
            // Continent 1 lies at (50, 50), number 2 one further in x and number 3 one further in
            // y, so both are direct neighbours of the first.
            SampleGame.Receive(new GET_ALL_CONTINENT_RES { continents = [new() { continent_code = 1, world_x = 50, world_y = 50 },
                new() { continent_code = 2, world_x = 51, world_y = 50 }, new() { continent_code = 3, world_x = 50, world_y = 51 }] });
            robot.Step(30);
            robot.Tap("UIContinent(Clone)");
        }),
        Gallery.WorldMap.Page("place_continent", (257, 500), robot =>
        {
            robot.Tap("Panel_Area(Clone)/map");
            robot.Step(30);
        }),
        Gallery.WorldMap.Page("place_search", (257, 500), robot => robot.Tap("Panel_Area(Clone)/coordinates")),
        Move("place_move_free", true),
        Move("place_move_refused", false),
    ];

    /// <summary>
    /// Looks for a castle site near home, centres the map on it and opens the move panel for that
    /// same tile. The site is worked out from the sample land, so a change to that land can shift
    /// the picture without a change here.
    /// </summary>
    private static GamePage Move(string name, bool isFree) => Gallery.WorldMap.Page(name, (257, 500), robot =>
    {
        var map = GameFieldManager.Instance!;
        (int X, int Y) home = (257, 500);
        // The emptiest meadow in sight of home; or one with a pond in it.
        var land = GameManagerContainer.Instance.ResourceManager.GetMapsPool();
        // Free means both that no field object stands on the cell and that the land pool has code
        // 0 there.
        bool IsFree(MapCell one) => !map.IsLocationFieldObject(one.X, one.Y) && land.At(one) == 0;
        // For the free page the cell must hold a castle whose ground passes IsFree. For the
        // refused page the last cell of the castle's footprint must be a pond and the others free,
        // so that the pond alone spoils the site.
        bool Suits(MapCell cell) => isFree ? cell.HoldsCastle(IsFree) : cell.Footprint(FieldObjectCode.Castle) is [.. var others, var front]
            && land.At(front) == FieldObjectCode.Pond && Array.TrueForAll(others, IsFree);
        // Counts the kingdoms at most 5 columns and 9 rows away, as both comparisons are strict.
        int Crowded(MapCell at) => map.mListKingdom.Count(one => Math.Abs(one.Cell.X - at.X) < 6 && Math.Abs(one.Cell.Y - at.Y) < 10);
        // Tries columns 248 to 266 of rows 490 to 510, row by row. MinBy keeps the first of equal
        // cells, so a tie goes to the lower row and then to the lower column, and the page comes
        // out the same each time.
        var (x, y) = (from row in Enumerable.Range(home.Y - 10, 21) from column in Enumerable.Range(home.X - 9, 19) select MapCell.Of(column, row))
            .Where(Suits).MinBy(Crowded) is var cell ? (cell.X, cell.Y) : default;
        map.CenterTile(x, y);
        robot.Step(30);
        var castle = Game.Stage.Templates.Create<Panel_KingdomMove>("Panel_KingdomMove")!;
        castle.SetSprite(new() { location = new() { empire_code = 1, tile_x = x, tile_y = y } });
        robot.Step(30);
        // They have slid off the screen by now.
        UIManager.instance!.HideUIManage();
        Panel_Task.Instance!.Node.Active = false;
    }, FieldSample.Land.Few);

    /// <summary>Things of the map are marked under the name that they have in the player's language.</summary>
    private static string Named(string name) => Game.Stage.Localisation.Has(name) ? Game.Text(name) : name;

    /// <summary>
    /// Opens the bookmark panel, answers its list and then taps the tab. Uids count from 1 in the
    /// order of the array, so the third place gets 3. An empty array gives an empty list, which is
    /// what the page without bookmarks shows.
    /// </summary>
    private static GamePage Bookmarks(string name, string tab, (string Name, int X, int Y, int Category)[] places) => new(name, "dominion", robot =>
    {
        PopUpManager.CreatePopUp("Panel_Bookmark", true, 1);
        robot.Step(3);
        SampleGame.Receive(new GET_BOOKMARK_LIST_RES
        {
            bookmarks = [.. places.Select((one, i) => new BOOKMARK_INFO { bookmark_uid = (ulong)i + 1, name = Named(one.Name), category = one.Category,
                location = new() { empire_code = 1, tile_x = one.X, tile_y = one.Y } })],
        });
        robot.Step(30);
        robot.Tap(tab);
    });
}
