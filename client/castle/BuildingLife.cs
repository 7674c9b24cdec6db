namespace Tavrin;

/// <summary>
/// Smoke over chimneys and flags in the wind. A picture's clip "… life" says where: chimneys in its first frame, then the
/// flags of each colour, always a place and the point below it at which the cloth ends.
/// </summary>
public sealed class BuildingLife
{
    static readonly string[] frames = ["", "flag red", "flag blue", "flag green", "flag purple"];

    readonly Node shown;

    BuildingLife(Node shown) => this.shown = shown;

    public void Clear() => shown.OrNone()?.Destroy();

    /// <param name="toLocal">From the picture's pixels to the parent's units.</param>
    public static BuildingLife? Show(Node parent, string clip, string layer, int order, Func<Vector2, Vector2> toLocal)
    {
        if (parent.Stage.Assets.Clip(clip) is not { } places) return null;
        var shown = parent.AddChild("life");
        for (int kind = 0; kind < places.Points.Length && kind < frames.Length; kind++)
            for (int i = 0; i + 1 < places.Points[kind].Length; i += 2)
            {
                Vector2 at = toLocal(places.Points[kind][i]), foot = toLocal(places.Points[kind][i + 1]);
                var thing = kind == 0 ? parent.Stage.Templates.Create("ChimneySmoke", shown) : Fly(shown, frames[kind], at.Y - foot.Y);
                if (thing == null) continue;
                thing.LocalPosition = new(at, 0);
                foreach (var r in thing.GetAllInChildren<Renderer>(true)) (r.SortingLayer, r.SortingOrder) = (layer, order);
            }
        return new(shown);
    }

    static Node Fly(Node parent, string clip, float height)
    {
        var n = parent.AddChild(clip);
        n.Add<WorldSprite>().Scale = new(height);
        var cloth = n.Add<SpriteAnimator>();
        cloth.Play(clip);
        // No two flags wave alike.
        cloth.Frame = n.Stage.Random.Next(8);
        cloth.Rate *= n.Stage.Random.Between(0.85f, 1.15f);
        return n;
    }
}
