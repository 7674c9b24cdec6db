/*
 * Sets up a small scene that shows what the engine can draw in the world. Show makes the camera
 * and the ground, then has one helper for each group place its nodes, and adds the jointed figure
 * last. Sprite and Label are the common ground of these helpers. After that two private components
 * keep things moving: Scroller shifts the texture of the prints each frame, and Repeater creates
 * an effect again whenever the last one has gone.
 */
using System.Text;
using Engine;

namespace Gallery;

/// <summary>What the engine draws in the world: sprites, walkers, prints, effects, a jointed figure, texts.</summary>
public sealed class World : IPage
{
    /// <summary>
    /// Keys are written as time:value. Both sails turn from 0 to 360 in the 4 of the clip, and the
    /// second starts at 90, so they stay crossed. Each track ends on a value that looks like its
    /// first, so the clip can repeat without a jump.
    /// </summary>
    private const string Puppet = """
        bone stand
        bone sail1 parent=stand y=70
        bone sail2 parent=stand y=70 angle=90
        bone flag parent=stand x=60 y=-40 scale=0.6
        part ui_divider bone=sail1
        part ui_divider bone=sail2
        part ui_badge bone=stand y=70
        part Icon_GoldCoin bone=flag
        clip idle 4
          sail1 angle linear 0:0 4:360
          sail2 angle linear 0:0 4:360
          flag y 0:0 1:30 2:0 3:30 4:0
          flag alpha 0:1 2:0.3 4:1
        """;

    public string Name => "world";

    public void Show(Stage stage)
    {
        var camera = stage.NewNode("Camera");
        camera.Tag = "MainCamera";
        camera.LocalPosition = new(0, 0, -20);
        camera.Add<Camera>();
        var controller = camera.Add<CameraController>();
        controller.ZoomRange = new(2, 8);
        // The same 30 by 18 area as the ground sprite, which is centred on 0,0. Change both
        // together, or the camera may show what lies beyond the ground.
        controller.Boundaries = new(-15, -9, 30, 18);
        controller.BoundariesOn = true;

        // The figure below is named after the "puppet" text in this bundle, so the bundle is added
        // before the figure asks for it.
        stage.Assets.Add("figures", Bundle.Open(Bundle.Write([(AssetKind.Text, "puppet", Encoding.UTF8.GetBytes(Puppet))])));
        var ground = Sprite(stage, "ui_white", 0, 0);
        (ground.Area, ground.Colour, ground.SortingLayer) = (new(30, 18), new(0.5f, 0.62f, 0.26f), "LevelBackGround");
        Buildings(stage);
        Walkers(stage);
        Prints(stage, new(-8.5f, -1.2f, 0), new(1.5f, -2.2f, 0), new(0.4f, 1, 0.5f));
        Prints(stage, new(8.5f, -1.2f, 0), new(2.4f, -2.2f, 0), new(1, 0.4f, 0.3f));
        Effects(stage);
        var figure = stage.NewNode("puppet").Add<SkeletalFigure>();
        figure.Node.LocalPosition = new(7.5f, 2.6f, 0);
        (figure.FigureName, figure.Clip) = ("puppet", "idle");
    }

    private static WorldSprite Sprite(Stage stage, string picture, float x, float y)
    {
        var n = stage.NewNode(picture);
        // The depth follows the height: y = 2.2 gives z = 0.022. As the camera stands at z = -20,
        // things higher up lie a little farther away.
        n.LocalPosition = new(x, y, y / 100);
        var s = n.Add<WorldSprite>();
        s.PictureName = picture;
        return s;
    }

    private static void Buildings(Stage stage)
    {
        string[] looks = ["as painted", "grey", "bright", "flipped", "see-through"];
        for (int i = 0; i < looks.Length; i++)
        {
            var s = Sprite(stage, "icon_40100104_3", -7.6f + i * 2.9f, 2.2f);
            s.Scale = new(0.75f);
            // Each index changes one property and leaves the others neutral, so every picture
            // shows a single effect. The order must match the names in looks.
            s.Grey = i == 1 ? 1 : 0;
            s.Bright = i == 2 ? 1.5f : 1;
            s.FlipX = i == 3;
            s.Colour = i == 4 ? Colour.White.Fade(0.5f) : Colour.White;
            Label(s.Node, $"<#f0f0b3><size=90%>Lv.{i + 1}</size></color> <#ffffff>{looks[i]}</color>", -1.3f);
        }
    }

