/*
 * Drives the client's world map end to end: a Journey signs a player in, the map scene is opened,
 * and then commands alternate with waits and assertions. Taps and drags go through journey.Robot,
 * requests through Network.instance, and results are read back from GameFieldManager, from
 * Journey.Me and from what is found on the stage. Second players are OtherLord objects tied to the
 * same journey. Since the map fills over several steps and the server answers later, a check comes
 * after a WaitFor or some robot steps. Marches need the server's clock moved on, which Pass,
 * PassUntil and Clock.Advance are called for.
 */
using Tavrin;
using Tests.ServerSide;

namespace Tests.Journeys;

/// <summary>
/// The client's state sits in statics such as GameFieldManager.Instance, Network.instance and
/// Journey.Me. xUnit runs the tests of one collection one after another, so two journeys here do
/// not overwrite each other's state.
/// </summary>
[Collection(Journey.OneAtATime)]
public class WorldMapTests
{
    /// <summary>
    /// The same code goes into the lord's bag and into the request that uses it, so both must stay
    /// on this one constant.
    /// </summary>
    private const int EightHoursOfPeace = 10101038;

    /// <summary>
    /// Reads the static afresh on each use and hides its null, so it may only be used once the map
    /// scene has made its instance.
    /// </summary>
    private static GameFieldManager Map => GameFieldManager.Instance!;

    /// <summary>
    /// Shows the map scene and waits until the manager exists, has stopped laying and lists at
    /// least one object. An idle map that is still empty therefore does not count as open, and
    /// callers may look things up at once.
    /// </summary>
    private static GameFieldManager OpenMap(Journey journey)
    {
        SceneBase.Instance!.ShowScene(GameScenes.Map);
        journey.WaitFor("what stands around the castle", () => GameFieldManager.Instance is { IsLaying: false, mListKingdom.Count: > 0 });
        return Map;
    }

    /// <summary>
    /// The expected place comes from the player's own record, and the object's uid is taken from
    /// the map before the first tap, so that each cell is compared with the same castle.
    /// </summary>
    [Fact]
    public void A_new_player_finds_his_castle_in_the_middle_and_opens_it_on_each_of_its_cells()
    {
        using var journey = new Journey(Journey.HasViewer).SignIn();
        var map = OpenMap(journey);
        var home = Journey.Me.mMylocation!;
        // Compared as cells, because two neighbouring tiles share one cell and the view may be
        // centred on either of them.
        Assert.Equal(MapCell.Of(home.tile_x, home.tile_y), MapCell.Of(map.mCurrentX, map.mCurrentY));
        journey.Robot.Step(120);
        journey.TakePicture("map_new_player");

        ulong own = map.GetFieldObject(home.tile_x, home.tile_y)!.Uid;
        // A castle covers four cells, so the loop taps four different spots that must lead to one
        // object.
        foreach (var cell in MapCell.Of(home.tile_x, home.tile_y).Footprint(FieldObjectCode.Castle))
        {
            var at = journey.Stage.World.MainCamera!.WorldToScreen(map.GetTilePosition(cell.X, cell.Y) + new Vector3(0, 0.32f, 0));
            journey.Robot.Tap(new Vector2(at.X, at.Y));
            journey.Robot.Step(30);
            // If no panel opened, the left side of the question mark is null and the comparison
            // with the uid fails, so this also checks that the tap was taken.
            Assert.Equal(own, journey.Stage.FindFirst<Panel_popUpEmptyTile>()?.Field_object_uid);
            // The panel has to go before the next tap, or FindFirst would find this one again and
            // a dead cell would pass.
            map.DestoryPanelTile();
        }
    }

