namespace Bake;

/// <summary>Everybody who makes something for the bundles.</summary>
public static class Registry
{
    public static readonly IArtist[] Artists =
    [
    ];

    public static readonly IContent[] Contents =
    [
        new Templates(),
    ];
}
