/*
 * Plays a lord's dealings with the world map through taps, drags and direct calls on the client,
 * then checks what the screen shows and what the client knows. A test signs in a Journey, calls
 * OpenMap to reach a laid-out map, and then touches tiles, carries the castle or follows a
 * bookmark. Robot steps let the scene move on, while WaitFor holds until a condition on client
 * state is met. Where an enemy is needed, an OtherLord acts over his own connection. The client's
 * state (Me, Map, PopUpManager) is static, so the class joins a collection whose tests xUnit
 * doesn't run side by side.
 */
using Server;
using Tavrin;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>A lord marks places of the world, moves his castle, and finds his way.</summary>
[Collection(Journey.OneAtATime)]
public class PlaceJourneyTests
{
    /// <summary>
    /// Looked up anew at each use, so it stays right after a restart or a change of scene. There
    /// has to be a map already, so wait for it first, as OpenMap does.
    /// </summary>
    private static GameFieldManager Map => GameFieldManager.Instance!;

    /// <summary>
    /// Works from whichever scene the sign-in led to: the scene is changed just when the map isn't
    /// showing yet.
    /// </summary>
    private static void OpenMap(Journey journey)
    {
        if (!GameScenes.IsIn(GameScenes.Map)) SceneBase.Instance!.ShowScene(GameScenes.Map);
        // The pattern also fails while there is no instance, so one wait covers the change of
        // scene, the laying of the map and the arrival of the first object.
        journey.WaitFor("what stands around the castle", () => GameFieldManager.Instance is { IsLaying: false, mListKingdom.Count: > 0 });
        // The clouds clear away.
        journey.Robot.Step(120);
    }

    /// <summary>
    /// Finds the tile's point on the screen through the main camera, so the tile must be in view
    /// and the camera at rest. That is why callers centre the map on the tile, or near it, and step
    /// before they touch. The steps after the tap give the tile's panel time to open.
    /// </summary>
    private static void Touch(Journey journey, int x, int y)
    {
        var at = journey.Stage.World.MainCamera!.WorldToScreen(Map.GetTilePosition(x, y) + new System.Numerics.Vector3(0, 0.32f, 0));
        journey.Robot.Tap(new System.Numerics.Vector2(at.X, at.Y));
        journey.Robot.Step(20);
    }

    /// <summary>
    /// The castle's name contains a markup tag, so the bookmark is made from a text that a label
    /// could take for formatting. The enemy mark and the new name must outlive a restart.
    /// </summary>
    [Fact]
    public void A_marked_castle_is_renamed_made_an_enemy_and_found_again_after_a_restart()
    {
        using var journey = new Journey(Journey.HasViewer).SignIn();
        using var other = new OtherLord(journey, "Grim <b>wald", 10);
        var robot = journey.Robot;
        var place = other.Place;
        OpenMap(journey);
        Map.CenterTile(place.tile_x, place.tile_y);
        robot.Step(60);
        Touch(journey, place.tile_x, place.tile_y);
        robot.Tap("Panel_popUpEmptyTile(Clone)/bookMark");
        robot.Tap("btnSave");
        journey.WaitFor("the place to be kept", () => journey.Stage.FindFirst<Panel_BookmarkAdd>() == null);

        robot.Tap("Panel_Area(Clone)/bookmarks");
        robot.Tap("UIBookmark(Clone)/btnName");
        robot.Type("_inputRename", "Old foe");
        robot.Tap("_btnOK");
        journey.WaitFor("the new name", () => Name() == "Old foe");
        robot.Tap("UIBookmark(Clone)/_toggleEnemy");
        robot.Tap("TAB_FRIEND");
        // Asking for the empty notice as well tells a tab that has nothing to show from one whose
        // rows just haven't come yet.
        journey.WaitFor("friends without it", () => robot.Find("UIBookmark(Clone)") == null && robot.Find("_goNone") != null);

        journey.Restart();
        journey.SignIn();
        OpenMap(journey);
        // Name() captures the variable and not its value, so this assignment also makes it read
        // through the robot in use after the restart.
        robot = journey.Robot;
        robot.Tap("Panel_Area(Clone)/bookmarks");
        robot.Tap("TAB_ENEMY");
        robot.WaitFor("UIBookmark(Clone)");
        Assert.Equal("Old foe", Name());
        robot.Tap("UIBookmark(Clone)/btnGo");
        // Both positions go through MapCell.Of, so the view has arrived once it rests on the
        // castle's cell, even if the tile numbers differ a little.
        journey.WaitFor("his castle in the middle", () => PopUpManager.curPanel == null
            && MapCell.Of(Map.mCurrentX, Map.mCurrentY) == MapCell.Of(place.tile_x, place.tile_y));

        robot.Tap("Panel_Area(Clone)/bookmarks");
        robot.Tap("UIBookmark(Clone)/btnDelete");
        robot.Tap("_btnYes");
        robot.WaitFor("_goNone");

        // Gives null as soon as a part of the chain is missing, so it can be polled while the list
        // is being filled.
        string? Name() => robot.Find("UIBookmark(Clone)/_lblName")?.Get<Engine.UILabel>()?.Text;
    }

