namespace Tavrin;

/// <summary>
/// The ring of actions that stands on the world map over a touched tile, or over a march that the camera follows. Each button does
/// its thing and closes the ring.
/// </summary>
public sealed partial class Panel_popUpEmptyTile : Panel_Base
{
    const float Step = 45;
    /// <summary>From the ring's middle to its far edge, and from the middle of the place's numbers to their lower edge.</summary>
    const float Reach = 2.3f, Line = 0.38f;
    /// <summary>Where the numbers stand on empty land: below the one cell, or below all that a castle would take.</summary>
    const float BelowCell = -1, BelowCastle = -2.3f;
    /// <summary>Half the height of the view in which the ring has its own size.</summary>
    const float View = 5.4f;
    /// <summary>The mark behind the place's numbers, and the gap between them.</summary>
    const float MarkWidth = 0.26f, MarkGap = 0.1f;

    [FromTemplate] CurveLayout mMenu = null!;
    [FromTemplate] WorldText lb_Position = null!;
    [FromTemplate("slot")] Node[] mBtnList = null!;
    [FromTemplate] Node place = null!, bookMark = null!;

    FIELD_OBJECT_INFO? mTileInfo;
    MARCH_INFO? mMarchInfo;
    Node? _target;
    List<TileAction> actions = [];

    static GameFieldManager? Map => GameFieldManager.Instance;

    /// <summary>0 over a march.</summary>
    public ulong Field_object_uid => mTileInfo?.field_object_uid ?? 0;

    bool IsAbroad => mTileInfo != null && GameFieldManager.IsAbroad(mTileInfo);

    DOMINION_BRIEF_INFO Occupant => mTileInfo?.occupy_dominion_info ?? new();

    /// <param name="target">The touched thing; none on empty land.</param>
    public void SetInfo(FIELD_OBJECT_INFO tile, Node? target)
    {
        (mTileInfo, _target) = (tile, target);
        lb_Position.Text = Common.ConvertLocation(DataManager.instance!.ToContinent(tile.location ?? new()));
        lb_Position.Node.LocalPosition = new(-(MarkGap + MarkWidth) / 2, 0, 0);
        bookMark.LocalPosition = new((lb_Position.Width + MarkGap) / 2, 0, 0);
        if (FieldObjectCode.IsResource(tile.object_code)) GameSoundManager.Instance.PlaySFX((GameSoundManager.GameSound)tile.object_code);
        Show(ActionsOf(tile));
        if (tile.object_code == 0) place.LocalPosition = new(0, actions.Count > 0 ? BelowCastle : BelowCell, 0);
        FreeView.Bring(mMenu.Node, new(-Reach, place.LocalPosition.Y - Line, 0), new(Reach, Reach, 0));
    }

    /// <param name="row">The march's row in the side bar.</param>
    public void SetMarchInfo(MARCH_INFO march, Node? row)
    {
        (mMarchInfo, _target) = (march, row);
        place.Active = false;
        Show(ActionsOf(march));
    }

    void Show(List<TileAction> actions)
    {
        this.actions = actions;
        for (int i = 0; i < mBtnList.Length; i++)
        {
            var button = mBtnList[i];
            button.Active = i < actions.Count;
            if (!button.Active) continue;
            button.Find("caption")!.Get<WorldText>()!.Text = Game.Text(actions[i].Text);
            button.Find("icon")!.Get<WorldSprite>()!.PictureName = actions[i].Icon;
        }
        // From the left to the right, in the middle above the tile.
        float half = (actions.Count - 1) * Step / 2;
        (mMenu._StartAnlge, mMenu.mCurveAngle) = (-90 - half, -Step);
        mMenu._boxMenu!.Node.LocalAngles = new(0, 0, Step - half);
        if (Stage.World.MainCamera is { Orthographic: true } camera)
            mMenu.Node.LocalScale = place.LocalScale = new Vector3(Math.Max(camera.OrthographicSize / View, 1));
        mMenu.Reposition();
    }

    /// <summary>No name on the map runs into its buttons, their captions or the place's numbers.</summary>
    internal void Cover(List<Rect> taken)
    {
        const float button = 0.5f, caption = 0.65f, numbers = 0.2f;
        // Close over them stands the name of the touched castle itself.
        const float digits = 0.08f;
        float scale = mMenu.Node.LocalScale.X;
        foreach (var slot in mBtnList)
            if (slot.Active) Add(slot, Math.Max(button, slot.Find("caption")!.Get<WorldText>()!.Width / 2), caption, button);
        if (place.Active) Add(place, (lb_Position.Width + MarkGap + MarkWidth) / 2, numbers, digits);

        void Add(Node thing, float half, float below, float above) => taken.Add(
            new(thing.Position.X - half * scale, thing.Position.Y - below * scale, 2 * half * scale, (below + above) * scale));
    }

    public void OnClickSlot(int slot)
    {
        actions[slot].Do();
        OnClose();
    }

    // It stands in the world, and the back key does not know it.
    protected override void OnStart() { }

    protected override void OnDisable()
    {
        if (!Stage.Quitting) Map?.SetHighlightObject(false);
    }

    public override void OnClose()
    {
        Node.Destroy();
        Map?.CancelAutoCameraMoveTroops(false);
    }
}
