namespace Tavrin;

/// <summary>
/// Smoke over the chimneys and flags in the wind of the building on its object. The picture's clip "… life" says where: chimneys
/// in its first frame, then the flags of each colour, always a place and the point below it at which the cloth ends.
/// </summary>
public sealed class BuildingLife : Component
{
    static readonly string[] kinds = ["", "flag red", "flag blue", "flag green", "flag purple"];

    WorldSprite building = null!;
    Node? living;
    (string, int) shown;

    protected override void OnStart() => building = Node.Get<WorldSprite>()!;

    protected override void OnLateFrame()
    {
        var now = (building.Scale == default ? "" : building.PictureName, building.SortingOrder);
        if (now == shown) return;
        shown = now;
        living.OrNone()?.Destroy();
        living = null;
        if (Stage.Assets.Clip(now.Item1 + " life") is { } places && building.Picture is { } picture) Show(places.Points, picture.Density);
    }

    void Show(Vector2[][] places, float density)
    {
        living = Node.AddChild("life");
        foreach (var (flag, at, height) in On(places))
        {
            if ((flag.Length == 0 ? Stage.Templates.Create("ChimneySmoke", living) : Fly(living, flag, height / density)) is not { } thing) continue;
            thing.LocalPosition = new(at / density, 0);
            foreach (var r in thing.GetAllInChildren<Renderer>(true)) r.SortingOrder = building.SortingOrder;
        }
    }

    /// <summary>The clip of each flag, none for a chimney, with its place and height in the picture's pixels.</summary>
    public static IEnumerable<(string Flag, Vector2 At, float Height)> On(Vector2[][] places)
    {
        for (int kind = 0; kind < places.Length && kind < kinds.Length; kind++)
            for (int i = 0; i + 1 < places[kind].Length; i += 2)
                yield return (kinds[kind], places[kind][i], places[kind][i].Y - places[kind][i + 1].Y);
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
