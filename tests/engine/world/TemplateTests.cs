/*
 * Writes a template to a temporary folder, reads it in, builds the tree and checks that the text
 * has reached the right properties of the world components. Indentation makes children, a plus
 * sign adds a further component to the node above it, and commas part the numbers of vectors and
 * rectangles.
 */
namespace Tests.World;

public class TemplateTests : WorldTest
{
    [Fact]
    public void A_template_can_hold_things_of_the_world()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(Path.Combine(folder, "Plot.ui"), """
            Plot object
              WorldSprite imgBuilding pictureName="icon 1" at=1,2,0.5 scale=2 sortingLayer=tkui sortingOrder=5 colour=ff000080 area=3,4
                + SpriteAnimator defaultClip=Wave
                + BoxCollider size=2,3,1
                + TouchSprite
              ParticleSystem fx_FIRE rate=30 life=0.5,1 startColour=ffaa00 at=0,1
              SkeletalFigure _figure figureName=wolf clip=idle loop=false
              WorldText label text="Lv.1" size=30 effect=outline
              LineStrip foot width=0.3 textureScale=4,1
              Camera eye orthographicSize=3 shows="Dominion,UI"
                + CameraController boundaries=-1,-2,3,4 zoomRange=2,5
            """);
        Stage.Templates.ReadFrom(folder);
        var plot = Stage.Templates.Create("Plot");
        // The tree is already built, so the folder can go before the checks, and a failing check
        // leaves nothing behind.
        Directory.Delete(folder, true);
        Assert.NotNull(plot);
        var sprite = plot.Find("imgBuilding")!.Get<WorldSprite>()!;
        Assert.Equal(("icon 1", "tkui", 5, new Vector2(3, 4)), (sprite.PictureName, sprite.SortingLayer, sprite.SortingOrder, sprite.Area));
        Near(new Vector3(1, 2, 0.5f), sprite.Node.LocalPosition);
        Assert.Equal("Wave", sprite.Node.Get<SpriteAnimator>()!.DefaultClip);
        Assert.Equal(new Vector2(0.5f, 1), plot.GetInChildren<ParticleSystem>()!.Life);
        Assert.Equal(("idle", false), (plot.GetInChildren<SkeletalFigure>()!.Clip, plot.GetInChildren<SkeletalFigure>()!.Loop));
        // The names went in the other way round. The property gives them back in its own order,
        // not in that of the text.
        Assert.Equal("UI,Dominion", plot.GetInChildren<Camera>()!.Shows);
        Assert.Equal(new Rect(-1, -2, 3, 4), plot.GetInChildren<CameraController>()!.Boundaries);
        // Two frames show that the components also run together without throwing.
        Test.Step(2);
    }
}
