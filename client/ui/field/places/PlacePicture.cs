namespace Tavrin;

/// <summary>A picture of a place of which only the name is known.</summary>
public sealed class PlacePicture : Component
{
    [FromTemplate] UISprite _sprLand = null!;
    [FromTemplate] UITexture _texPlace = null!;

    public void Show(string name)
    {
        int code = UIMarchTarget.CodeOf(name);
        (_texPlace.MainTexture, _sprLand.SpriteName) = (Common.GetFieldTexture(code, LookOf(name)), UIMarchTarget.LandOf(code));
    }

    /// <summary>Nobody knows how far a lord has come since, but his castle should look different from his neighbour's.</summary>
    static int LookOf(string name) => 1 + name.Sum(static c => c) % BuildingCode.MaxLevel;
}
