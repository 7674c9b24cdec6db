/*
 * Checks sprite clips and skeletal figures by stepping a stage for known times and looking at
 * frames, events and drawn quads. AddBundle supplies one atlas with two clips of four frames and a
 * figure script with a one-second idle and a half-second die. Animator and Figure make the nodes
 * under test. Sprite clips run at ten frames a second, so a step of 0.1 moves one frame on, and
 * most expected numbers follow from that.
 */
using System.Text;

namespace Tests.World;

[Collection(Garbage.Quiet)]
public class AnimationTests : WorldTest
{
    private void AddBundle() => AddBundle(Stage);

    /// <summary>
    /// Takes the stage as an argument because the allocation test builds one of its own.
    /// </summary>
    private static void AddBundle(Stage stage)
    {
        var pictures = new[] { "w0", "w1", "w2", "w3", "rest" }.Select((name, i) =>
            new AtlasPicture(name, 0, new(i * 10, 0, 10, 10), new(10, 10), default, new(5, 5), default, 100, false)).ToArray();
        // Marks one frame of the clip, and gives attach points to frame 2 only; the other frames
        // have none.
        AtlasClip Clip(string name, bool loops, int mark) => new(name, 10, loops, ["w0", "w1", "w2", "w3"], [mark], [[], [], [new(20, 30), new(1, 1)], []]);
        var atlas = new AtlasFile("troops", 1, pictures, [Clip("ArcherAttackFF", false, 2), Clip("ArcherWalkFF", true, 0)]);
        // Places are in pixels from the parent bone. Part w1 starts at 50 + 50 across and 100 up,
        // which is (1, 1) at 100 pixels a unit.
        const string figure = """
            bone root y=100          # pixels
            bone "left arm" parent=root x=50
            part w0 bone=root
            part w1 bone="left arm" x=50
            clip idle 1
              "left arm" angle linear 0:0 0.5:90 1:0
            clip die 0.5
              root alpha linear 0:1 0.5:0
            """;
        // The script "bad" moves a bone b that it does not define, and a figure with it must draw
        // nothing.
        stage.Assets.Add("field", Bundle.Open(Bundle.Write([
            (AssetKind.Atlas, "troops", atlas.Write()), (AssetKind.Text, "wolf", Encoding.UTF8.GetBytes(figure)),
            (AssetKind.Text, "bad", "bone a\nclip x 1\n b y 0:1"u8.ToArray())])));
    }

    private SpriteAnimator Animator(string defaultClip = "")
    {
        var n = Stage.NewNode("figure");
        n.Add<WorldSprite>().PictureName = "rest";
        var a = n.Add<SpriteAnimator>();
        a.DefaultClip = defaultClip;
        return a;
    }

    [Fact]
    public void A_missing_picture_shows_once_its_bundle_is_open()
    {
        var a = Animator();
        var sprite = a.Node.Get<WorldSprite>()!;
        Assert.Null(sprite.Picture);
        Assert.False(a.HasClip("ArcherWalkFF"));
        // Playing a clip that cannot be found yet has no effect: once the bundle is open the
        // sprite shows "rest", not "w0".
        a.Play("ArcherWalkFF");
        AddBundle();
        Assert.Equal("rest", sprite.Picture!.Name);
        Assert.True(a.HasClip("ArcherWalkFF"));
    }

    [Fact]
    public void The_default_clip_plays_at_the_start_and_marks_reach_the_handler_every_round()
    {
        AddBundle();
        var a = Animator("ArcherWalkFF");
        var sprite = a.Node.Get<WorldSprite>()!;
        Assert.Equal("w0", sprite.PictureName);
        // The first picture of the default clip is set when the animator is added, but playing
        // begins with a later step.
        Assert.False(a.Playing);
        var marks = new List<(string, int)>();
        a.OnMark = (_, clip, frame) => marks.Add((clip.Name, frame));
        Test.Step(3, 0.1f);
        Assert.Equal(("ArcherWalkFF", 3, "w3"), (a.ClipName, a.Frame, sprite.PictureName));
        Test.Step(6, 0.1f);
        // Nine steps run through frames 0 to 9 of a loop of four, so the marked frame 0 comes up
        // at 0, 4 and 8.
        Assert.Equal(3, marks.Count);

        a.Rate *= 2;
        Test.Step(2, 0.1f);
        // At double rate two steps move four frames, a full round from frame 1 back to 1.
        Assert.Equal(1, a.Frame);
        // The rate belongs to the animator; the clip it shares with others keeps its 10, and the
        // next Play takes the clip's rate again.
        Assert.Equal(10, Stage.Assets.Clip("ArcherWalkFF")!.Rate);
        a.Play("ArcherAttackFF");
        Assert.Equal(10, a.Rate);
    }

