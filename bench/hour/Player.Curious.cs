using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Bench;

// Touches everything that can be touched, and so finds the way into every screen that has one.
internal sealed partial class Player
{
    private const int FramesToAnswer = 24, MostTouches = 1500, MostOfOne = 12, VisitsOfPlace = 6;
    /// <summary>These lead to another scene or another castle.</summary>
    private static readonly string[] s_avoided = ["btnField", "btnDomi", "castles/btnNew"];

    private static readonly string[] s_exits = ["btnClose", "_goClose", "btnBack", "_btnNo", "_btnYes", "_btnOK", "_bg", "_srpBackground"];

    /// <summary>Every screen there is.</summary>
    private static readonly string[] s_all =
    [
        .. Directory.GetFiles("content/templates", "*.ui", SearchOption.AllDirectories).Select(static file => Path.GetFileNameWithoutExtension(file))
            .Where(static name => name.StartsWith("Panel_", StringComparison.Ordinal) || name.Contains("PopUp", StringComparison.Ordinal))
                .Order(StringComparer.Ordinal),
    ];

    /// <summary>Something to touch, and what was there to touch after it that had not been before.</summary>
    private sealed class Way
    {
        public int Touches;
        public List<string> Leads = [];
    }

    private readonly Dictionary<string, Way> _ways = [];
    private string _place = "";
    /// <summary>Each tab shows other things of the same kind.</summary>
    private string _tab = "";
    /// <summary>Those that are a part of others.</summary>
    private readonly HashSet<string> _seen = [];

    /// <summary>Screens that no way led to. They are opened directly then.</summary>
    public List<string> NeverSeen { get; } = [];

    private void NoteUnseen()
    {
        if (_round == 3) NeverSeen.AddRange(s_all.Except(_stage.Templates.Made).Except(_seen));
    }

    /// <summary>Goes into whatever opens, and back when nothing new is left in it.</summary>
    private void Wander(string place)
    {
        bool onMap = GameScenes.IsIn(GameScenes.Map);
        _place = place;
        _robot.Patience = TimeSpan.Zero;
        int idle = 0;
        for (int i = 0; i < MostTouches; i++)
        {
            var open = Opened();
            // The ways out come last.
            var known = Touchable().ToList();
            if (known.Where(IsNew).ToList().OrderBy(static one => s_exits.Any(one.Name.EndsWith)).ThenBy(one => _ways[one.Name].Touches).FirstOrDefault()
                is not { Node: not null } next)
            {
                if (open.Count == 0)
                {
                    if (++idle > 2) break;
                    // Something may still be on its way, or hide the rest, such as the ring of a building.
                    if (idle == 2) DominionManager.instance?.ResetBuildingTouch(false);
                    _robot.Step(FramesToAnswer);
                    continue;
                }
                _tab = "";
                _meter.Doing = $"leave {open[^1].Name}";
                if (!PopUpManager.GoBack()) CloseAll();
                _robot.Step(FramesToAnswer);
                // What only an answer would take away.
                foreach (var (_, stays) in Opened().Intersect(open)) if (stays.Alive()) stays.Node.Destroy();
                continue;
            }
            idle = 0;
            if (next.Node.Name.Contains("Tabs", StringComparison.Ordinal)) _tab = next.Node.Name;
            var way = _ways[next.Name];
            way.Touches++;
            _meter.Doing = $"{place}, {next.Name}";
            try { _robot.Tap(next.Node, FramesToAnswer); }
            catch (TimeoutException) { continue; }
            _robot.Step(FramesToAnswer);
            way.Leads = [.. Touchable().Select(static one => one.Name).Except(known.Select(static one => one.Name))];
            foreach (string behind in way.Leads) _ways.TryAdd(behind, new());
            if (!GameScenes.IsIn(onMap ? GameScenes.Map : GameScenes.Castle)) GoTo(onMap);
            _robot.Patience = TimeSpan.Zero;
        }
        _robot.Patience = s_patience;
        CloseAll();
    }

