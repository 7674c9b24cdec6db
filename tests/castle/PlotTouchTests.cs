/*
 * Bakes the town's real pictures, works out from their pixels which plot is seen at a place, and
 * checks that touches and taps there reach that same plot. The baked art is made on first use and
 * shared by the cases of the test. Within a case the plots take turns: the visible places are
 * gathered first, then the camera moves there, and only then are touches tried, because screen
 * positions depend on the camera.
 */
using Bake;
using SkiaSharp;
using Tavrin;
using Tests.Journeys;
using Tests.Ui;

namespace Tests.Dominion;

/// <summary>Touches in a town with its real pictures, held against their pixels.</summary>
[Collection(Journey.OneAtATime)]
public class PlotTouchTests
{
    private static readonly int[] s_plots =
        [.. Enumerable.Range(1, Town.LastInnerPlot), .. Enumerable.Range(Town.FirstOuterPlot, Town.LastOuterPlot - Town.FirstOuterPlot + 1)];

    private static readonly Lazy<(Bundle Bundle, Dictionary<string, SKBitmap> Pages)[]> s_art = new(() => [Bake("castle"), Bake("town")]);

    /// <summary>
    /// Several names can lead to the same bitmap, since a page holds many pictures; the place
    /// within the page comes from the sprite's own picture.
    /// </summary>
    private static (Bundle, Dictionary<string, SKBitmap>) Bake(string atlas)
    {
        const string town = "dominionbackground.bndl";
        var repo = new Repository();
        var bundle = Bundle.Open(new Baker(repo, new(Path.Combine(repo.Root, "artifacts/bake"))).Run(Registry.Artists, [], $"{town} {atlas}")[town]);
        var list = AtlasFile.Read(bundle.Get(AssetKind.Atlas, atlas)!.Value);
        var pages = Enumerable.Range(0, list.Pages).Select(i => AssetStore.Decode(bundle.Get(AssetKind.Image, $"{atlas}#{i}")!.Value.Span)!).ToArray();
        return (bundle, list.Pictures.ToDictionary(static picture => picture.Name, picture => pages[picture.Page]));
    }

    /// <summary>
    /// Turns the way from the node into pixels and reads the alpha there. Y is subtracted because
    /// the world counts upwards and bitmap rows downwards: at a density of 100, a place 0.15 above
    /// the node lies 15 rows higher. Soft edges do not count as drawn.
    /// </summary>
    private static bool IsDrawn(WorldSprite sprite, Vector3 place)
    {
        if (sprite.Scale == default || sprite.Picture is not { } picture) return false;
        var way = (place - sprite.Node.Position) * picture.Density;
        var pixel = new Vector2(picture.Source.X + way.X, picture.Source.Y - way.Y) + picture.Origin - picture.Offset;
        return picture.Source.Contains(pixel)
            && s_art.Value.First(art => art.Pages.ContainsKey(picture.Name)).Pages[picture.Name].GetPixel((int)pixel.X, (int)pixel.Y).Alpha > 240;
    }

    [Theory]
    [InlineData(1, false), InlineData(1, true), InlineData(10, false), InlineData(10, true), InlineData(20, false), InlineData(20, true)]
    public void A_click_opens_the_building_or_plot_that_is_seen_there(uint level, bool full)
    {
        var built = Town.Start.ToDictionary(static one => one.Plot, static one => one.Building);
        foreach (int plot in full ? s_plots : [])
            built.TryAdd(plot, plot < Town.FirstOuterPlot ? BuildingCode.Barrack + plot % 3 : BuildingCode.Farm + plot % 4);
        using var desk = PlotTests.Castle(
            static stage => Array.ForEach(s_art.Value, art => stage.Assets.Add(art.Pages.Keys.First(), art.Bundle)),
            [.. built.Select(one => (one.Key, one.Value, (int)level, BUILDING_STATE.BUILDING_STATE_FINISHED))]);
        var sprites = s_plots.ToDictionary(static plot => plot, plot => PlotTests.On(desk, plot).mBuildingSprite);
        // The reversal comes before a stable sort, so of two sprites with equal order the later
        // plot is taken as the front one. Plot numbers start at 1, which lets 0 from SeenAt mean
        // that nothing is drawn there.
        int[] frontFirst = [.. s_plots.Reverse().OrderByDescending(plot => sprites[plot].SortingOrder)];
        int SeenAt(Vector3 place) => frontFirst.FirstOrDefault(plot => IsDrawn(sprites[plot], place));
        Vector2 OnScreen(Vector3 place) => desk.Stage.World.MainCamera!.WorldToScreen(place).AsVector2();
        int opened = 0;
        foreach (var (plot, sprite) in sprites) sprite.Node.Get<TouchSprite>()!.Click.Add(() => opened = plot);

        foreach (var (plot, sprite) in sprites)
        {
            // Of an empty plot one sees its ground, where nothing rises before it.
            Vector3[] seen = [.. from x in Enumerable.Range(-25, 51) from y in Enumerable.Range(-15, 56)
                let place = sprite.Node.Position + new Vector3(x, y, 0) * 0.15f
                where built.ContainsKey(plot) ? IsDrawn(sprite, place) && SeenAt(place) == plot : Math.Abs(x) + 2 * Math.Abs(y) <= 7 && SeenAt(place) == 0
                select place];
            // The mean may fall where the plot is hidden, so the tap goes to the nearest seen
            // place whose four neighbours are seen too: on a grid of 0.15, only the place itself
            // and those four lie within 0.16, which makes 5.
            var centre = seen.Aggregate(static (a, b) => a + b) / seen.Length;
            // Where a spire cuts it in two, not on the spire's very edge.
            var middle = seen.Where(place => seen.Count(other => Vector3.Distance(place, other) < 0.16f) == 5)
                .MinBy(place => Vector3.Distance(place, centre));
            Common.CameraMove(middle);
            desk.Step(30);
            int reached = seen.Count(place => desk.Stage.World.Touches.SpriteAt(OnScreen(place))?.Node == sprite.Node);
            Assert.True(reached >= seen.Length * 0.85, $"plot {plot} answers at {reached} of {seen.Length} places");
            desk.Robot.Tap(OnScreen(middle));
            Assert.Equal(plot, opened);
            PopUpManager.CloseAllPopUp();
            DominionManager.instance!.ResetBuildingTouch(false);
            desk.Step(30);
        }
    }
}
