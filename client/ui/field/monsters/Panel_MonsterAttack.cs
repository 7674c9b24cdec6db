/*
 * Sets the player's hero party against one monster and sends it to hunt. The base class holds
 * _fieldObject, follows its changes and draws the monster; OnRefresh here adds the party's cards,
 * its summed strength, the march time and a forecast. OnClickAttack sends the march without troops
 * or wealth, only with the heroes.
 */
namespace Tavrin;

/// <summary>Sends the hero party against a monster.</summary>
public sealed class Panel_MonsterAttack : Panel_Monster
{
    [FromTemplate] UITable _tableHeroes = null!;
    [FromTemplate] UILabel _lblPartyHP = null!, _lblPartyAttack = null!, _lblPartyDefence = null!, _lblMarchTime = null!;
    [FromTemplate] UILabel _lblForecast = null!;
    [FromTemplate] Node _goNoHeroes = null!;

    protected override void OnRefresh()
    {
        base.OnRefresh();
        if (DataManager.instance is not { } me) return;
        var party = me.mMyParty;
        _goNoHeroes.Active = party.Count == 0;
        _tableHeroes.Show("UIMonAttackHeroesInfo", party, static h => h.hero_uid, static (UIMonAttackHeroesInfo card, HERO_INFO h) => card.SetHeroesInfo(h));
        long hp = 0, attack = 0, defence = 0;
        foreach (var hero in party)
        {
            var stats = me.GetHeroStat(hero);
            (hp, attack, defence) = (hp + stats.MaxHp, attack + stats.Attack, defence + stats.Defense);
        }
        _lblPartyHP.Text = Common.ConvertCommaNumber(hp);
        _lblPartyAttack.Text = Common.ConvertCommaNumber(attack);
        _lblPartyDefence.Text = Common.ConvertCommaNumber(defence);
        ShowForecast(me);
        // Has to follow ShowForecast, which leaves the text empty when there is nothing to
        // foretell.
        _lblForecast.Node.Active = _lblForecast.Text.Length > 0;
        _lblMarchTime.Text = Common.ConvertSecToTimeString(me.GetMarchTime(_fieldObject.location, me.GetHeroSpeed()));
    }

    void ShowForecast(DataManager me)
    {
        // No forecast without a table row, without heroes, or for a monster still locked.
        if (Monster is not { } row || me.mMyParty.Count == 0 || _isLocked)
        {
            _lblForecast.Text = "";
            return;
        }
        // While the hero is away from the dominion, a notice in red takes the place of the
        // reckoning.
        if (!me.isHeroInDominion)
        {
            _lblForecast.Text = Common.OnParchment($"{Common.COLOR_RED}{Game.Text("1513")}{Common.COLOR_END}");
            return;
        }
        // The monster's value is what it has already lost: 1000 hp with a value of 300 leaves 700.
        // Damage of exactly 700 fells it; 699 leaves it standing, and both numbers are shown.
        int left = row.Int("hp") - _fieldObject.value, dealt = me.GetHuntDamage(left, row.Int("attack"), row.Int("defense"));
        _lblForecast.Text = dealt >= left ? $"[2f7a2c]{Game.Text("monster_falls")}{Common.COLOR_END}"
            : Game.Text("monster_stands", Common.ConvertCommaNumber(dealt), Common.ConvertCommaNumber(left));
    }

    public void OnClickAttack()
    {
        if (DataManager.instance!.mMyParty.Count == 0) ShowMessageNotice(Game.Text("1632"), Panel_MessageDialog.MessageType.OK);
        else OnSendMonsterAttackReq();
    }

    /// <summary>
    /// The screen closes from the answer's callback, not at the click.
    /// </summary>
    void OnSendMonsterAttackReq() => Ask<START_MARCH_RES>(
        new START_MARCH_REQ { target = _fieldObject.location, march_type = (int)MARCH_TYPE.MARCH_TYPE_MONSTER, troops = [], wealth = [], include_hero = 1 },
        _ => OnClose());

    public void OnClickInformation() => PopUpManager.CreatePopUp<Panel_MonsterInfo>("Panel_MonsterInfo", true, 2, Beast)?.SetMonsterData(_fieldObject);

    public void OnClickSetting() => PopUpManager.CreatePopUp("Panel_HallOfheroes", true, 3);
}
