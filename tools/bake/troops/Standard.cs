/*
 * Draws one picture of a waving banner: a pole with a gold knob and a cloth hung just below its
 * top. The foot of the pole serves both as the anchor of the shot and as the origin of the
 * drawing, so the two must stay equal.
 */
namespace Bake;

/// <summary>The banner that goes before a march, waving on a tall pole.</summary>
public static class Standard
{
    public const int Frames = 8;

    private const int Width = 104, Height = 170;
    private const float Scale = 84, Pole = 1.55f, Size = 0.46f;

    public static Drawing Draw(string bundle, string atlas, string name, Material cloth, int frame)
    {
        Vector2 foot = new(Width * 0.2f, Height - 8);
        return new(bundle, atlas, name, () =>
        {
            var m = new Mesh { Rng = new Rng(5) };
            m.Beam(default, new(0, 0, Pole), 0.04f, Palette.Wood, 0.7f);
            m.Ball(new(0, 0, Pole + 0.03f), new(0.05f, 0.05f, 0.08f), Palette.Gold, 10);
            // The last frame is 7/8, not 1, so the loop doesn't show its first picture twice.
            m.At(0, 0, Pole - 0.04f, () => m.Cloth(Size, cloth, frame / (float)Frames));
            return Renderer.Render(m, new Shot
            {
                View = View.Figure, Scale = Scale, Frame = (Width, Height, foot.X, foot.Y), Ground = false,
                SkyReach = 0.5f, SkyRays = 2, Super = 3, Outline = 0.75f
            }).Image;
        })
        { Origin = _ => new(foot.X, foot.Y) };
    }
}
