/*
 * Runs small components on their own, each from a template that carries little else. One theory
 * takes a name from the table, builds its template below a panel on a fresh Desk, steps three
 * frames and hands the made node to the check stored beside the template. A new component needs
 * just a new entry, since the theory's data are the keys of the table.
 */
using Tavrin;
using Tavrin.Waypoints;
using Tests.Journeys;

namespace Tests.Ui;

/// <summary>Components that any template may carry, each run from one.</summary>
[Collection(Journey.OneAtATime)]
public class TemplatePieceTests
{
    /// <summary>
    /// Each template is pasted after two spaces below the holder's panel. Its first line therefore
    /// carries no indent, while the following lines carry their full one, four spaces for a part of
    /// the first object.
    /// </summary>
    private static readonly Dictionary<string, (string Template, Action<Desk, Node> Check)> s_pieces = new()
    {
        ["UIScaleAnimation"] = ("object view\n    + UIScaleAnimation", static (desk, made) =>
        {
            var view = made.Find("view")!;
            Assert.Equal((false, Vector3.Zero), (view.Active, view.LocalScale));
            view.Active = true;
            // The view grows beyond its full size before it settles: between 1.1 and 1.3 after 17
            // frames, exactly 1 after ten more.
            desk.Step(17);
            Assert.InRange(view.LocalScale.X, 1.1f, 1.3f);
            desk.Step(10);
            Assert.Equal(Vector3.One, view.LocalScale);
        }
        ),
        ["RenderQChanger"] = ("object sheet panel\n  object effect\n    + RenderQChanger panel=sheet particleEffect=effect\n    ParticleSystem sparks",
            static (_, made) =>
        {
            var sparks = made.GetInChildren<ParticleSystem>()!;
            // The particles take the queue of the named panel and the UI layer, and the component
            // is gone once this is done.
            Assert.Equal((3200, 3200, Layers.Number("UI")), (made.Find("sheet")!.Get<UIPanel>()!.FixedQueue, sparks.RenderQueue, sparks.Node.Layer));
            Assert.Null(made.GetInChildren<RenderQChanger>());
        }
        ),
        ["fx_ITEMGET"] = ("object sheet panel FixedQueue=3456\n    fx_ITEMGET size=100\n      ParticleSystem sparks", static (desk, made) =>
        {
            // The queue is read after a draw, where the effect takes over the 3456 of the panel
            // above it.
            desk.Stage.Draw();
            Assert.Equal(3456, made.GetInChildren<ParticleSystem>()!.RenderQueue);
        }
        ),
        ["UIRawTextureLoader"] = ("Texture view size=100\n    + UIRawTextureLoader texture_name=poster",
            static (_, made) => Assert.Equal("poster", made.GetInChildren<UITexture>()!.MainTexture?.Name)),
        ["FocusOut"] = ("object tip\n  Button beside size=100\n    + FocusOut _goWatch=tip", static (desk, made) =>
        {
            Assert.NotNull(made.Find("tip"));
            desk.Robot.Tap("beside");
            // Find also returns inactive nodes, as the hidden view of the first entry shows, so
            // null means that the tip is gone and not merely hidden.
            Assert.Null(made.Find("tip"));
        }
        ),
        ["PathRenderer"] = ("LineStrip way\n    + Path IsClosed=true\n    + TownRoute Places=0:0,2:0,2:2,0:2\n    + PathRenderer", static (_, made) =>
        {
            var line = made.GetInChildren<LineStrip>()!;
            // Four places on a closed path give five points, because the first is repeated at the
            // end.
            Assert.Equal((5, 10, line.Points[0]), (line.Points.Count, line.SortingOrder, line.Points[^1]));
        }
        ),
        ["RandomWaypointRenderer"] = (
            "LineStrip spot\n    + RandomWaypoint RadiusX=2 RadiusY=1 Rotation=90\n    + RandomWaypointRenderer\n    + PatrolWaypoint",
            static (_, made) =>
        {
            var line = made.GetInChildren<LineStrip>()!;
            Assert.Equal(26, line.Points.Count);
            // The ellipse is 2 wide and 1 high before its turn by 90 degrees, so the largest x
            // becomes 1 and the largest y 2. Rounding allows for points that miss the very tip.
            Assert.Equal((1, 2), (MathF.Round(line.Points.Max(static p => p.X)), MathF.Round(line.Points.Max(static p => p.Y))));
        }
        ),
    };

    public static TheoryData<string> Pieces => [.. s_pieces.Keys];

    [Theory, MemberData(nameof(Pieces))]
    public void It_does_its_work_by_itself(string piece)
    {
        var (template, check) = s_pieces[piece];
        using var desk = new Desk("desk", ("Holder", $"object panel fill\n  {template}"));
        // Supplies the picture that the texture loader asks for by name. It is registered before
        // the template is created, so that it can be found when the component starts.
        var pictures = new AtlasFile("raw", 1, [new("poster", 0, new(0, 0, 1, 1), Vector2.One, default, default, default, 1, false)], []);
        desk.Stage.Assets.Add("rawtextures.bndl", Bundle.Open(Bundle.Write([(AssetKind.Atlas, "raw", pictures.Write())])));
        var made = desk.Stage.Templates.Create("Holder", desk.Layer)!;
        desk.Step(3);
        check(desk, made);
    }
}
