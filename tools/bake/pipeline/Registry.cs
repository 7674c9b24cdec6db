/*
 * Names who takes part in a bake: a full run hands both lists to the baker, while scenes and
 * contact sheets pass the artists with no contents, and the picture command asks the artists for
 * their drawings directly.
 */
namespace Bake;

/// <summary>Everybody who makes something for the bundles.</summary>
public static class Registry
{
    public static readonly IArtist[] Artists =
    [
        new InterfaceArtist(), new InterfaceIcons(), new Stationery(), new SignIcons(), new MapMarks(), new TroopArtist(), new EmblemArtist(),
        new TableIcons(), new OfferPictures(), new PortraitArtist(), new MonsterArtist(), new EffectArtist(),
        new LightArtist(), new QuestArtist(), new LandArtist(),
        new TownArtist(), new Life(), new WorldArtist(), new ContinentPicture(), new MapOrnaments(), new Clearings(),
        new StatueSquare(), new Battlefields(), new MusterGrounds(), new Etching(), new RoadTales(), new GuildTales(), new GuildGreen(),
        new ContestTales(), new QuietTales(), new ReportScenes(), new CompanyTales(), new TownRooms(), new CastleRooms(),
        new DayTales(), new ContestGround(), new ForgeTales(), new MarketTales(), new DoorstepTales(),
    ];

    /// <summary>
    /// The monster and effect artists stand in both lists as separate instances, so instance fields
    /// filled through one are not seen through the other.
    /// </summary>
    public static readonly IContent[] Contents =
    [
        new Templates(), new Texts(), new Sounds(), new Continent(),
        new Tables.DesignData(),
        new MonsterArtist(), new EffectArtist(),
    ];
}