    /// <summary>
    /// The attack is sent before the castle moves, and its arrival time is let pass only at the
    /// end. That shows the march finding nobody and turning back, with the castle not on fire.
    /// </summary>
    [Fact]
    public void A_castle_is_carried_away_from_under_an_attack()
    {
        using var journey = new Journey(Journey.HasViewer).SignInGrown(castle => Inventory(castle, ItemCode.AdvancedTeleport));
        using var other = new OtherLord(journey, "Grimwald", 900);
        var way = other.March(MARCH_TYPE.MARCH_TYPE_ATTACK, 900);
        journey.WaitFor("the alarm", () => Me.mAlarmFinishTime != 0);
        OpenMap(journey);
        // Ponds can be marked, not built on.
        var land = GameManagerContainer.Instance.ResourceManager.GetMapsPool();
        // Cells with codes from Lake upwards count as water here. First throws if the section
        // around the view has none, so the test relies on a pond near the castle.
        var water = MapCell.Of(Map.mCurrentX, Map.mCurrentY).SectionCells.First(cell => land.At(cell) >= FieldObjectCode.Lake);
        Map.CenterTile(water.X, water.Y);
        journey.Robot.Step(60);
        Touch(journey, water.X, water.Y);
        Assert.NotNull(journey.Robot.Find("Panel_popUpEmptyTile(Clone)/bookMark"));
        Assert.Null(journey.Robot.Find("Panel_popUpEmptyTile(Clone)/slot0"));
        Map.DestoryPanelTile();
        Map.CenterMyTile();
        journey.Robot.Step(60);
        // Keeps a reference to the old location. The later wait for another tile_x can end only
        // because the move puts a new object into Me.mMylocation.
        var old = Me.mMylocation!;
        var robot = journey.Robot;
        // Nor can a castle be put where one of its other cells is taken.
        var behind = MapCell.Of(old.tile_x, old.tile_y).Behind.First(cell => !Map.IsLocationFieldObject(cell.X, cell.Y));
        // This cell is free itself, but a castle on it would reach onto cells of the present one,
        // so the panel may offer the bookmark but not slot0.
        Map.ShowPanelTileInfo(new() { location = new() { empire_code = 1, tile_x = behind.X, tile_y = behind.Y } });
        robot.Step(20);
        Assert.NotNull(robot.Find("Panel_popUpEmptyTile(Clone)/bookMark"));
        Assert.Null(robot.Find("Panel_popUpEmptyTile(Clone)/slot0"));
        Map.DestoryPanelTile();

        // Tries eight rows in the castle's own column: with tile_y 100 these are 105 to 112. First
        // throws if none of them can hold a castle.
        int below = Enumerable.Range(old.tile_y + 5, 8).First(y => Map.CanHoldCastle(new() { tile_x = old.tile_x, tile_y = y }));
        // The first round starts the carrying. The second begins with the back key, which must end
        // it without a message dialog, and then starts it again. In the first round the check
        // after the key merely confirms that nothing is being carried yet.
        for (int time = 0; time < 2; time++)
        {
            // The back key only ends the carrying.
            if (time > 0) robot.Back();
            robot.Step(30);
            Assert.Equal((true, null), (Map.kingdomMove == null, journey.Stage.FindFirst<Panel_MessageDialog>()));
            Map.CenterMyTile();
            robot.Step(30);
            Touch(journey, old.tile_x, below);
            Assert.True(robot.Find("_castleGround")!.ActiveInTree);
            robot.Tap("Panel_popUpEmptyTile(Clone)/slot0");
            robot.Step(60);
        }
        // Back up to where it stands now.
        for (int pull = 0; pull < 10 && !Tiles().Contains("move_red.png"); pull++) robot.Drag("_sprKingdom", new(0, 100));
        Assert.Contains("move_red.png", Tiles());
        // While the castle is being carried, the one on the map must be see-through and without
        // its name.
        Assert.Equal((false, false), Home());
        journey.TakePicture("castle move 1 red");
        // On a red place the button must bring a message and leave the castle in hand, for the
        // next loop goes on dragging the same castle until no tile is red.
        robot.Tap("btnUse");
        robot.Tap("_btnOK");

        while (Tiles().Contains("move_red.png")) robot.Drag("_sprKingdom", new(170, 60));
        journey.TakePicture("castle move 2 green");
        robot.Tap("btnUse");
        // Watching the column is enough, as the last pulls went mainly sideways. The end of the
        // carrying is awaited too, because Home() is to find the castle solid again.
        journey.WaitFor("the castle at its new place", () => Me.mMylocation!.tile_x != old.tile_x && Map.kingdomMove == null);
        robot.Step(60);
        journey.TakePicture("castle move 3 done");
        // One teleport was given at sign-in, so zero means that it was used up. The alarm must end
        // with the move, long before the march would have arrived.
        Assert.Equal((0, 0UL), (Me.GetItemAmount(ItemCode.AdvancedTeleport), Me.mAlarmFinishTime));
        var home = Me.mMylocation!;
        Assert.Equal(Me.mUID, Map.GetFieldObjectInfo(home.tile_x, home.tile_y)!.field_object_uid);
        Assert.Null(Map.GetFieldObjectInfo(old.tile_x, old.tile_y));
        Assert.Equal((true, true), Home());

        journey.PassUntil(way.end_datetime);
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_RETURN, other.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ()).marches!.Single().march_state);
        Assert.Equal(0, Me.mMyDominion!.fire_type);

        (bool Solid, bool Named) Home()
        {
            // Besides giving its two answers, this asserts that meadow fields in front of or
            // behind the castle's footprint are as solid or as see-through as the castle. If there
            // are no such fields, Assert.All has nothing to check and passes.
            var home = Map.GetFieldObject(Me.mMylocation!)!;
            bool solid = IsSolid(home);
            var around = home.Cell.Footprint(FieldObjectCode.Castle).SelectMany(static cell => cell.InFront.Concat(cell.Behind)).ToHashSet();
            var fields = journey.Stage.FindAll<FieldKingdomObject>()
                .Where(one => one.FieldTile.object_code == FieldObjectCode.Meadow && around.Contains(one.Cell));
            Assert.All(fields, field => Assert.Equal(solid, IsSolid(field)));
            return (solid, home.Node.Find("label")!.Active);
        }

        // Solid means an alpha of exactly 1, so a sprite that is still fading counts as
        // see-through.
        static bool IsSolid(FieldKingdomObject thing) => thing.Node.Find("_sprObject")!.Get<Engine.WorldSprite>()!.Colour.A == 1;

        // Can be called only while the castle is being carried, because the tiles belong to the
        // move panel and a missing one throws.
        string[] Tiles() => [.. Enumerable.Range(0, 4).Select(i => robot.Find($"Panel_KingdomMove(Clone)/tiles{i}")!.Get<Engine.WorldSprite>()!.PictureName)];
    }

    [Fact]
    public void A_double_click_on_the_map_does_what_a_click_does()
    {
        using var journey = new Journey().SignInGrown();
        OpenMap(journey);
        var (robot, home) = (journey.Robot, Me.mMylocation!);
        // The panel's close button lies over the map. The second tap falls on the same spot once
        // the panel has gone, and must not touch the tile behind it.
        journey.Open<Panel_Vip>("Panel_Vip");
        robot.Tap("btnClose");
        Again();
        Assert.False(Map.IsTileTouched);

        int below = Enumerable.Range(home.tile_y + 5, 8).First(y => Map.CanHoldCastle(new() { tile_x = home.tile_x, tile_y = y }));
        var at = journey.Stage.World.MainCamera!.WorldToScreen(Map.GetTilePosition(home.tile_x, below) + new System.Numerics.Vector3(0, 0.32f, 0));
        robot.Tap(new System.Numerics.Vector2(at.X, at.Y));
        Again();
        // The second tap lands on the tile that is already chosen and must not take the choice
        // back.
        Assert.True(Map.IsTileTouched);

        robot.Tap("Panel_popUpEmptyTile(Clone)/slot0");
        Again();
        Assert.NotNull(Map.kingdomMove);

        // Repeats the last tap where the pointer still is, six steps later, and then gives a wrong
        // reaction time to show.
        void Again()
        {
            robot.Step(6);
            robot.Tap(journey.Stage.Pointer.Position);
            robot.Step(30);
        }
    }

    /// <summary>From far away its name stands close over the numbers of the place.</summary>
    [Fact]
    public void A_touched_castle_keeps_its_name()
    {
        using var journey = new Journey().SignInGrown();
        OpenMap(journey);
        journey.Robot.Turn(new(960, 540), -12);
        journey.Robot.Step(60);
        var home = Me.mMylocation!;
        Touch(journey, home.tile_x, home.tile_y);
        // Makes sure that the touch reached the castle; otherwise the name could be showing simply
        // because nothing had been chosen.
        Assert.True(Map.IsTileTouched);
        Assert.True(Map.GetFieldObject(Me.mUID)!.Node.FindDeep("label")!.Active);
    }

    [Fact]
    public void A_castle_put_down_low_shows_its_buttons_and_asks_before_it_takes_gold()
    {
        using var journey = new Journey(Journey.HasViewer).SignInGrown();
        // Set before the purchase, so that the question read further down is asked whatever the
        // setting was.
        Common.instance.GOLDCHECK = 1;
        OpenMap(journey);
        var (robot, old) = (journey.Robot, Me.mMylocation!);
        Touch(journey, old.tile_x, Enumerable.Range(old.tile_y + 5, 8).First(y => Map.CanHoldCastle(new() { tile_x = old.tile_x, tile_y = y })));
        robot.Tap("Panel_popUpEmptyTile(Clone)/slot0");
        robot.Step(60);
        // Pulls at least once, because the castle starts on a place that can hold it and the
        // button might be usable at once. Screen Y grows upwards, so -250 is a pull down; it is
        // repeated while the button is grey.
        do robot.Drag("_sprKingdom", new(0, -250));
        while (robot.Find("btnBuy")!.Get<WorldSprite>()!.Grey > 0);
        robot.Tap("btnBuy");
        robot.Step(30);
        journey.TakePicture("castle move question");
        // With no teleport in the bag the move costs gold. The question names 2,000 while the
        // purse still holds 5000, so nothing is taken before the answer; after the yes 3000 must
        // be left.
        Assert.Equal((Game.Text("gold_ask", "2,000"), 5000), (robot.Read("_lblMessage"), Me.mMyWealth.gold));
        robot.Tap("_btnYes");
        journey.WaitFor("the castle at its new place", () => Map.kingdomMove == null && Me.mMyWealth.gold == 3000);
    }

    [Fact]
    public void A_lord_moves_to_the_other_continent_and_back()
    {
        // Two teleports for two journeys, to continent 2 and back to 1, so none may be left at the
        // end.
        using var journey = new Journey(Journey.HasViewer).SignInGrown(castle => Inventory(castle, ItemCode.IntercontinentalTeleport, 2));
        foreach (int goal in (int[])[2, 1])
        {
            journey.Robot.Tap("items");
            journey.Robot.WaitFor("UIInventory(Clone)");
            // Single also checks that the two teleports share one cell, since it throws on a
            // second cell with the same code.
            journey.Robot.Tap(journey.Stage.FindAll<UIInventory>().Single(static cell => cell.GetItemCode() == ItemCode.IntercontinentalTeleport).Node);
            journey.Robot.Tap("Panel_InventoryDesc/_btnUse");
            journey.Robot.Tap("UIContinent(Clone)");
            journey.Robot.Tap("PopUp_SelectContinent(Clone)/_btnUse");
            // The continent and the castle's place are separate fields, so both must name the goal
            // before the new sign-in.
            journey.WaitFor("the other continent", () => Me.mContinentInfo?.continent_code == goal && Me.mMylocation?.empire_code == goal);
            journey.SignIn();
            OpenMap(journey);
            var home = Me.mMylocation!;
            Assert.Equal(Me.mUID, Map.GetFieldObjectInfo(home.tile_x, home.tile_y)!.field_object_uid);
            journey.TakePicture($"continent {goal}");
        }
        Assert.Equal(0, Me.GetItemAmount(ItemCode.IntercontinentalTeleport));
    }

    [Fact]
    public void A_place_on_the_other_continent_is_gone_to_and_its_things_are_shown()
    {
        using var journey = new Journey(Journey.HasViewer).SignInGrown(castle =>
            castle.Bookmarks.Add(new() { bookmark_uid = 1, name = "Beyond the sea", location = new() { empire_code = 2, tile_x = 20, tile_y = 501 } }));
        OpenMap(journey);
        var robot = journey.Robot;
        robot.Tap("Panel_Area(Clone)/bookmarks");
        robot.Tap("UIBookmark(Clone)/btnGo");
        journey.WaitFor("things of the other continent", () => Map.mListKingdom.Exists(static one => one.FieldTile.location!.empire_code == 2));
        // After another sign-in it is asked again, and an alarm that the server does not repeat is over.
        Me.mAlarmFinishTime = Me.GetDBTimestamp() + 3600;
        journey.Stage.Scenes.Load(GameScenes.Title);
        robot.Step(3);
        journey.SignIn();
        Assert.Equal(0UL, Me.mAlarmFinishTime);
        GameManagerContainer.GoLocation(new() { empire_code = 2, tile_x = 20, tile_y = 501 });
        // Without a map instance the expression is null, and the comparison with true makes that
        // count as not yet.
        journey.WaitFor("them again", () => GameFieldManager.Instance?.mListKingdom.Exists(static one => one.FieldTile.location!.empire_code == 2) == true);
        robot.Step(120);
        // The view stays there when the player pulls at the map.
        robot.Drag(new System.Numerics.Vector2(960, 540), new(-60, 0));
        robot.Step(60);
        // On the map the second continent lies 512 tiles further right, so x 20 becomes 532.
        // Pulling the map to the left moves the view right, and 530 to 542 leaves room for that.
        // The label must show the number without the 512.
        Assert.InRange(Map.mCurrentX, 512 + 18, 512 + 30);
        Assert.Equal($"{Map.mCurrentX - 512}", robot.Find("Panel_Area(Clone)/lbX")!.Get<Engine.UILabel>()!.Text);
        journey.TakePicture("other continent");

        // Nobody marches there, so nothing offers it.
        foreach (int code in (int[])[FieldObjectCode.FirstResource, FieldObjectCode.FirstMonster])
        {
            // Whole-number division drops the last two digits, so things of the same hundred
            // match: 1234 and 1201 would both give 12.
            var thing = Map.mListKingdom.First(one => one.Cell.Column > 258 && one.FieldTile.object_code / 100 == code / 100).FieldTile;
            var place = thing.location!;
            Map.CenterTile(place.tile_x, place.tile_y);
            robot.Step(60);
            Touch(journey, place.tile_x, place.tile_y);
            Assert.Equal($"C:2 X:{place.tile_x - 512} Y:{place.tile_y}", robot.Find("Panel_popUpEmptyTile(Clone)/lb_Position")!.Get<Engine.WorldText>()!.Text);
            // A monster has slot0, which leads to its description; a resource has neither slot.
            Assert.Equal((code == FieldObjectCode.FirstMonster, false),
                (robot.Find("Panel_popUpEmptyTile(Clone)/slot0") != null, robot.Find("Panel_popUpEmptyTile(Clone)/slot1") != null));
            robot.Tap("Panel_popUpEmptyTile(Clone)/bookMark");
            Assert.Equal($"C:2 X:{place.tile_x - 512} Y:{place.tile_y}", robot.Read("Panel_BookmarkAdd(Clone)/_lblPosition"));
            robot.Step(30);
            robot.Back();
            // The resource's round ends here. The monster is touched once more to open its
            // description, which must name the place but have no attack button.
            if (code != FieldObjectCode.FirstMonster) continue;
            Touch(journey, place.tile_x, place.tile_y);
            robot.Tap("Panel_popUpEmptyTile(Clone)/slot0");
            robot.Step(30);
            Assert.Equal($"C:2 X:{place.tile_x - 512} Y:{place.tile_y}", robot.Read("Panel_MonsterInfo(Clone)/_lblPos"));
            Assert.Null(robot.Find("Panel_MonsterInfo(Clone)/_btnAttack"));
            PopUpManager.CloseAllPopUp();
        }
        // A link leads there too, from the town as well, where that continent is not known yet.
        SceneBase.Instance!.ShowScene(GameScenes.Castle);
        journey.WaitFor("the town", () => GameScenes.IsIn(GameScenes.Castle));
        Me.mMapContinents.Remove(2);
        GameManagerContainer.GoLocation(new() { empire_code = 2, tile_x = 241, tile_y = 551 });
        // 512 + 241 is 753; 752 is accepted as well, because the view may come to rest one tile
        // beside the goal.
        journey.WaitFor("the place on the other continent", () => GameScenes.IsIn(GameScenes.Map)
            && GameFieldManager.Instance is { mCurrentX: 512 + 241 or 512 + 240, mCurrentY: 551 });
        // Continent 9 must be answered with a message, and the tap on its button is the check that
        // it came.
        Map.Visit(new() { empire_code = 9, tile_x = 241, tile_y = 551 });
        robot.Tap("_btnOK");
    }

    [Fact]
    public void The_map_of_the_continent_and_typed_coordinates_lead_to_a_place()
    {
        using var journey = new Journey(Journey.HasViewer).SignIn();
        OpenMap(journey);
        var robot = journey.Robot;
        robot.Tap("Panel_Area(Clone)/map");
        robot.Step(60);
        var home = Me.mMylocation!;
        // The castle is as near to the middle as the picture reaches.
        var eye = journey.Stage.UI.Root!.Camera!;
        var picture = robot.Find("_goMapImage/lower")!.Get<Engine.UIWidget>()!;
        // Corner 0 is the lower left and corner 2 the upper right. Together they show that the
        // picture fills the canvas to within a pixel.
        var (low, high) = (eye.WorldToScreen(picture.WorldCorner(0)), eye.WorldToScreen(picture.WorldCorner(2)));
        Assert.True(low is { X: < 1, Y: < 1 } && high.X > Engine.Canvas.Width - 1 && high.Y > Engine.Canvas.Height - 1);
        var castle = eye.WorldToScreen(robot.Find("_goUser")!.Position);
        // Only the height is checked, since sideways the picture may end before the castle can
        // reach the middle.
        Assert.Equal(540, castle.Y, 1f);
        // Forty tiles to the right and fifty down.
        robot.Tap(new System.Numerics.Vector2(castle.X + 160, castle.Y - 100));
        journey.WaitFor("the place", () => journey.Stage.FindFirst<Panel_WorldMap>() == null);
        robot.Step(30);
        // A tile is 4 pixels wide and 2 high on this picture: 160 / 4 = 40 and 100 / 2 = 50, give
        // or take two. Screen Y grows upwards but tile_y downwards, so a tap 100 lower raises
        // tile_y.
        Assert.InRange(Map.mCurrentX - home.tile_x, 38, 42);
        Assert.InRange(Map.mCurrentY - home.tile_y, 48, 52);

        robot.Tap("Panel_Area(Clone)/coordinates");
        robot.Tap("_inputPosX");
        // Selects the old number, so that the typed one replaces it and isn't added to it.
        robot.Press(Engine.EditKey.SelectAll);
        robot.Type("97");
        robot.Tap("_btnGoTo");
        robot.Step(30);
        Assert.InRange(Map.mCurrentX, 96, 97);
        Assert.NotNull(robot.Find("UIMenuBar(Clone)"));
        journey.TakePicture("typed place");
    }

    /// <summary>
    /// The code serves as the item's uid too, so call this once per code for a castle; a second
    /// call would add another entry with the same uid.
    /// </summary>
    private static void Inventory(Castle castle, int item, int amount = 1) =>
        castle.Items.Add(new() { item_uid = (ulong)item, item_code = item, item_amount = amount });
}