    private static void Label(Node over, string text, float y)
    {
        // A child of what it describes, so y counts from that node and the text moves along with
        // it.
        var n = over.AddChild("label");
        n.LocalPosition = new(0, y, 0);
        var t = n.Add<WorldText>();
        (t.Text, t.Size, t.Effect, t.EffectDistance, t.SortingOrder) = (text, 22, TextEffect.Outline, new(2, 1), 100);
    }

    private static void Walkers(Stage stage)
    {
        string[] directions = ["RR", "BR", "BB", "BL", "LL", "FL", "FF", "FR"];
        string[] jobs = ["Infantry", "Archer", "Mage", "Siege", "Hero"];
        for (int i = 0; i < directions.Length; i++)
            for (int row = 0; row < 2; row++)
            {
                // The remainder wraps five jobs around eight directions, and adding the row gives
                // each column two different jobs. Column 0 gets InfantryWalkRR and ArcherAttackRR,
                // column 5 InfantryWalkFL and ArcherAttackFL.
                string clip = jobs[(i + row) % jobs.Length] + (row == 0 ? "Walk" : "Attack") + directions[i];
                var s = Sprite(stage, "", -7.8f + i * 1.35f, -3.3f - row * 1.3f);
                s.Node.Add<SpriteAnimator>().DefaultClip = clip;
                Label(s.Node, clip, -0.25f);
                // Takes the first child to be the label just added, so Label has to run before
                // this and nothing else may be added to the node earlier.
                s.Node.Children[0].Get<WorldText>()!.Size = 13;
            }
    }

    private static void Prints(Stage stage, Vector3 from, Vector3 to, Vector3 colour)
    {
        var line = stage.NewNode("Foot").Add<LineStrip>();
        line.SetPoints(from, to);
        line.PictureName = "footprint texture";
        (line.Width, line.SortingLayer, line.SortingOrder) = (0.32f, "tkui", 4);
        line.StartColour = line.EndColour = new(colour.X, colour.Y, colour.Z);
        // The cast keeps a whole number of repeats, one for each 0.64 of length. The first line is
        // about 10.05 long, which gives 15; one shorter than 0.64 would get 0.
        line.TextureScale = new((int)(Vector3.Distance(from, to) / 0.64f), 1);
        line.Node.Add<Scroller>();
    }

    /// <summary>Lets the prints walk.</summary>
    private sealed class Scroller : Component
    {
        /// <summary>
        /// Multiplying by the frame's time keeps the pace the same at any frame rate.
        /// </summary>
        protected override void OnFrame() => Node.Get<LineStrip>()!.TextureOffset -= new Vector2(Stage.Clock.Delta * 0.8f, 0);
    }

    private static void Effects(Stage stage)
    {
        string[] names = ["fx_FIRE", "fx_FIELDFIRE", "fx_STATUE", "fx_RESEARCHCRYSTAL", "fx_BUILDINGCOMPLATE", "fx_MONSTERDEATH"];
        for (int i = 0; i < names.Length; i++)
        {
            var spot = stage.NewNode("spot").Add<Repeater>();
            // Three to a row: index 4 lands in the second column of the lower row, at 6.3 and
            // -4.7.
            spot.Node.LocalPosition = new(4.2f + i % 3 * 2.1f, i < 3 ? -3 : -4.7f, 0);
            spot.Effect = names[i];
            Label(spot.Node, names[i], -0.35f);
            spot.Node.Children[0].Get<WorldText>()!.Size = 13;
        }
    }

    /// <summary>Shows an effect, and again when it has removed itself.</summary>
    private sealed class Repeater : Component
    {
        private Node? _shown;
        public string Effect { get; set; } = "";

        /// <summary>
        /// Effect is set only after the component has been added, so the name is read in Show, at
        /// each call, and not here.
        /// </summary>
        protected override void OnStart() => CallRepeatedly(Show, 0.4f, 0.2f);

        private void Show()
        {
            // Nothing is shown at first, so the first call creates the effect. Later calls do
            // nothing while it lives, which keeps copies from piling up.
            if (!_shown.Alive()) _shown = Stage.Templates.Create(Effect, Node);
        }
    }
}
