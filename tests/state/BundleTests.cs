/*
 * Runs the bundle loader against a local TestServer and checks what a start downloads and whether
 * it recovers from a failed one. A test fills the server's folder with OfferAll, may spoil a
 * bundle or the list, and calls Start, which plays one launch of the game. The temporary folder
 * outlives a Start, so a second launch in the same test finds what the first one stored. _version
 * links the two sides: OfferAll writes it into the list and into other.bndl, and Start compares it
 * with what was loaded.
 */
using Bake;
using Bake.Tables;
using Tavrin;
using Tests.Journeys;
using Tests.ServerSide;

namespace Tests.State;

/// <summary>
/// Start sets up statics such as GameManagerContainer.Instance, so these tests must not run beside
/// others that use them.
/// </summary>
[Collection(Journey.OneAtATime)]
public sealed class BundleTests : IDisposable
{
    /// <summary>
    /// Static because xunit builds a new instance for each test case, while the baked tables can
    /// serve them all.
    /// </summary>
    private static readonly (AssetKind, string Name, byte[])[] s_tables =
        [.. new DesignData().Assets(new Repository().Root).Select(a => (a.Kind, a.Name, a.Make()))];

    private readonly string _folder = Directory.CreateTempSubdirectory("bundles").FullName;
    private readonly TestServer _server;
    private int _version;

    public BundleTests()
    {
        // Offer writes with File.WriteAllBytes, which does not create a missing folder.
        Directory.CreateDirectory(Path.Combine(_folder, "server/Android.bundle"));
        _server = new(Path.Combine(_folder, "server"));
    }

    public void Dispose()
    {
        _server.Dispose();
        Directory.Delete(_folder, true);
    }

    private void Offer(string name, byte[] bundle) => File.WriteAllBytes(Path.Combine(_folder, "server/Android.bundle", name), bundle);

    private void OfferAll(string? withoutTable = null, string alsoNamed = "")
    {
        // A new number changes both fingerprints in the list, even where the bytes of
        // textdata.bndl stay the same. Version 2 is listed as a 2 followed by 31 zeros.
        _version++;
        Offer("textdata.bndl", Bundle.Write(s_tables.Where(t => t.Name != withoutTable)));
        Offer("other.bndl", Bundle.Write([(AssetKind.Text, "version", [(byte)_version])]));
        // The server writes its port over the last digits.
        string print = $"{_version}".PadRight(32, '0'), list = $"textdata.bndl^{print}\nother.bndl^{print}{alsoNamed}";
        Offer("Android.bundle", Bundle.Write([(AssetKind.Text, "AssetBundleManifest", System.Text.Encoding.UTF8.GetBytes(list))]));
    }

    /// <summary>Starts the game once: how many bundles it wanted to load, and whether it got as far as its tables.</summary>
    private (int Wanted, bool Complete) Start()
    {
        var screen = new TestStage();
        screen.Stage.Scenes.Define("loading", static stage =>
        {
            stage.NewNode("EventManager").Add<EventManager>();
            stage.NewNode("ScriptManager").Add<ScriptManager>();
            stage.NewNode("DataManager").Add<DataManager>();
        });
        Tavrin.Game.Start(screen.Stage, new(Path.Combine(_folder, "client/settings.json")), $"http://localhost:{_server.Server.AssetPort}/", "loading");
        screen.Step();
        var assets = GameManagerContainer.Instance.ResourceManager;
        assets.ReadAhead();
        screen.Step();
        int wanted = 0;
        bool broken = false;
        // The callback may come more than once, so counts are added up and one failure is enough.
        // Setting isConfirmDownload gives the consent a player would give.
        assets.StartLoadBundles(screen.Stage.NewNode("bar").Add<UIProgressBar>(), (failed, count) =>
        {
            broken |= failed;
            wanted += count;
            assets.isConfirmDownload = true;
        });
        // Stops at success, at a failure or after 20,000 rounds. The pause leaves the server time
        // to answer; running out of rounds fails the next assertion, as the loader is then neither
        // initialized nor broken.
        for (int i = 0; i < 20_000 && !assets.Initialized && !broken; i++)
        {
            screen.Step();
            Thread.Sleep(1);
        }
        Assert.Equal(assets.Initialized, !broken);
        Assert.Equal(assets.Initialized, assets.IsAllBundleLoadedComplete());
        if (assets.Initialized) Assert.Equal(_version, assets.LoadTextAsset("version", "other.bndl")![0]);
        screen.Stage.Quit();
        return (wanted, assets.Initialized);
    }

    [Fact]
    public void Only_what_changed_is_loaded()
    {
        OfferAll();
        Assert.Equal((2, true), Start());
        Assert.Equal((0, true), Start());
        OfferAll();
        File.Delete(Path.Combine(_folder, "server/Android.bundle/other.bndl"));
        Assert.Equal((2, false), Start());
        OfferAll();
        Assert.Equal((2, true), Start());
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("damaged")]
    [InlineData("without a table")]
    [InlineData("no list")]
    public void Whatever_was_broken_the_next_start_heals(string fault)
    {
        OfferAll(withoutTable: fault == "without a table" ? "unit" : null);
        if (fault == "missing") File.Delete(Path.Combine(_folder, "server/Android.bundle/other.bndl"));
        if (fault == "damaged") Offer("other.bndl", new byte[500]);
        if (fault == "no list") Offer("Android.bundle", [1, 2, 3]);
        Assert.False(Start().Complete);
        // OfferAll raises the number again, so the repaired bundles carry the same fingerprints as
        // the broken ones: 1, 0, 1. The client must not take the failed version for one it already
        // has.
        _version--;
        OfferAll();
        Assert.True(Start().Complete);
        Assert.Equal((0, true), Start());
    }

    [Fact]
    public void A_name_that_leads_out_of_the_folder_is_refused()
    {
        // The text begins with a line break because it is appended straight to the last entry. The
        // count of 2 below shows that neither extra name is asked for.
        OfferAll(alsoNamed: "\n../evil^1\nlocal.bundle^2");
        File.WriteAllText(Path.Combine(_folder, "server/evil"), "evil");
        Assert.Equal((2, true), Start());
        // The one match is the server's own copy; a download outside the bundle folder would add a
        // second.
        Assert.Single(Directory.GetFiles(_folder, "evil", SearchOption.AllDirectories));
    }
}