    /// <summary>
    /// Puts a site four rows behind the castle and gives the castle a picture tall enough to cover
    /// it. One tap on the same spot is then tried with an opaque and with a faint picture.
    /// </summary>
    [Fact]
    public void A_tower_drawn_over_the_site_behind_it_takes_the_tap()
    {
        using var journey = new Journey().SignIn();
        var (map, home) = (journey.OpenMap(), Journey.Me.mMylocation!);
        var castle = map.GetFieldObject(home)!;
        // The site is added to the client's map alone, without asking the server, under a uid made
        // up for this test.
        var site = map.AddObject(new()
        {
            field_object_uid = 999_999, object_code = FieldObjectCode.FirstResource, level = 1, state = 1,
            location = new() { empire_code = home.empire_code, tile_x = home.tile_x, tile_y = home.tile_y - 4 }
        })!;
        var at = journey.Stage.World.MainCamera!.WorldToScreen(map.GetTilePosition(home.tile_x, home.tile_y - 4) + new Vector3(0, 0.32f, 0));
        var tower = Picture.Whole("tower", journey.Stage.Canvas.CreateTexture(100, 1200, []));
        // With alpha 255 the castle in front takes the tap, with alpha 100 it falls through to the
        // site, so the limit for a solid pixel lies somewhere between the two.
        foreach (var (alpha, opened) in ((byte, FieldKingdomObject)[])[(255, castle), (100, site)])
        {
            // Only the outline differs between the passes. It is built from 100 * 1200 * 4 =
            // 480,000 bytes of the same value, so the whole picture is either solid or not.
            castle.Node.FindDeep("_sprObject")!.Get<WorldSprite>()!.Picture = new()
            {
                Name = tower.Name, Texture = tower.Texture, Source = tower.Source, Size = tower.Size, Origin = tower.Origin,
                Outline = Outline.Of([.. Enumerable.Repeat(alpha, 100 * 1200 * 4)], 100, 1200),
            };
            journey.Robot.Tap(at.AsVector2());
            Assert.Equal(opened.Uid, journey.Stage.FindFirst<Panel_popUpEmptyTile>()?.Field_object_uid);
            map.DestoryPanelTile();
            // The tapped point was worked out once before the loop, so the view must be back over
            // the castle before the second pass uses it.
            map.CenterMyTile();
            journey.Robot.Step(30);
        }
    }

    /// <summary>
    /// Breaks the connection to continent 2 on purpose by way of its port, waits for the failure to
    /// be noted, and then asks for a place there with the port put back.
    /// </summary>
    [Fact]
    public void The_other_continent_is_there_again_after_a_connection_that_failed()
    {
        using var journey = new Journey().SignIn();
        var map = journey.OpenMap();
        journey.WaitFor("word of the other continent", () => Journey.Me.GetContinent(2) != null);
        var other = Journey.Me.GetContinent(2)!;
        // The record is changed in place further down, so the real port has to be kept to be
        // restored.
        int port = other.server_port;
        // Open connections go first, so that the attempt on the wrong port is not hidden by one
        // that already works.
        Network.instance!.CloseAllContinentConnection();
        // Nobody is there.
        other.server_port = 1;
        Network.instance.AddContinentNetwork(other);
        // The port may only be restored after the failure has been noted, or the attempt might not
        // have failed yet.
        journey.WaitFor("the failure", () => other.is_online == 0);
        other.server_port = port;
        GameManagerContainer.GoLocation(new() { empire_code = 2, tile_x = 20, tile_y = 501 });
        // An object with empire code 2 can only come from the other continent, so its arrival
        // shows that the connection works again.
        journey.WaitFor("what stands there", () => map.mListKingdom.Exists(one => one.FieldTile.location!.empire_code == 2));
    }

