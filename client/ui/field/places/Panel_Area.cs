namespace Tavrin;

/// <summary>Where on the world map the player is looking, and the ways to other places of it.</summary>
public sealed class Panel_Area : Component, TavrinEventSystem.Listener
{
    const float Away = -150;

    [FromTemplate] UILabel lbX = null!, lbY = null!;
    [FromTemplate] Node _goLoading = null!, _goWrapMenu = null!, _goBar = null!;

    int x, y;
    Panel_MessageDialog? search;
    /// <summary>It stands above the other bars, so a part of it would stay in sight.</summary>
    bool isAway;

    protected override void OnStart() => TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.MENUTOOGLE);

    protected override void OnDestroy() => TavrinEventSystem.Handler.RemoveListner(this);

    public bool OnEvent(TavrinEventSystem.Message msg)
    {
        if (msg is TavrinEventSystem.MenuToggleMessage menu) MoveOut(menu.menuOut);
        return true;
    }

    void MoveOut(bool moveOut)
    {
        isAway = false;
        Stage.Tweens.CancelAll(_goWrapMenu);
        Stage.Tweens.MoveLocalY(_goWrapMenu, moveOut ? Away : 0, UIManager.SlideSeconds).OnDone(() => isAway = moveOut);
    }

    protected override void OnFrame()
    {
        // The search hides the other bars; however it was closed, they come back.
        if (search != null && !search.Alive())
        {
            search = null;
            UIManager.instance?.ShowUIManage();
        }
        _goBar.Active = PopUpManager.curPanel == null && !isAway && Panel_Tutorial.Instance is not { IsTalking: true };
        if (GameFieldManager.Instance is not { } map) return;
        map.GetCenterTile(out x, out y);
        // Beyond a border the neighbour's own numbers count.
        var place = DataManager.instance?.ToContinent(x, y);
        (lbX.Text, lbY.Text) = ($"{place?.tile_x ?? x}", $"{place?.tile_y ?? y}");
        LoadinCheck();
    }

    /// <summary>Woods and waters of the view are still coming.</summary>
    void LoadinCheck() => _goLoading.Active = GameFieldManager.Instance is { IsLaying: true };

    /// <summary>Asks for coordinates and shows that place.</summary>
    public void OnClick()
    {
        if (DataManager.instance is not { mMylocation: { } home } me) return;
        var place = me.ToContinent(x, y) ?? new() { empire_code = home.empire_code, tile_x = x, tile_y = y };
        UIManager.instance?.HideUIManage();
        search = Stage.Templates.Create<Panel_MessageDialog>("Panel_MessageDialog", SceneBase.FindInstantPanel());
        search?.SetContinent(Game.Text("1159"), place.empire_code, place.tile_x, place.tile_y, Panel_MessageDialog.MessageType.CONTINENTSEARCH, null,
            static typed => GameFieldManager.Instance?.Visit(typed));
    }

    public void OnClickBookmark() => PopUpManager.CreatePopUp("Panel_Bookmark", true, 1);

    public void OnClickWorldMap()
    {
        if (Stage.Templates.Create<Panel_WorldMap>("Panel_WorldMap", Stage.UI.Root!.Node) is not { } map) return;
        if (Stage.Templates.Create<Panel_WorldMapMenu>("Panel_WorldMapMenu", map.Node) is { } menu) menu.Panel_WorldMap = map;
    }
}
