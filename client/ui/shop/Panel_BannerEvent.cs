namespace Tavrin;

/// <summary>A picture from the web, announced at sign-in. One part of it leads to a page.</summary>
public sealed class Panel_BannerEvent : Panel_Base
{
    [FromTemplate] UITexture _texBanner = null!;
    [FromTemplate] UITouchArea _colClick = null!;

    public string bannerURL = "", linkURL = "";
    public Vector3 vClickPos, vClickSize = new(UIRoot.Width, UIRoot.Height, 0);
    public Action? eventClose;

    Download? loading;

    protected override void OnStart()
    {
        base.OnStart();
        (_colClick.Centre, _colClick.Size) = (new(vClickPos.X, vClickPos.Y), new(vClickSize.X, vClickSize.Y));
        loading = Stage.Services.Http.Get(bannerURL, d =>
        {
            if (!Destroyed && d.Error == null) _texBanner.MainTexture = Stage.Assets.MakePicture(bannerURL, d.Bytes);
        });
    }

    protected override void OnDestroy()
    {
        loading?.Cancel();
        _texBanner.MainTexture?.Texture.Dispose();
        base.OnDestroy();
    }

    void OnClick()
    {
        if (linkURL.Length > 0) Machine.OpenLink(linkURL);
    }

    void OnClickClose()
    {
        Node.DestroyNow();
        eventClose?.Invoke();
    }
}
