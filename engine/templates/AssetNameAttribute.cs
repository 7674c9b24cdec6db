namespace Engine;

/// <summary>The text names an asset, so the template tests can look whether it exists.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class AssetNameAttribute(AssetKind kind) : Attribute
{
    /// <summary>An Image is any picture of an atlas.</summary>
    public AssetKind Kind { get; } = kind;
}
