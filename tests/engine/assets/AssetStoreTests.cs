using Engine;
using SkiaSharp;

namespace Tests.Assets;

public class AssetStoreTests
{
    private const int Pages = 3;

    private readonly RecordingCanvas _canvas = new();
    private readonly TestStage _test;

    public AssetStoreTests()
    {
        _test = new(_canvas);
        var pictures = Enumerable.Range(0, Pages).Select(i => new AtlasPicture($"icon {i}", i, new(0, 0, 80, 70), new(80, 70), default, default, default, 1, false));
        using var page = new SKBitmap(80, 70);
        byte[] png = page.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        _test.Stage.Assets.Add("icons", Bundle.Open(Bundle.Write(
        [
            (AssetKind.Atlas, "icons", new AtlasFile("icons", Pages, [.. pictures], []).Write()),
            .. Enumerable.Range(0, Pages).Select(i => (AssetKind.Image, $"icons#{i}", png)),
        ])));
    }

    [Fact]
    public void Prepared_pages_come_one_a_frame_and_are_there_at_once_when_asked_for()
    {
        var assets = _test.Stage.Assets;
        assets.Prepare("icons");
        Assert.Equal(0, _canvas.Textures);
        var asked = assets.Picture("icon 1")!;
        Assert.Equal((1, 80, 70), (_canvas.Textures, asked.Texture.Width, asked.Texture.Height));

        int before = _canvas.Textures;
        Assert.True(SpinWait.SpinUntil(() =>
        {
            _test.Step();
            Assert.InRange(_canvas.Textures, before, before + 1);
            before = _canvas.Textures;
            return !assets.IsPreparing;
        }, TimeSpan.FromSeconds(20)));
        Assert.Equal(Pages, _canvas.Textures);
        assets.Prepare("icons");
        _test.Step(Pages);
        assets.Add("icons", assets.Bundle("icons")!);
        Assert.Same(asked.Texture, assets.Picture("icon 1")!.Texture);
        Assert.Equal(Pages, _canvas.Textures);
    }
}
