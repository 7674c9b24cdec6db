namespace Tavrin;

/// <summary>One thing among the rewards for something, and how much of it. A hero can be looked at.</summary>
public sealed class BoxRewardResource : Component
{
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UILabel _lblAmount = null!;
    [FromTemplate] Hint _hint = null!;

    int itemCode;

    bool IsHero => ItemCode.ClassOf(itemCode) == ItemClass.Hero;

    public void SetReward(int itemCode, int amount)
    {
        this.itemCode = itemCode;
        _texIcon.MainTexture = Common.GetItemTexture(itemCode);
        _lblAmount.Text = ItemCode.ResourceOf(itemCode) >= 0 ? Common.ConvertResource(amount) : Common.ConvertTimes(amount);
        _hint.Text = (IsHero ? ScriptManager.GetHeroes(itemCode, 1, 1)?.Text("name") : Common.GetItemName(itemCode)) ?? "";
    }

    public void OnClick()
    {
        if (IsHero) Stage.Templates.Create<Panel_HeroCutIn>("Panel_HeroCutIn", SceneBase.FindInstantPanel())?.SetDataGallery(itemCode, null);
    }
}

/// <summary>All that something brings, side by side, as far as there is room.</summary>
public sealed class UIRewards : Component
{
    [FromTemplate] BoxRewardResource[] _cells = null!;

    int inLine;

    public void Show(IReadOnlyList<ITEM_BRIEF_INFO> rewards)
    {
        // A few stand in the middle of their place instead of at its left.
        var flow = Node.Get<UIFlow>()!;
        if (inLine == 0) inLine = flow.Columns;
        flow.Columns = Math.Clamp(rewards.Count, 1, inLine);
        for (int i = 0; i < _cells.Length; i++)
        {
            _cells[i].Node.Active = i < rewards.Count;
            if (i < rewards.Count) _cells[i].SetReward(rewards[i].item_code, rewards[i].item_amount);
        }
    }

    /// <summary>What the numbered reward columns of a design row name; an achievement has one without a number.</summary>
    public static List<ITEM_BRIEF_INFO> Of(DesignRow row, string codes = "reward_code", string amounts = "reward_value")
    {
        var rewards = new List<ITEM_BRIEF_INFO>();
        void Add(int code, int amount)
        {
            if (code != 0) rewards.Add(new() { item_code = code, item_amount = amount });
        }
        if (row.Has(codes)) Add(row.Int(codes), row.Int(amounts));
        for (int n = 1; row.Has(codes + "_", n); n++) Add(row.Int(codes + "_", n), row.Int(amounts + "_", n));
        return rewards;
    }
}
