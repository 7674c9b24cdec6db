namespace Tavrin;

/// <summary>The whole continent from above. The first touch shows that place on the world map.</summary>
public sealed class Panel_WorldMap : Panel_Base
{
    /// <summary>Units of the picture for each tile.</summary>
    const int Across = 4, Down = 2;
    const float Pause = 0.8f, Beyond = 1400;

    [FromTemplate] Node _goMapImage = null!, lower = null!, _goUser = null!, _target = null!;
    [FromTemplate] UIScrollView _scrollView = null!;

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, false, null);
        _goMapImage.Get<UIButton>()!.Click.Set(OnClick);
        if (DataManager.instance?.mMylocation is { } home) _goUser.LocalPosition = new(Across * home.tile_x, -Down * home.tile_y, 0);
        // No sea beside it, however wide the window is.
        _goMapImage.LocalScale = new(Math.Max(1, Stage.Canvas.Window.Width / (Across * WorldMap.Width)));
        // It opens with land all around. This part of the picture is as large as the whole, and carries no marks that reach over its edge.
        _scrollView._restriction = lower;
        _scrollView.SetCenterChild(_goUser);
        _scrollView.boundExtend = Beyond;
    }

    void OnClick()
    {
        _goMapImage.Get<UIButton>()!.Click.Clear();
        GetSpritePixelColorUnderMousePointer();
    }

    void GetSpritePixelColorUnderMousePointer()
    {
        if (Stage.UI.Root?.Camera is { } camera) IntersectsSprite(_goMapImage.Get<UIWidget>()!, camera.ScreenToRay(Stage.Pointer.Position));
    }

    /// <summary>Marks where a ray meets the picture, and goes there.</summary>
    void IntersectsSprite(UIWidget picture, Ray ray)
    {
        if (ray.At(picture.Node.Position.Z) is not { } hit) return;
        var p = picture.Node.ToLocal(hit);
        var place = new LOCATION_INFO
        {
            empire_code = DataManager.instance!.mMylocation!.empire_code,
            tile_x = Math.Clamp((int)p.X / Across, 0, WorldMap.Width - 1), tile_y = Math.Clamp((int)MathF.Abs(p.Y) / Down, 0, WorldMap.Height - 1),
        };
        _target.LocalPosition = new(p.X, p.Y, 0);
        _target.Active = true;
        (SceneBase.Instance as Scene_field)?.SetMapTarget(_target);
        StartRoutine(coGoLoaction(place));
    }

    IEnumerator<Wait> coGoLoaction(LOCATION_INFO place)
    {
        yield return Wait.Seconds(Pause);
        GameManagerContainer.GoLocation(place);
        OnClose();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (!Stage.Quitting) (SceneBase.Instance as Scene_field)?.RemoveMapTarget(_target);
    }
}

/// <summary>The way out of the map of the continent.</summary>
public sealed class Panel_WorldMapMenu : Component
{
    public Panel_WorldMap? Panel_WorldMap { get; set; }

    public void OnClickClose()
    {
        Panel_WorldMap.OrNone()?.Node.Destroy();
        Node.Destroy();
    }
}
