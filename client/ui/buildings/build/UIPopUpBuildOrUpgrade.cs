namespace Tavrin;

/// <summary>Builds a building or raises it by one level: what that needs, takes and gives; while it goes on, the ways to end it.</summary>
public sealed partial class UIPopUpBuildOrUpgrade : Panel_Work
{
    [FromTemplate("_lblTitle")] UILabel mBuidlTitle = null!;
    [FromTemplate("lblTime")] UILabel mUpgradeTime = null!;
    [FromTemplate("lblGold")] UILabel mUpgradeNowGold = null!;
    [FromTemplate("lblUpgradeNow")] UILabel mLblUpgradeNow = null!;
    [FromTemplate("lblUpgrade")] UILabel mLblUpgrade = null!;
    [FromTemplate] UILabel _lblCurLevel = null!, _lblNextLevel = null!, _lblAbout = null!;
    [FromTemplate] UITexture _texBuilding = null!;
    [FromTemplate] UITable _tableGains = null!, _NeedWrapTable = null!;
    [FromTemplate] UIScrollView _ScrollView = null!;
    [FromTemplate] UIWidget _boxNeeds = null!;
    [FromTemplate] UIExtendButton _btnUpgradeNow = null!, btnUpgrade = null!;
    [FromTemplate] Node arrow = null!, needsTitle = null!, _btnFree = null!, _btnCompleteNow = null!;

    const int RowHeight = 54, RoomAround = 12, ShortList = 2;

    int mPositionCode, mBuildingCode, mBuildingLevel;
    DesignRow? buildingData;
    readonly List<UIBuildlRequire> _listBuild = [];
    WorldSprite? _buildingSprite;
    UIPopUpGround? _uiPopUPGround;

    static DataManager Me => DataManager.instance!;

    /// <summary>For what stands on a plot; an empty one then gets its building by <see cref="SetBuildingCode"/>.</summary>
    public void SetPositionCode(int positionCode)
    {
        var own = Me.GetBuildingOn(positionCode);
        (mPositionCode, mBuildingCode, mBuildingLevel) = (positionCode, (int)(own?.building_code ?? 0), (int)(own?.level ?? 0));
    }

    /// <summary>For the highest building of a kind; false when the player has none.</summary>
    public bool SetRequireCode(int buildingCode)
    {
        SetBuildingCode(buildingCode);
        if (Me.GetBuildingTask(buildingCode) is not { } own) return false;
        (mPositionCode, mBuildingLevel) = ((int)own.position_code, (int)own.level);
        return true;
    }

    public void SetBuildingCode(int buildingCode) => (mBuildingCode, mBuildingLevel) = (buildingCode, 0);

    public void SetBuildingSprite(WorldSprite? preview, UIPopUpGround ground) => (_buildingSprite, _uiPopUPGround) = (preview, ground);

    protected override void OnStart()
    {
        buildingData = ScriptManager.GetBuilding(mBuildingCode, mBuildingLevel + 1);
        mBuidlTitle.Text = Game.Text(buildingData?.Text("name_code") ?? "");
        bool upgrades = mBuildingLevel > 0;
        mLblUpgradeNow.Text = Game.Text(upgrades ? "65" : "68");
        mLblUpgrade.Text = Game.Text(upgrades ? "29" : "67");
        _lblCurLevel.Text = Common.ConvertLevel(mBuildingLevel);
        _lblCurLevel.Node.Active = arrow.Active = upgrades;
        _lblNextLevel.Text = Common.ConvertLevel(mBuildingLevel + 1);
        _texBuilding.MainTexture = Common.GetBuildingPortrait(mBuildingCode, mBuildingLevel + 1);
        if (Node.Get<UIPanel>() is { } own) _ScrollView.Panel.Depth = own.Depth + 1;
        ShowGains();
        CheckResource();
    }

    void ShowGains()
    {
        var now = Panel_BuildingInformation.RewardsOf(mBuildingLevel > 0 ? ScriptManager.GetBuilding(mBuildingCode, mBuildingLevel) : null)
            .ToDictionary(r => r.Ability);
        var lines = new List<UIBuildGain>();
        foreach (var (ability, kind, value) in Panel_BuildingInformation.RewardsOf(buildingData))
        {
            string before = now.TryGetValue(ability, out var old) ? Panel_BuildingInformation.Value(ability, old.Value, kind) : "",
                after = Panel_BuildingInformation.Value(ability, value, kind);
            // What stays as it is is no reason to build.
            if (before == after) continue;
            var line = Stage.Templates.Create<UIBuildGain>("UIBuildGain", _tableGains.Node)!;
            line.Set(Panel_BuildingInformation.NameOf(ability), before, after);
            lines.Add(line);
        }
        if (lines.Count > 0) UIBuildGain.LineUp(lines);
        _tableGains.RepositionNow = true;
        // Beside a short list there is room to say what the building is for.
        _lblAbout.Text = Game.Text(buildingData?.Text("desc_code") ?? "");
        _lblAbout.Node.Active = _tableGains.Node.Children.Count <= ShortList;
    }

    void CheckResource()
    {
        _listBuild.Clear();
        for (int i = 1; i <= 8 && buildingData?.Int("need_code_", i) is not (null or 0); i++)
        {
            int code = buildingData.Int("need_code_", i);
            if (buildingData.Long("need_value_", i) == 0 || LinkOf(code) is not { } link) continue;
            if (_NeedWrapTable.Node.Children.Count > 0) Stage.Templates.Create("framline", _NeedWrapTable.Node);
            if (Stage.Templates.Create<UIBuildlRequire>("UIBuildlRequire", _NeedWrapTable.Node) is not { } row) continue;
            _listBuild.Add(row);
            row.SetData(buildingData, code, _listBuild.Count % 2, link);
            // The buttons look at it before it comes into sight.
            row.RefreshUpdate();
        }
        // All of them at a glance.
        _boxNeeds.Height = RowHeight * _listBuild.Count + RoomAround;
        _NeedWrapTable.RepositionNow = true;
    }

    /// <summary>Where the player gets what a row asks for; none for things that get no row.</summary>
    Action? LinkOf(int code)
    {
        if (ItemCode.ResourceOf(code) is >= 0 and var resource)
            return () =>
                TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.ResourceBuyOpenMessage(resource,
                    buildingData == null ? 0 : (long)ScriptManager.GetNeedValue(buildingData, code)));
        return ItemCode.ClassOf(code) switch
        {
            ItemClass.Building => () => TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.BuildingUpgradeMessage(code)),
            ItemClass.Consumable => OfferHammer,
            _ => null,
        };
    }

    /// <summary>Whoever has no money for a package with a hammer buys one for gold.</summary>
    static void OfferHammer()
    {
        if (Panel_GoldPackage.CanPayFor(ItemCode.MasterHammer))
        {
            Panel_GoldPackage.Open()?.mFilterItemCode.Add(ItemCode.MasterHammer);
            return;
        }
        var store = PopUpManager.CreatePushBackPopUp2("Panel_InventoryItem")?.Get<Panel_InventoryItem>();
        store?.SetTabType(Panel_InventoryItem.TABTYPE.TAB_OTHER);
        store?.SetSelectCode(ItemCode.MasterHammer);
    }
}
