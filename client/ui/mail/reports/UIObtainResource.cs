namespace Tavrin;

/// <summary>Resources won, or lost where they are below 0.</summary>
public sealed class UIReportWealth : Component
{
    [FromTemplate]
    UILabel _lblFoodAmount = null!, _lblWoodAmount = null!, _lblStoneAmount = null!, _lblIronAmount = null!,
        _lblSilverAmount = null!, _lblGoldAmount = null!;
    [FromTemplate] Node gold = null!;

    public void Set(WEALTH_INFO wealth, bool withGold)
    {
        bool nothing = wealth is { food: 0, wood: 0, stone: 0, iron: 0, silver: 0, gold: 0 };
        Show(_lblFoodAmount, wealth.food);
        Show(_lblWoodAmount, wealth.wood);
        Show(_lblStoneAmount, wealth.stone);
        Show(_lblIronAmount, wealth.iron);
        Show(_lblSilverAmount, wealth.silver);
        Show(_lblGoldAmount, wealth.gold);
        gold.Active &= withGold;

        void Show(UILabel label, long amount)
        {
            // What there was nothing of has no place here, unless there was nothing at all.
            label.Node.Parent?.Active = amount != 0 || nothing;
            label.Text = amount < 0 ? Common.OnParchment(Common.COLOR_RED + Common.ConvertCommaNumber(amount) + Common.COLOR_END)
                : "+" + Common.ConvertCommaNumber(amount);
        }
    }
}

/// <summary>What the reader's side took, or what it was robbed of.</summary>
public sealed class UIObtainResource : Component, IMailBattleReport
{
    [FromTemplate] UIReportWealth wealth = null!, share = null!;
    [FromTemplate] Node _lblAll = null!, _goShare = null!;

    public void SetReportData(MAIL_BATTLE_INFO info, int myTeamIndex)
    {
        var sum = new WEALTH_INFO();
        foreach (var taken in info.Mine(myTeamIndex).Dominions().Select(static d => d.resources).OfType<WEALTH_INFO>())
        {
            sum.food += taken.food;
            sum.wood += taken.wood;
            sum.stone += taken.stone;
            sum.iron += taken.iron;
            sum.silver += taken.silver;
        }
        wealth.Set(sum, withGold: false);
        // A rally's plunder is that of all its lords.
        if (myTeamIndex != 0 || info.Mine(0).dominions is not { Count: > 1 } lords) return;
        _lblAll.Active = _goShare.Active = true;
        share.Set(lords.Find(static d => d.dominion?.uid == DataManager.instance!.mUID)?.resources ?? new(), withGold: false);
    }
}
