namespace Tavrin;

// One loader for each kind of asset. What is missing gives none.
public sealed partial class ResourceManager
{
    // The ground comes first: it is the largest.
    static readonly string[] town =
    [
        Town, "texture.bndl", "resourceic.bndl", "heroesic.bndl", "buildingic.bndl", "research.bndl", "troopicon.bndl", "itemic.bndl", "questic.bndl",
        "boostic.bndl", "package.bndl", "nationalflag.bndl", "bigheroesic.bndl",
    ];

    internal const string Town = "dominionbackground.bndl";

    string EventBanners => Stage.Localisation.Language == "ko" ? "event_ko.bndl" : "event_en.bndl";

    bool IsOpen(string bundle)
    {
        if (!loadComplete) Log.Error("AssetBundle is not loaded");
        return Stage.Assets.Bundle(bundle) != null;
    }

    Picture? Load(string bundle, string? assetname) => IsOpen(bundle) ? Stage.Assets.Picture(assetname, bundle) : null;

    string? Text(string bundle, string assetname) => IsOpen(bundle) ? Stage.Assets.Bundle(bundle)!.GetText(assetname) : null;

    public string? LoadTextAsset(string? assetname, string assetbundle_name)
    {
        if (!string.IsNullOrEmpty(assetname)) return Text(assetbundle_name, assetname);
        Log.Error("AssetBundle name is null");
        return null;
    }

    public string? LoadLocalizationCsv(string? assetname, string assetbundle_name) => LoadTextAsset(assetname, assetbundle_name);

    public ReadOnlyMemory<byte>? LoadMapDataAsset() => IsOpen("mapdata.bndl") ? Stage.Assets.Data(AssetKind.Text, "base_map", "mapdata.bndl") : null;

    public Picture? LoadFieldTexture(string? assetname) => Load(FieldObjects, assetname);
    public Picture? LoadCastleBackgroundTexture(string? assetname) => Load(Town, assetname);
    public Picture? LoadTexture(string? assetname) => Load("rawtextures.bndl", assetname);
    public Picture? LoadTextureHeroes(string? assetname) => Load("heroesic.bndl", assetname);
    public Picture? LoadTextureHeroCutIn(string? assetname) => Load("herocutin.bndl", assetname);
    /// <summary>They are too large to be worked out in a frame; asked for once, they come by themselves.</summary>
    public bool IsHeroCutInReady(string assetname) => Stage.Assets.IsReady(assetname, "herocutin.bndl");
    public Picture? LoadTextureTroops(string? assetname) => Load("troopicon.bndl", assetname);
    public Picture? LoadTextureBigHeroes(string? assetname) => Load("bigheroesic.bndl", assetname);
    public Picture? LoadTextureItem(string? assetname) => Load("itemic.bndl", assetname);
    public Picture? LoadTextureQuest(string? assetname) => Load("questic.bndl", assetname);
    public Picture? LoadTextureBoost(string? assetname) => Load("boostic.bndl", assetname);
    public Picture? LoadTexturePackage(string? assetname) => Load("package.bndl", assetname);
    public Picture? LoadTextureEventBanner(string? assetName) => Load(EventBanners, assetName);
    public Picture? LoadSkillIcon(string? assetname) => Load("research.bndl", assetname);
    public Picture? LoadResourceIcon(string? assetname) => Load("resourceic.bndl", assetname);
    public Picture? LoadBuildingIcon(string? assetname) => Load("buildingic.bndl", assetname);

    public SoundFile? LoadAudioClip(string assetname) => IsOpen("sounds.bndl") ? Stage.Assets.Sound(assetname, "sounds.bndl") : null;

    /// <summary>A fresh material to show an icon with; its look is the caller's own.</summary>
    public Material LoadMaterialItem(string? assetname) => new();
    /// <summary>A fresh material that shows a portrait round.</summary>
    public Material LoadMaterialHeroes(string? assetname) => new() { Round = true };

    /// <summary>Readies the pictures of the town and its screens while the title still plays.</summary>
    public void PrepareTown()
    {
        foreach (string bundle in town.Append(EventBanners)) Stage.Assets.Prepare(bundle);
    }

    // What a sprite's Atlas takes.
    public string LoadResarchAtlas() => "research.bndl";
}
