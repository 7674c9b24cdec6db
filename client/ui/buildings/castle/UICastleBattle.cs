/*
 * Shows the battle side of a castle in three parts: the totals, a grid with a card for each troop
 * code, and a row for each friend's march stationed there. Amounts at home come from
 * troopsInDominion and full amounts from troopsAll, and a list that is null counts as 0. A support
 * row keeps the march it was given, which Panel_Castle reads back to find the row and to add up
 * the guests, and leaves the recall to its callback.
 */
namespace Tavrin;

/// <summary>What a castle's army comes to, and how much of it is at home.</summary>
public sealed class UICastleBattleTroopsInfo : Component
{
    [FromTemplate]
    UILabel _lblTotalTroops = null!, _lblFoodConsume = null!, _lblMarchLimit = null!, _lblMarchSize = null!, _lblRallyAttackSize = null!,
        _lblSupportTroopsCapacity = null!;
    [FromTemplate] UILabel[] _lblDominionAmount = null!, _lblTotalAmount = null!;

    public void SetBattleTroopsInfo(DOMINION_BATTLE_INFO battle)
    {
        _lblTotalTroops.Text = Line("99", Common.ConvertCommaNumber(battle.total_troops));
        _lblFoodConsume.Text = Common.OnParchment(Line("1328", Common.COLOR_RED + Common.ConvertCommaNumber(battle.upkeeps) + Common.COLOR_END));
        _lblMarchLimit.Text = Line("100", Common.ConvertCommaNumber((long)battle.march_limit));
        _lblMarchSize.Text = Line("101", Common.ConvertCommaNumber(battle.march_size));
        _lblRallyAttackSize.Text = Line("103", Common.ConvertCommaNumber(battle.rally_attack_size));
        _lblSupportTroopsCapacity.Text = Line("104", Common.ConvertCommaNumber(battle.support_troops_capacity));
        // Types count from 1 and labels from 0, so type 1 goes to index 0. The length of the first
        // array drives both, so the second must be at least as long.
        for (int type = 1; type <= _lblDominionAmount.Length; type++)
        {
            _lblDominionAmount[type - 1].Text = Common.ConvertCommaNumber(SumOf(battle.troopsInDominion, type));
            _lblTotalAmount[type - 1].Text = "/" + Common.ConvertCommaNumber(SumOf(battle.troopsAll, type));
        }
    }

    static string Line(string key, string value) => $"{Game.Text(key)}: {value}";

    /// <summary>
    /// Adds up all codes of one type: 100 of one tier and 50 of another give 150.
    /// </summary>
    static long SumOf(List<TROOP_INFO>? troops, int type) => troops?.Where(t => Common.GetTroopType((int)t.troop_code) == type).Sum(t => t.amount) ?? 0;
}

/// <summary>All kinds of troops that there are, side by side.</summary>
public sealed class UICastleBattleTroopsDetail : Component
{
    /// <summary>
    /// Up to 8 kinds stand in 4 columns with the yard shown, so 8 make two rows. From 9 on the yard
    /// is hidden and there are 7 columns, so 9 make a row of 7 and one of 2.
    /// </summary>
    const int Few = 8, Beside = 4, Alone = 7;

    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] Node _yard = null!;

    public void SetTroopsDetail(DOMINION_BATTLE_INFO battle)
    {
        // Each code gets a single card even if it is listed twice, because AmountOf adds up its
        // entries; codes with nothing in them get none. The list must not be null here, which
        // OnBattleRes checks before it creates this part.
        List<int> kinds = [.. battle.troopsAll!.Where(static t => t.amount > 0).Select(static t => (int)t.troop_code).Distinct()
            .OrderBy(Common.GetTroopType).ThenBy(Common.GetTroopTier)];
        _yard.Active = kinds.Count <= Few;
        _wrapTable.Columns = _yard.Active ? Beside : Alone;
        foreach (int code in kinds)
            Stage.Templates.Create<UICastleBattleTroopsItem>("UICastleBattleTroopsItem", _wrapTable.Node)
                ?.SetBattleTroopsItem(code, AmountOf(battle.troopsInDominion, code), AmountOf(battle.troopsAll, code));
        _wrapTable.RepositionNow = true;
    }

    static long AmountOf(List<TROOP_INFO>? troops, int code) => troops?.Where(t => t.troop_code == code).Sum(t => t.amount) ?? 0;
}

/// <summary>One tier of a kind of troops.</summary>
public sealed class UICastleBattleTroopsItem : Component
{
    [FromTemplate] UISprite _sprFrame = null!, _sprTroopsMark = null!;
    [FromTemplate] UITexture _texTroopsIcon = null!;
    [FromTemplate] UILabel _lblTroopsName = null!, _lblTroopsAmount = null!, _lblTroopsTotalAmount = null!;

    public void SetBattleTroopsItem(int code, long atHome, long all)
    {
        _sprFrame.SpriteName = Common.GetHeroRankSpriteS160FrameName(Common.GetTroopTier(code));
        _sprTroopsMark.SpriteName = Common.GetTroopMark((Common.TROOP_TYPE)Common.GetTroopType(code));
        _texTroopsIcon.MainTexture = Common.GetTroopTexture(code);
        _lblTroopsName.Text = Game.Text(ScriptManager.GetUnit(code)?.Text("name_code") ?? "");
        // Both numbers take their form from the full amount, so that they match: 500 at home of
        // 100,000 is shortened like the total, while of 99,999 both are written out.
        _lblTroopsAmount.Text = InShort(atHome, all);
        _lblTroopsTotalAmount.Text = "/" + InShort(all, all);
    }

    /// <summary>Two longer numbers would reach into the next card.</summary>
    static string InShort(long amount, long all) => all < 100_000 ? Common.ConvertCommaNumber(amount) : Common.ConvertResource(amount);
}

/// <summary>Troops of a friend that stand in the castle.</summary>
public sealed class UICastleSupportTroops : Component
{
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UILabel _lblUserName = null!, _lblUserPower = null!;
    [FromTemplate] UITable _wrapTable = null!;

    Action? eventReturn;

    public STATION_TROOPS_INFO Guest { get; private set; } = new();
    public ulong MARCH_UID => Guest.march_uid;

    public void SetCastleSupportTroops(STATION_TROOPS_INFO guest, Action eventReturn)
    {
        (Guest, this.eventReturn) = (guest, eventReturn);
        // A blank sender stands in for one that is not given, so the lines below need no null
        // checks.
        var from = guest.from_dominion_info ?? new();
        _texIcon.Material = Common.GetMaskFaceMaterial(from.face_code);
        // Players choose their names, so tags in them are escaped to keep the label from reading
        // them as markup.
        _lblUserName.Text = Tags.Escape(from.name);
        _lblUserPower.Text = Common.ConvertCommaNumber(from.power);
        foreach (var t in guest.troops ?? [])
            Stage.Templates.Create<UITroop>("UITroop", _wrapTable.Node)?.setTroopInfo((int)t.troop_code, (ulong)t.amount);
        _wrapTable.RepositionNow = true;
    }

    public void OnClickReturn() => eventReturn?.Invoke();
}
