namespace Tavrin;

/// <summary>One march on the map.</summary>
public sealed class MarchInfomation
{
    public MARCH_INFO marchInfo = new();
}