    /// <summary>
    /// Two matters of the moving view are checked in turn: dragging away from an open ring, and a
    /// jump ordered while the camera is still on its way back from a closed panel.
    /// </summary>
    [Fact]
    public void The_compass_shows_when_an_open_ring_is_left_behind_and_a_jump_outlasts_the_flight_back()
    {
        using var journey = new Journey().SignIn();
        var (map, home) = (journey.OpenMap(), Journey.Me.mMylocation!);
        map.ShowPanelTileInfo(new() { location = new() { empire_code = home.empire_code, tile_x = home.tile_x, tile_y = home.tile_y + 4 } });
        // Three drags of 700 pixels move the view 2100 pixels in one direction, more than the
        // width of the 1920 pixel screen.
        for (int pull = 0; pull < 3; pull++) journey.Robot.Drag(new Vector2(1500, 600), new(-700, 0), 30);
        journey.Robot.WaitFor("Compass");

        map.CenterMyTile();
        // The drags may have taken the castle out of the map's list, and its node is needed for
        // the panel below.
        journey.WaitFor("the castle", () => map.GetFieldObject(home) != null);
        PopUpManager.CreatePopUp("Panel_Castle", true, 1, map.GetFieldObject(home)!.Node);
        journey.Robot.Step(30);
        PopUpManager.CloseAllPopUp();
        // The jump is ordered right after closing the panel, with no step between, so that it
        // meets the flight back.
        GameManagerContainer.GoLocation(new() { empire_code = home.empire_code, tile_x = home.tile_x + 20, tile_y = home.tile_y + 20 });
        // Sixty steps give the flight back time to overwrite the target if it were still running.
        // The view must stay on the tile 20 columns and 20 rows away.
        journey.Robot.Step(60);
        Assert.Equal(MapCell.Of(home.tile_x + 20, home.tile_y + 20), MapCell.Of(map.mCurrentX, map.mCurrentY));
    }

    /// <summary>
    /// Collects the cells of forests, mountains and water on the stage. The count is compared
    /// before the set is made, because a set would swallow a cell laid twice: two trees on one cell
    /// give 2 laid but 1 distinct.
    /// </summary>
    private static HashSet<MapCell> Scenery(Journey journey)
    {
        var laid = journey.Stage.FindAll<FieldKingdomObject>()
            .Where(o => o.obj_type is FieldKingdomObject.OBJECT_TYPE.FOREST or FieldKingdomObject.OBJECT_TYPE.MOUNTAIN or FieldKingdomObject.OBJECT_TYPE.WATER)
            .Select(o => o.Cell).ToList();
        Assert.Equal(laid.Count, laid.Distinct().Count());
        return [.. laid];
    }

    /// <summary>
    /// Moves the view quickly over much land, jumps to a fixed tile, and then compares the map with
    /// two independent sources: the server's answer for the objects and the land table for the
    /// scenery.
    /// </summary>
    [Fact]
    public void After_a_flight_over_the_land_every_cell_holds_what_belongs_there_once()
    {
        using var journey = new Journey().SignIn();
        var map = OpenMap(journey);
        journey.Robot.Step(120);
        (int x, int y) = (map.mCurrentX, map.mCurrentY);
        // The distance rises to 30 at i = 30 and falls back to 0 at i = 60, so the view goes 150
        // columns and 180 rows away and returns. One step for each move makes new land come in
        // before the last is done.
        for (int i = 1; i <= 60; i++)
        {
            int away = i <= 30 ? i : 60 - i;
            map.CenterTile(x + away * 5, y + away * 6);
            journey.Robot.Step();
        }
        map.CenterTile(100, 200);
        journey.Robot.Step();
        // Another lord asks the server for the same place, so the expected list does not pass
        // through the map that is being checked.
        using var other = new OtherLord(journey, "Wenzel", 1);
        var answer = other.Ask<GET_FIELD_RES>(new GET_FIELD_REQ
        {
            location = new()
            {
                empire_code = Journey.Me.mContinentInfo!.continent_code,
                tile_x = 100, tile_y = 200
            }
        });
        // Objects with state 0 are not expected on the map. The uids are sorted because the two
        // lists need not come in the same order.
        var there = answer.field_objects!.Where(o => o.state != 0).Select(o => o.field_object_uid).Order().ToList();
        journey.WaitFor("the land", () => !map.IsLaying && map.mListKingdom.Exists(o => o.Uid == there[0]));
        journey.Robot.Step(60);
        // Both sides are sorted lists and not sets, so a missing, a left over and a doubled object
        // each fail.
        Assert.Equal(there, map.mListKingdom.Select(o => o.Uid).Order());

        var land = GameManagerContainer.Instance.ResourceManager.GetMapsPool();
        // Scenery may not stand where an object stands, and an object can cover more than its own
        // cell, hence the whole footprint.
        var covered = map.mListKingdom.SelectMany(o => o.Cell.Footprint(o.FieldTile.object_code)).ToHashSet();
        // A section is 16 tiles wide and 32 high, with 32 in a row, so tile (100, 200) lies in
        // column 6 and row 6. The ranges 5 to 7 take that section and its eight neighbours, from
        // number 5 * 32 + 5 + 1 = 166 to 232.
        var expected = from column in Enumerable.Range(5, 3)
                       from row in Enumerable.Range(5, 3)
                       from cell in WorldMap.CellsOf(row * 32 + column + 1)
                       let code = land.At(cell)
                       where code != 0 && !covered.Contains(cell)
                       // Trees make way in front of what stands on the map.
                       where code is < 500 or >= 600 || !cell.Behind.Any(covered.Contains)
                       select cell;
        // Scenery returns a set without order, so both sides are put in order by row and then
        // column before they are compared.
        Assert.Equal([.. expected.Order(Comparer<MapCell>.Create(static (a, b) => (a.Row, a.Column).CompareTo((b.Row, b.Column))))],
            Scenery(journey).OrderBy(c => (c.Row, c.Column)));
    }

