/*
 * Takes the player out to the world map and sends troops across it. Travel is the trip within an
 * ordinary round: go there, gather, hunt, look around, wait for the marches and return to town.
 * Touch, LookAroundMap and BringHome also serve the map-only rounds, and Touch the wandering too.
 * They need the map scene to be showing, since they work on its manager. A goal that is missing or
 * an answer that stays out becomes a TimeoutException, which the surrounding Do counts.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Bench;

// Out of the town: the world map and what marches across it.
internal sealed partial class Player
{
    private const long Soldiers = 20_000;
    private static readonly uint s_soldier = (uint)TroopCode.Make(1, 1);

    private static GameFieldManager Map => GameFieldManager.Instance!;

    private void Travel()
    {
        GoToMap();
        // GoToMap does not throw when the map fails to come, so the scene is checked. The way back
        // to town is taken in either case.
        if (GameScenes.IsIn(GameScenes.Map))
        {
            Do("gather", () => March("slot0", static code => FieldObjectCode.IsResource(code), "_btnMarch"));
            Do("hunt", () => March("slot1", FieldObjectCode.IsMonster, "_btnAttack"));
            Do("look around the map", LookAroundMap);
            Do("bring the marches home", BringHome);
        }
        Do("go back to town", () =>
        {
            SceneBase.Instance!.ShowScene(GameScenes.Castle);
            _robot.WaitFor("the town", static () => GameScenes.IsIn(GameScenes.Castle));
            _robot.Step(2 * FramesASecond);
            CloseAll();
        });
    }

    private void GoToMap() => Do("go to the map", () => GoTo(map: true));

    /// <summary>Goes to the nearest place of a kind and touches it.</summary>
    private void Touch(Func<FIELD_OBJECT_INFO, bool> isGoal)
    {
        Map.CenterMyTile();
        _robot.Step(FramesASecond);
        // Nearest means the shortest march time among the tiles now laid out, which is why the
        // view is first centred on the player's own castle.
        var goal = Map.mListKingdom.Select(static shown => shown.FieldTile).Where(isGoal).MinBy(static tile => Me.GetMarchTime(tile.location, 1))?.location
            ?? throw new TimeoutException("no such place");
        Map.CenterTile(goal.tile_x, goal.tile_y);
        _robot.WaitFor("what stands there", () => !Map.IsLaying && Map.GetFieldObjectInfo(goal.tile_x, goal.tile_y) != null);
        // The view may still be flying.
        _robot.Step(FramesASecond / 2);
        TouchTile(goal.tile_x, goal.tile_y);
        _robot.Step(FramesASecond / 2);
        // The touch has closed the ring that was open there.
        if (_robot.Find("slot0") == null) TouchTile(goal.tile_x, goal.tile_y);
    }

    private void TouchTile(int x, int y)
    {
        // The tap goes to a point on the screen, so the tile has to be in view and the view at
        // rest, or something else is hit.
        var at = _stage.World.MainCamera!.WorldToScreen(Map.GetTilePosition(x, y));
        _robot.Tap(new Vector2(at.X, at.Y));
    }

    private void March(string order, Func<int, bool> isGoal, string button)
    {
        Touch(tile => tile.level == 1 && isGoal(tile.object_code));
        _robot.Tap(order);
        // Counted before the button is tapped; the march is known to have begun when there are
        // more than this.
        int before = Me.mMyMarchTasks.Count;
        _robot.Tap(button);
        _robot.WaitFor("the march", () => Me.mMyMarchTasks.Count > before);
        _robot.Step(FramesASecond);
    }

    private void LookAroundMap()
    {
        // The four ways add up to nothing, -700 + 700 across and 400 - 400 down, and so do the
        // turns below, -6 + 12 - 6.
        foreach (var way in (Vector2[])[new(-700, 0), new(0, 400), new(700, 0), new(0, -400)])
            for (int i = 0; i < 3; i++) _robot.Drag(new Vector2(960, 540), way, 20);
        foreach (int turns in (int[])[-6, 12, -6])
        {
            _robot.Turn(new(960, 540), turns);
            _robot.Step(FramesASecond);
        }
        // Another country each time.
        Map.CenterTile(_round * 97 % WorldMap.Width, _round * 211 % WorldMap.Height);
        _robot.Step(2 * FramesASecond);
    }

    private void BringHome()
    {
        Map.CenterMyTile();
        // The march that ends soonest comes first, so time never jumps past another's end. With
        // none left MinBy gives null and the loop stops.
        while (Me.mMyMarchTasks.Values.MinBy(static march => march.end_datetime) is { } next)
        {
            // Troops at a guild mate's stay until they are called.
            if (next is { march_type: (int)MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, march_state: (int)MARCH_STATE.MARCH_STATE_WORK })
                Network.instance!.Send(new RECALL_MARCH_REQ { march_uid = next.march_uid });
            var (uid, state, end) = (next.march_uid, next.march_state, next.end_datetime);
            // The times are unsigned, so an end already past would wrap to a huge number if it
            // were subtracted.
            if (end > Server.Clock.Now)
            {
                ulong time = end - Server.Clock.Now;
                Server.Clock.Advance(TimeSpan.FromSeconds(time));
                Me.mDBTime += time;
            }
            // A march goes through several stages, and any change of state or end counts as one. A
            // march ending in 300 seconds moves both clocks by 300, then comes round again for its
            // way home until it is gone from the list.
            _robot.WaitFor("the march to go on", () => !Me.mMyMarchTasks.TryGetValue(uid, out var now) || now.march_state != state || now.end_datetime != end);
            _robot.Step(FramesASecond);
        }
    }
}