    private void GoTo(bool map)
    {
        _robot.Patience = s_patience;
        _robot.WaitFor("a scene", static () => SceneBase.Instance != null && !GameScenes.IsIn(GameScenes.Title), 10_000);
        _robot.Step(2 * FramesASecond);
        if (GameScenes.IsIn(GameScenes.Map) != map) SceneBase.Instance!.ShowScene(map ? GameScenes.Map : GameScenes.Castle);
        _robot.WaitFor("the way back", () => GameScenes.IsIn(map ? GameScenes.Map : GameScenes.Castle)
            && (!map || GameFieldManager.Instance is { IsLaying: false, mListKingdom.Count: > 0 }));
        _robot.Step(2 * FramesASecond);
    }

    /// <summary>The HUD, every building and every kind of thing on the map.</summary>
    private void WanderAbout()
    {
        _ways.Clear();
        Do("wander", () => Wander("HUD"));
        foreach (int plot in (int[])[.. Enumerable.Range(1, 13), 20, Town.FirstOuterPlot, Town.LastOuterPlot])
            Do("wander", () =>
            {
                if (!GameScenes.IsIn(GameScenes.Castle)) GoTo(map: false);
                Common.CameraMove(_stage.Find(CastleScene.PlotName(plot))!.Position);
                _robot.Step(FramesASecond / 2);
                Wander($"plot {plot}");
            });
        Do("wander", () => GoTo(map: true));
        Do("wander", () => Wander("map"));
        foreach (var (name, isGoal) in s_places)
            for (int i = 0; i < VisitsOfPlace; i++)
                Do("wander", () =>
                {
                    if (!GameScenes.IsIn(GameScenes.Map)) GoTo(map: true);
                    Touch(isGoal);
                    _robot.Step(FramesASecond / 2);
                    Wander(name);
                });
        Do("wander", () => GoTo(map: false));
    }

    private static readonly (string Name, Func<FIELD_OBJECT_INFO, bool> IsGoal)[] s_places =
    [
        ("site", static tile => FieldObjectCode.IsResource(tile.object_code)),
        ("monster", static tile => FieldObjectCode.IsMonster(tile.object_code)),
        ("neighbour", static tile => tile.object_code == FieldObjectCode.Castle && !IsHome(tile)),
        ("own castle", static tile => tile.object_code == FieldObjectCode.Castle && IsHome(tile)),
    ];

    private static bool IsHome(FIELD_OBJECT_INFO tile) => (tile.location!.tile_x, tile.location.tile_y) == (Me.mMylocation!.tile_x, Me.mMylocation.tile_y);

    /// <summary>Screens that are open now.</summary>
    private List<(string Name, Panel_Base Panel)> Opened() =>
        [.. _stage.FindAll<Panel_Base>().Select(static panel => (NameOf(panel.Node), panel)).Where(static one => s_all.Contains(one.Item1))];

    private static string NameOf(Node node) => node.Name.Replace("(Clone)", "");

    private IEnumerable<(string Name, Node Node)> Touchable()
    {
        foreach (var node in _stage.FindAll<UIButton>().Select(static b => b.Node).Concat(_stage.FindAll<TouchSprite>().Select(static t => t.Node)).ToList())
            if (!node.Leaving && _robot.CanTap(node)) yield return (PathOf(node), node);
    }

    /// <summary>Rows of a list that look alike are one.</summary>
    private string PathOf(Node node)
    {
        string path = NameOf(node);
        if (path is "object" or "_btnUse") path += _tab;
        int names = 1;
        for (var above = node.Parent; above != null; above = above.Parent)
        {
            string name = NameOf(above);
            // Each building has a ring of its own.
            if (name == nameof(Panel_KingdomMenu)) name = "ring";
            if (s_all.Contains(name))
            {
                _seen.Add(name);
                // What can be done with a tile depends on what stands there.
                return $"{(name == nameof(Panel_popUpEmptyTile) ? _place : name)}/{path}";
            }
            if (names++ < 3 || name.StartsWith("bd_", StringComparison.Ordinal)) path = $"{name}/{path}";
        }
        return path;
    }

    private bool IsNew((string Name, Node Node) button)
    {
        if (s_avoided.Any(button.Name.Contains)) return false;
        _ways.TryAdd(button.Name, new());
        var way = _ways[button.Name];
        // Behind it something was left when it closed by itself.
        return way.Touches == 0 || way.Touches < MostOfOne && way.Leads.Any(behind => _ways[behind].Touches == 0 && !s_avoided.Any(behind.Contains));
    }
}