    /// <summary>
    /// Follows an attack through its states: under way, fighting at the goal, on the way home and
    /// over. A second lord attacks at the same time, so that own and foreign marches can be told
    /// apart.
    /// </summary>
    [Fact]
    public void A_raid_is_seen_from_the_first_step_to_the_last()
    {
        using var journey = new Journey(Journey.HasViewer).SignInGrown(castle => castle.Arm(900));
        using var other = new OtherLord(journey, "Grimwald", 10);
        using var third = new OtherLord(journey, "Isolde", 50);
        var map = OpenMap(journey);
        journey.Robot.Step(120);
        var goal = other.Place;
        Network.instance!.Send(new START_MARCH_REQ
        {
            target = goal, march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK,
            troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 800 }], wealth = []
        });
        other.March(MARCH_TYPE.MARCH_TYPE_ATTACK, 1);
        // The marches come from two connections, so the map must know both before either is picked
        // out by its owner's uid.
        journey.WaitFor("both marches", () => map.mDicMarchInfo.Count == 2);
        var mine = map.mDicMarchInfo.Values.Single(m => m.marchInfo.start_dominion_info!.uid == Journey.Me.mUID);
        var his = map.mDicMarchInfo.Values.Single(m => m != mine);
        // The own march has to be drawn in (50, 167) and the other's in (255, 0), given here as
        // red and green between 0 and 1.
        Assert.Equal((new Vector2(50 / 255f, 167 / 255f), new Vector2(1, 0)), (ColourOf(mine), ColourOf(his)));
        Assert.NotNull(journey.Stage.FindFirst<UIFieldTask>());

        // Skips half of the time that is left, which puts the troops on the open road with enough
        // way ahead to be followed.
        journey.Pass(TimeSpan.FromSeconds((mine.marchInfo.end_datetime - journey.Town.Server.Clock.Now) / 2));
        journey.Robot.Tap("UIFieldTask(Clone)");
        journey.Robot.Step(60);
        journey.TakePicture("map_follow");
        // The camera hangs at another depth than the troops, so its Z is replaced by theirs and
        // only the distance in the plane counts.
        Assert.True(Vector3.Distance(mine.Troops!.Place, journey.Stage.World.MainCamera!.Node.Position with { Z = mine.Troops.Place.Z }) < 0.1f);
        journey.Robot.Drag(new Vector2(1200, 500), new(-500, 0));
        journey.Robot.Step(60);
        Assert.True(Vector3.Distance(mine.Troops!.Place, journey.Stage.World.MainCamera!.Node.Position) > 2);

        // The goal is brought into view before the arrival, so that the castle and the fight are
        // on the stage when they are looked for.
        map.CenterTile(goal.tile_x, goal.tile_y);
        journey.Robot.Step(60);
        journey.PassUntil(mine.marchInfo.end_datetime);
        journey.Robot.Step(120);
        journey.TakePicture("map_raid");
        Assert.NotNull(mine.Troops);
        var besieged = map.GetFieldObject(other.Uid)!;
        // Assert.All passes on an empty list, so it must first be certain that there are figures.
        Assert.NotEmpty(mine.Troops.Node.GetAllInChildren<MgrTroops>());
        Assert.All(mine.Troops.Node.GetAllInChildren<MgrTroops>(),
            figure => Assert.False(besieged.RisesOver(figure.Node.Position), "nobody fights on the roofs"));
        // The march is looked up again by state and owner, and must have troops, as the state may
        // change before the figures are there.
        journey.WaitFor("the way home", () => map.mDicMarchInfo.Values.Any(m => m is { State: MARCH_STATE.MARCH_STATE_RETURN, Troops: not null }
            && m.marchInfo.start_dominion_info!.uid == Journey.Me.mUID));
        Assert.True(map.GetFieldObject(other.Uid) is { } castle && castle.Node.FindDeep("fx_FIELDFIRE(Clone)") != null);
        // The one remaining task now carries the end of the way home, so passing this time
        // completes the march.
        journey.PassUntil(Journey.Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the end", () => Journey.Me.mMyMarchTasks.Count == 0 && journey.Stage.FindFirst<UIFieldTask>() == null);
        Assert.False(map.isMyTroopsMarch());
    }

    /// <summary>
    /// Reduces the colour of the march's line to red and green for a short comparison. The pattern
    /// with var matches in any case and only gives the colour a name, so the march must already
    /// have troops with a line.
    /// </summary>
    private static Vector2 ColourOf(MarchInfomation march) =>
        march.Troops!.Node.GetInChildren<Engine.LineStrip>(true)!.StartColour is var c ? new(c.R, c.G) : default;

    /// <summary>
    /// Kills the server during two marches and moves its clock on while it is down, so the client
    /// hears of neither ending and has to clear its marches when it connects again.
    /// </summary>
    [Fact]
    public void Marches_that_end_while_nobody_is_connected_leave_nothing_behind()
    {
        using var journey = new Journey().SignInGrown(castle => castle.Arm(900));
        using var other = new OtherLord(journey, "Grimwald", 10);
        var map = OpenMap(journey);
        var goal = other.Place;
        Network.instance!.Send(new START_MARCH_REQ { target = goal, march_type = (int)MARCH_TYPE.MARCH_TYPE_SPY, troops = [], wealth = [] });
        Network.instance!.Send(new START_MARCH_REQ
        {
            target = goal, march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK,
            troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 800 }], wealth = []
        });
        journey.WaitFor("the march", () => map.mDicMarchInfo.Count > 0 && map.isMyTroopsMarch());
        journey.Town.Server.Kill();
        // The client must have noticed the loss first, or the wait for the new connection could be
        // met by the old one.
        journey.WaitFor("the loss", () => Network.instance!.GetCurrentState() == Network.STATE.NOT_CONNECTED);
        // The clock moves between Kill and StartAgain, so that the marches run out while nobody
        // can be told.
        journey.Town.Server.Clock.Advance(TimeSpan.FromDays(2));
        journey.Town.StartAgain();
        // The connection is part of the condition, because a client that merely dropped its
        // marches while offline would otherwise pass.
        journey.WaitFor("the map without marches", () => Network.instance!.GetCurrentState() == Network.STATE.CONNECTED_CONTINENT_SERVER
            && !map.isMyTroopsMarch() && map.mDicMarchInfo.Count == 0, 36000);
        journey.Robot.Step(30);
        Assert.Null(journey.Stage.FindFirst<MarchTroops>());
        Assert.Null(journey.Stage.FindFirst<UIFieldTask>());
    }

    /// <summary>
    /// Sends troops to support an ally, checks how they are shown while they stay, then finds them
    /// from afar through their row and calls them home.
    /// </summary>
    [Fact]
    public void Guards_at_a_friend_s_castle_stand_still_until_they_are_called_home()
    {
        using var journey = new Journey().SignInGrown(castle => castle.Arm(900));
        using var friend = new OtherLord(journey, "Mirabel", 10);
        // The alliance is made first and the player signs in anew afterwards, so the client starts
        // with it already in place.
        OtherLord.Unite(journey, Journey.Me.mUID, friend.Uid);
        journey.Restart();
        journey.SignIn();
        var map = OpenMap(journey);
        var goal = friend.Place;
        Network.instance!.Send(new START_MARCH_REQ
        {
            target = goal, march_type = (int)MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS,
            troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 100 }], wealth = []
        });
        journey.WaitFor("the march", () => journey.Stage.FindFirst<UIFieldTask>() != null && map.mDicMarchInfo.Count == 1);
        journey.PassUntil(Journey.Me.mMyMarchTasks.Values.Single().end_datetime);
        // Arrival does not end this march. It stays in the dictionary and turns to the state of
        // work.
        journey.WaitFor("the guards", () => map.mDicMarchInfo.Values.Any(m => m.State == MARCH_STATE.MARCH_STATE_WORK));
        journey.Robot.Step(30);
        // Standing guards show a fixed text in their row where the time would be, and no marching
        // figures on the map.
        Assert.Equal((Game.Text("1573"), null), (journey.Robot.Read("UIFieldTask(Clone)/_lblTime"), journey.Stage.FindFirst<MarchTroops>()));

        // Their row leads to them from afar; what was not there when the map came into view opens nothing later.
        map.VisitTile(new() { empire_code = goal.empire_code, tile_x = 20, tile_y = 20 }, friend.Uid);
        journey.Robot.Step(120);
        map.CenterTile(goal.tile_x, goal.tile_y);
        journey.WaitFor("the castle", () => map.GetFieldObject(friend.Uid) != null);
        journey.Robot.Step(30);
        // The visit above named the friend's castle at a tile where it does not stand. That wish
        // must have lapsed, so the castle coming into view later opens no ring.
        Assert.False(map.IsTileTouched);
        map.CenterTile(20, 20);
        // The castle must have left the map, or the tap on the row would not show that the way
        // there is found from afar.
        journey.WaitFor("another country", () => map.GetFieldObject(friend.Uid) == null);
        journey.Robot.Tap("UIFieldTask(Clone)");
        journey.WaitFor("the ring over the castle", () => map.IsTileTouched);
        map.DestoryPanelTile();

        // The ring is closed first. The troops are called back from the row, and figures must then
        // march again.
        journey.Robot.Tap("_goBtnCallBack");
        journey.WaitFor("the way home", () => journey.Stage.FindFirst<MarchTroops>() != null);
    }

    /// <summary>
    /// Changes the other lord on the server while his castle is in view, and expects the shown
    /// castle to follow without the map being opened again.
    /// </summary>
    [Fact]
    public void A_castle_in_view_follows_what_becomes_of_its_lord()
    {
        using var journey = new Journey(Journey.HasViewer).SignInGrown();
        using var other = new OtherLord(journey, "Mirabel", 10);
        var map = OpenMap(journey);
        var place = other.Place;
        map.CenterTile(place.tile_x, place.tile_y);
        journey.WaitFor("the castle", () => map.GetFieldObject(place.tile_x, place.tile_y) != null);
        // Looks the castle up by its place each time, so that it still finds the right one if an
        // update puts another object there.
        FieldKingdomObject Shown() => map.GetFieldObject(place.tile_x, place.tile_y)!;
        string before = Shown().Look;

        other.Change(castle => castle.Buildings.Find(b => b.building_code == BuildingCode.Castle)!.level = 18);
        ulong guild = other.FoundGuild();
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = guild });
        // Waits for the new look and the membership together, since the two changes reach the
        // client by separate ways.
        journey.WaitFor("the friend in his grown castle", () => Shown().Look != before && Journey.Me.mMyGuild.guild_uid == guild);
        journey.Robot.Step(60);
        journey.TakePicture("map_friend");
        Assert.Contains(Common.TMCOLOR_BLUE, Shown().Node.FindDeep("_richName")!.Get<Engine.WorldText>()!.Text);

        // The barrier must be off beforehand, or the wait for the shield would prove nothing.
        Assert.False(Shown().Node.FindDeep("_goBarrier")!.Active);
        // The lord needs the item in his bag before he can use it, and err 0 in the answer shows
        // that the server accepted the use.
        other.Change(castle => castle.Items.Add(new() { item_uid = 1, item_code = EightHoursOfPeace, item_amount = 1 }));
        Assert.Equal(0, other.Ask<USE_ITEM_RES>(new USE_ITEM_REQ { item_code = EightHoursOfPeace, item_amount = 1 }).err);
        journey.WaitFor("the shield", () => Shown().Node.FindDeep("_goBarrier")!.Active);
        journey.Robot.Step(30);
        journey.TakePicture("map_shield");
    }

    /// <summary>
    /// Uses an item on a march under way and compares the troops' places just before and after.
    /// They may go on faster, but may not jump.
    /// </summary>
    [Fact]
    public void A_march_is_hastened_from_its_row_and_its_troops_go_on_from_where_they_are()
    {
        // The item is found by its ability in the table and not by a fixed code, so the test holds
        // if the codes change.
        var hurry = TestServer.Tables[TableNames.Item].Rows.First(static item => item.Int("ability_1") == AbilityCode.MarchSpeedUp);
        using var journey = new Journey(Journey.HasViewer).SignInGrown(castle =>
        {
            castle.Arm(900);
            castle.Items.Add(new() { item_uid = 1, item_code = hurry.Int("code"), item_amount = 1 });
        });
        using var other = new OtherLord(journey, "Grimwald", 10);
        var map = OpenMap(journey);
        Network.instance!.Send(new START_MARCH_REQ
        {
            target = other.Place, march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK,
            troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 800 }], wealth = []
        });
        journey.WaitFor("the march", () => journey.Stage.FindFirst<UIFieldTask>() != null && map.mDicMarchInfo.Count == 1);
        MarchInfomation Shown() => map.mDicMarchInfo.Values.Single();
        ulong end = Shown().marchInfo.end_datetime;
        // A third of the way leaves two thirds that the item can shorten.
        journey.Pass(TimeSpan.FromSeconds((end - journey.Town.Server.Clock.Now) / 3));
        journey.Robot.Step(30);
        journey.Robot.Tap("_goBtnSpeedUp");
        journey.Robot.Step(30);
        journey.TakePicture("map_hasten");
        // The server's clock has stood still meanwhile.
        journey.Town.Server.Clock.Advance(TimeSpan.FromSeconds(Journey.Me.GetDBTimestamp() - journey.Town.Server.Clock.Now));
        journey.Robot.Tap("_btnUse");
        var before = Shown().Troops!.Place;
        // The condition notes the place at each look until the end moves forward, so before holds
        // the last place seen under the old end.
        journey.WaitFor("the haste", () =>
        {
            if (Shown().marchInfo.end_datetime < end) return true;
            before = Shown().Troops!.Place;
            return false;
        });
        ulong uid = Journey.Me.mUID;
        // The server must have counted the use once for the daily quest.
        journey.Serve(turn => Assert.Equal(1, turn.CastleOf(uid).Daily.Done[DailyQuest.UseSpeedUps]));
        var after = Shown().Troops!.Place;
        // The seconds by which the client's time runs ahead of the server's clock, which widen the
        // allowed distance below.
        ulong behind = Journey.Me.GetDBTimestamp() - journey.Town.Server.Clock.Now;
        journey.Robot.Step(60);
        // The way covered in sixty steps after the haste serves as the measure of one second. With
        // the server 1 second behind, the troops may be up to three such lengths from where they
        // were.
        float second = Vector3.Distance(after, Shown().Troops!.Place);
        // Both count whole seconds, and the server's clock stands still again while the robot presses and waits.
        Assert.InRange(Vector3.Distance(before, after), 0, second * (2 + behind));
    }

    /// <summary>
    /// Opens the list of speeding items for a march and leaves it open while the troops arrive, so
    /// the panel has to close by itself.
    /// </summary>
    [Fact]
    public void What_hastens_a_march_is_listed_only_while_it_is_under_way()
    {
        using var journey = new Journey(Journey.HasViewer).SignInGrown(castle => castle.Arm(900));
        var map = OpenMap(journey);
        Network.instance!.Send(new START_MARCH_REQ
        {
            target = GameFieldManager.SearchNearByResource()!.FieldTile.location,
            march_type = (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 800 }], wealth = []
        });
        journey.WaitFor("the march", () => journey.Stage.FindFirst<UIFieldTask>() != null && map.mDicMarchInfo.Count == 1);
        journey.Robot.Step(30);
        journey.Robot.Tap("UIFieldTask(Clone)/card");
        journey.Robot.Tap("slot1");
        journey.Robot.WaitFor("Panel_AccelItemUse(Clone)");
        journey.PassUntil(Journey.Me.mMyMarchTasks.Values.Single().end_datetime);
        // Gathering keeps the task after arrival and only changes its state, so the wait looks at
        // the state and not at the number of tasks.
        journey.WaitFor("the work", () => Journey.Me.mMyMarchTasks.Values.Single().march_state == (int)MARCH_STATE.MARCH_STATE_WORK);
        journey.Robot.Step(30);
        Assert.Null(journey.Stage.FindFirst<Panel_AccelItemUse>());
    }

    /// <summary>
    /// Centres the view on the border to see both lands at once, and then beyond it, where the
    /// other continent's server has to supply the objects.
    /// </summary>
    [Fact]
    public void The_next_continent_begins_where_this_one_ends()
    {
        using var journey = new Journey(Journey.HasViewer).SignIn();
        var map = OpenMap(journey);
        int own = Journey.Me.mContinentInfo!.continent_code;
        map.CenterTile(WorldMap.Width, 450);
        // Both comparisons yield a bool that is compared with next. So true asks for a foreign
        // object in or beyond column Width / 2, and false for an own one before it. A column is
        // two tiles wide, hence the half.
        bool Shows(bool next) => map.mListKingdom.Any(o => o.FieldTile.location!.empire_code != own == next && o.Cell.Column >= WorldMap.Width / 2 == next);
        journey.WaitFor("things on both sides", () => !map.IsLaying && Shows(true) && Shows(false));
        journey.Robot.Step(60);
        journey.TakePicture("map_border");
        var land = GameManagerContainer.Instance.ResourceManager.GetMapsPool();
        // Scenery on either side of the border may only stand where the land table has a code
        // other than 0.
        Assert.All(Scenery(journey), cell => Assert.NotEqual(0, land.At(cell)));

        // The view can be dragged across, and there the other server answers.
        map.CenterTile(WorldMap.Width + 100, 450);
        // The count is asked for as well, because All is true for an empty list.
        journey.WaitFor("the other land", () => !map.IsLaying && map.mListKingdom.Count > 0
            && map.mListKingdom.All(o => o.FieldTile.location!.empire_code != own));
        journey.Robot.Drag(new Vector2(900, 500), new(-300, 0));
        // The limit lies 10 tiles short of the starting point, so the view must not have been
        // thrown back to the border.
        Assert.True(map.mCurrentX > WorldMap.Width + 90);
    }

    /// <summary>
    /// The two cases are the first and the last tile of a continent, 512 tiles wide and 1024 high.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(511, 1023)]
    public void The_corners_of_the_continent_have_no_void(int x, int y)
    {
        using var journey = new Journey(Journey.HasViewer).SignIn();
        var map = OpenMap(journey);
        map.CenterTile(x, y);
        journey.Robot.Turn(new(960, 540), -12);
        journey.Robot.Step(30);
        journey.WaitFor("the land", () => !map.IsLaying);
        journey.Robot.Step(30);
        journey.TakePicture($"map_corner_{x}");
        // A land sprite's position is the low corner of its square, which is 20.48 units long on
        // both sides.
        var chunks = journey.Stage.FindAll<Engine.LandSprite>().Where(s => s.Node.Name.StartsWith("_chunks")).Select(s => s.Node.Position).ToList();
        // Each corner of the 1920 by 1080 screen is projected onto the land and must fall into at
        // least one square. A chunk at X = 0, for example, covers 0 to 20.48.
        foreach (var corner in (Vector2[])[new(0, 0), new(1919, 0), new(0, 1079), new(1919, 1079)])
        {
            var p = journey.Stage.World.MainCamera!.ScreenToPlane(corner);
            Assert.Contains(chunks, c => p.X >= c.X && p.X <= c.X + 20.48f && p.Y >= c.Y && p.Y <= c.Y + 20.48f);
        }
    }
}
