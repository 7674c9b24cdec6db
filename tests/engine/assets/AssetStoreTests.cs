/*
 * Checks when the AssetStore turns the pages of an atlas into textures, how much it sends per
 * frame and when it takes the pixels back. The constructor adds a bundle of three blank pages with
 * one picture on each, so that a picture's number is also its page. A RecordingCanvas counts
 * textures and pixels, and the TestStage provides the frames. Pages get ready outside the steps,
 * so the tests step until a condition holds and give up after twenty seconds.
 */
using SkiaSharp;

namespace Tests.Assets;

public class AssetStoreTests
{
    private const int Pages = 3, Width = 1024, Height = 1301;

    private readonly RecordingCanvas _canvas = new();
    private readonly TestStage _test;

    public AssetStoreTests()
    {
        _test = new(_canvas);
        // Each picture fills its page, so asking for one brings in exactly Width * Height =
        // 1,332,224 pixels.
        var pictures = Enumerable.Range(0, Pages)
            .Select(i => new AtlasPicture($"icon {i}", i, new(0, 0, Width, Height), new(Width, Height), default, default, default, 1, false));
        using var page = new SKBitmap(Width, Height);
        byte[] png = page.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        _test.Stage.Assets.Add("icons", Bundle.Open(Bundle.Write(
        [
            (AssetKind.Atlas, "icons", new AtlasFile("icons", Pages, [.. pictures], []).Write()),
            .. Enumerable.Range(0, Pages).Select(i => (AssetKind.Image, $"icons#{i}", png)),
        ])));
    }

    [Fact]
    public void Prepared_pages_come_in_portions_and_are_there_at_once_when_asked_for()
    {
        var assets = _test.Stage.Assets;
        assets.Prepare("icons");
        Assert.Equal(0, _canvas.Textures);
        var asked = assets.Picture("icon 1")!;
        // Asking does not wait for the portions: the page of this picture is there whole, and the
        // other two are still missing.
        Assert.Equal((1, Width, Height), (_canvas.Textures, asked.Texture.Width, asked.Texture.Height));
        Assert.Equal(Width * Height, _canvas.Sent);

        long before = _canvas.Sent;
        // Checks the limit in every step, not just at the end. The final sum is exactly three
        // pages, which proves that the page asked for above was not sent a second time.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            _test.Step();
            // Two rows are sent at least.
            Assert.InRange(_canvas.Sent - before, 0, AssetStore.Portion + 2 * Width);
            before = _canvas.Sent;
            return before == Pages * Width * Height && !assets.IsPreparing;
        }, TimeSpan.FromSeconds(20)));
        Assert.Equal(Pages, _canvas.Textures);
        // Preparing again or adding the same bundle again must neither send pixels nor replace
        // textures that are already in use.
        assets.Prepare("icons");
        _test.Step(2 * Pages);
        assets.Add("icons", assets.Bundle("icons")!);
        Assert.Same(asked.Texture, assets.Picture("icon 1")!.Texture);
        Assert.Equal((Pages, before), (_canvas.Textures, _canvas.Sent));
    }

    [Fact]
    public void One_large_picture_is_made_ready_elsewhere_and_a_missing_one_is_not_waited_for()
    {
        var assets = _test.Stage.Assets;
        // Missing counts as ready; otherwise a caller that waits for a misspelt picture would wait
        // for ever.
        Assert.True(assets.IsReady("no such icon", "icons"));
        // Nothing is prepared in this test: asking IsReady is what sets the page going. Only this
        // one is made, not its two neighbours.
        Assert.False(assets.IsReady("icon 1", "icons"));
        Assert.Equal(0, _canvas.Textures);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            _test.Step();
            return assets.IsReady("icon 1", "icons");
        }, TimeSpan.FromSeconds(20)));
        Assert.Equal(1, _canvas.Textures);
        assets.Picture("icon 1");
        Assert.Equal(Width * Height, _canvas.Sent);
    }

    [Fact]
    public void Pages_that_nobody_sees_give_their_pixels_back_until_they_are_seen_again()
    {
        // One page more than fits into Kept. The division rounds down, so count - 1 pages still
        // fit and giving back a single page is enough.
        const int side = 2048, count = (int)(AssetStore.Kept / side / side) + 1;
        var assets = _test.Stage.Assets;
        using var page = new SKBitmap(side, side);
        byte[] png = page.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        var pictures = Enumerable.Range(0, count)
            .Select(i => new AtlasPicture($"view {i}", i, new(0, 0, side, side), new(side, side), default, default, default, 1, false));
        assets.Add("views", Bundle.Open(Bundle.Write(
        [
            (AssetKind.Atlas, "views", new AtlasFile("views", count, [.. pictures], []).Write()),
            .. Enumerable.Range(0, count).Select(i => (AssetKind.Image, $"views#{i}", png)),
        ])));
        var views = Enumerable.Range(0, count).Select(i => assets.Picture($"view {i}", "views")!.Texture).ToArray();
        assets.GivesBack = true;
        _test.Step(2);
        Assert.Empty(_canvas.Shrunk);

        // Makes all the pages long unseen, then marks the first as seen in the current frame. The
        // second is therefore the first that may go.
        _canvas.Pass(10_000);
        _canvas.Show(views[0]);
        _test.Step(3);
        Assert.Equal([views[1]], _canvas.Shrunk);
        Assert.False(assets.IsReady("view 1", "views"));
        // The texture object stays the same when its pixels go and come back, so whoever holds it
        // need not ask for it again.
        Assert.Same(views[1], assets.Picture("view 1", "views")!.Texture);

        _canvas.Show(views[1]);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            _test.Step();
            return assets.IsReady("view 1", "views");
        }, TimeSpan.FromSeconds(20)));
        _test.Step();
        // With view 1 back there is one page too many again, and view 2 is the next that nobody
        // sees.
        Assert.Equal([views[1], views[2]], _canvas.Shrunk);
        Assert.Equal(count, _canvas.Textures);
    }
}
