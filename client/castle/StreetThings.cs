namespace Tavrin;

/// <summary>Trees, lamps and whatever else stands in the streets; each is "picture:x:y", see <see cref="TownPlace"/>.</summary>
public sealed class StreetThings : Component
{
    public List<string> Things { get; } = [];

    protected override void OnWake()
    {
        foreach (string thing in Things)
        {
            var parts = thing.Split(':');
            var n = Node.AddChild(parts[0]);
            n.Position = TownPlace.ToTown(TownPlace.Read(parts[1], parts[2]));
            var sprite = n.Add<WorldSprite>();
            (sprite.PictureName, sprite.SortingOrder) = (parts[0], TownPlace.OrderAt(n.Position.Y));
        }
    }
}
