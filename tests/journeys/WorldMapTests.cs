using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Tests.Journeys;

[Collection(Journey.OneAtATime)]
public class WorldMapTests
{
    private static GameFieldManager Map => GameFieldManager.Instance!;

    private static GameFieldManager OpenMap(Journey journey)
    {
        SceneBase.Instance!.ShowScene(GameScenes.Map);
        journey.WaitFor("what stands around the castle", () => GameFieldManager.Instance is { IsLaying: false, mListKingdom.Count: > 0 });
        return Map;
    }

    [Fact]
    public void A_new_player_finds_his_castle_in_the_middle_and_opens_it_on_each_of_its_cells()
    {
        using var journey = new Journey(Journey.HasViewer).SignIn();
        var map = OpenMap(journey);
        var home = Journey.Me.mMylocation!;
        Assert.Equal(MapCell.Of(home.tile_x, home.tile_y), MapCell.Of(map.mCurrentX, map.mCurrentY));
        journey.Robot.Step(120);
        journey.TakePicture("map_new_player");

        var opened = new List<FIELD_OBJECT_INFO>();
        map.Tapped += opened.Add;
        foreach (var cell in MapCell.Of(home.tile_x, home.tile_y).Footprint(FieldObjectCode.Castle))
        {
            var at = journey.Stage.World.MainCamera!.WorldToScreen(map.GetTilePosition(cell.X, cell.Y) + new Vector3(0, 0.32f, 0));
            journey.Robot.Tap(new Vector2(at.X, at.Y));
            journey.Robot.Step(30);
            map.DestoryPanelTile();
        }
        Assert.Equal(4, opened.Count);
        Assert.All(opened, o => Assert.Equal(Journey.Me.mUID, o.occupy_dominion_info!.uid));
    }
}
