namespace Tavrin;

/// <summary>Shared helpers and enumerations of the client, a chapter per concern.</summary>
public sealed partial class Common : Component
{
    public enum AUTH_TYPE { DEVICE, FACEBOOK, GOOGLE, GAMECENTER }
}