    [Fact]
    public void A_clip_that_ends_stays_on_its_last_frame_and_can_be_played_again()
    {
        AddBundle();
        var a = Animator();
        Test.Step();
        int marks = 0, ends = 0;
        a.OnMark = (_, _, _) => marks++;
        a.Completed += (_, _) => ends++;
        a.Play("ArcherAttackFF");
        a.Paused = true;
        Test.Step(5, 0.1f);
        Assert.Equal(0, a.Frame);
        a.Paused = false;
        Test.Step(2, 0.1f);
        // The point (20, 30) of frame 2 comes back in world units, divided by 100.
        Assert.Equal(new Vector3(0.2f, 0.3f, 0), a.AttachPoint());
        a.Play("ArcherAttackFF");
        // Playing the clip that is already running does not start it anew.
        Assert.Equal(2, a.Frame);
        Test.Step(1, 1f);
        // One long step goes past the end, stops on the last frame, and reports the end once. The
        // mark of frame 2 was already reported and does not come again.
        Assert.Equal((3, false, 1, 1), (a.Frame, a.Playing, marks, ends));
        Assert.Null(a.AttachPoint());
        a.Play("no such clip");
        // An unknown name leaves the current clip in place.
        Assert.Equal("ArcherAttackFF", a.ClipName);
        a.Play("ArcherAttackFF");
        Assert.Equal((0, true), (a.Frame, a.Playing));
        a.Frame = 2;
        Test.Step(1, 0.1f);
        Assert.Equal(3, a.Frame);
        a.StopAndReset();
        Test.Step(5, 0.1f);
        Assert.Equal(0, a.Frame);
    }

    [Fact]
    public void A_handler_may_choose_another_clip_or_end_the_figure()
    {
        AddBundle();
        var a = Animator("ArcherWalkFF");
        // Changes the clip from inside its own mark. The new clip has a mark too, and since
        // playing a running clip does not restart it, it still comes to its end.
        a.OnMark = (x, _, _) => x.Play("ArcherAttackFF");
        // Destroys the figure while its animator is reporting, which the rest of the step has to
        // survive.
        a.Completed += (x, _) => x.Node.DestroyNow();
        Test.Step(10, 0.3f);
        Assert.False(a.Alive());
    }

    [Fact]
    public void Playing_and_drawing_a_running_world_allocates_nothing()
    {
        var test = new TestStage();
        var stage = test.Stage;
        AddBundle(stage);
        stage.NewNode("Camera").Add<Camera>().Node.LocalPosition = new(0, 0, -10);
        for (int i = 0; i < 20; i++)
        {
            var n = stage.NewNode("busy");
            n.Add<WorldSprite>();
            n.Add<SpriteAnimator>().DefaultClip = "ArcherWalkFF";
            var f = n.AddChild("figure").Add<SkeletalFigure>();
            (f.FigureName, f.Clip) = ("wolf", "idle");
            n.AddChild("fx").Add<ParticleSystem>().PictureName = "w0";
            n.AddChild("label").Add<WorldText>().Text = "Lv.1";
            n.AddChild("line").Add<LineStrip>().SetPoints(default, Vector3.One);
        }
        void Run(int frames)
        {
            for (; frames > 0; frames--)
            {
                stage.Step(TestStage.Tick);
                stage.Draw();
            }
        }
        // Buffers and caches may grow in these frames; only the 50 after them must allocate
        // nothing.
        Run(150);
        Assert.Equal(0, Garbage.Of(() => Run(50)));
    }

    private SkeletalFigure Figure(string name = "wolf")
    {
        var f = Stage.NewNode("figure").Add<SkeletalFigure>();
        f.FigureName = name;
        return f;
    }

    [Fact]
    public void A_figure_moves_its_parts_with_their_bones()
    {
        AddBundle();
        var f = Figure();
        f.Clip = "idle";
        // Its arm hangs at (1, 1); half-way through it points up, and its part stands half a unit further along it.
        Assert.Equal(2, Drawn().Count);
        Near(new Vector2(1, 1), Drawn()[1]);
        Test.Step(1, 0.5f);
        // Half-way the arm is turned by 90 degrees: it hangs at (0.5, 1), and its part stands 0.5
        // above that instead of beside it.
        Near(new Vector2(0.5f, 1.5f), Drawn()[1]);
        Assert.True(f.HasClip("die") && !f.HasClip("hit"));
        f.Node.Destroy();
        Assert.Empty(Drawn(Figure("bad")));
        Assert.Empty(Drawn(Figure("missing")));

        // The argument is not used; it lets a call create a figure just before drawing.
        List<Vector2> Drawn(SkeletalFigure? _ = null)
        {
            Draw();
            // The mean of corners A and D is the quad's middle, which is then counted from the
            // screen's middle with y up, in units of 100 pixels.
            return [.. Canvas.Quads.Select(q => new Vector2((q.A.X + q.D.X) / 2 - 960, 540 - (q.A.Y + q.D.Y) / 2) / 100)];
        }
    }

    [Fact]
    public void A_looping_figure_completes_every_round_another_only_once()
    {
        AddBundle();
        var f = Figure();
        int rounds = 0;
        void Count(SkeletalFigure _) => rounds++;
        f.Completed += Count;
        f.Clip = "idle";
        Test.Step(30, 0.1f);
        // Three seconds of a one-second clip make three rounds.
        Assert.Equal(3, rounds);
        f.TimeScale = 0.5f;
        Test.Step(20, 0.1f);
        // Two seconds at half speed make only one more.
        Assert.Equal(4, rounds);
        f.TimeScale = 1;
        f.Loop = false;
        f.Clip = "die";
        Test.Step(10, 0.1f);
        // One second is twice the length of "die", but without looping it completes once.
        Assert.Equal(5, rounds);
        // The root's alpha has reached 0 and hides the arm's part as well, so nothing is drawn.
        Assert.Equal("", Draw());
        f.Completed -= Count;
        f.Play("die");
        Test.Step(10, 0.1f);
        // The clip has run again, but the handler was taken off before and hears nothing.
        Assert.Equal(5, rounds);
    }
}
