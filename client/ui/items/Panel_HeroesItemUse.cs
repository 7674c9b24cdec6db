namespace Tavrin;

/// <summary>Experience or hit points for one hero, or energy for all.</summary>
public sealed class Panel_HeroesItemUse : Panel_OneItemUse
{
    public enum TYPE { HERO_XP, HERO_HP, HERO_ENERGY }

    static readonly int[] abilities = [AbilityCode.AddHeroXp, AbilityCode.RestoreHeroHp, AbilityCode.Energy];

    TYPE _type;
    ulong _SelectHeroUID;

    /// <summary>What a hero gains is seen behind it.</summary>
    public override bool StandsAlone => _type == TYPE.HERO_ENERGY;

    protected override ulong UsedOn => _SelectHeroUID;

    /// <param name="value">How much is missing; the largest item that wastes nothing is chosen.</param>
    public void SetInfo(ulong hero_uid, TYPE type, int value)
    {
        (_SelectHeroUID, _type) = (hero_uid, type);
        SetItemsWith(abilities[(int)type], rows => rows.FindLast(row => row.Int("value_1") <= value) ?? rows.FirstOrDefault());
    }

    /// <summary>The gold shop that opens when the gold is short would lie below this.</summary>
    public override void OnClickItemBuy()
    {
        base.OnClickItemBuy();
        if (DataManager.instance!.mMyWealth.gold < ScriptManager.GetItem(_selectItemCode)?.Int("cost")) OnClose();
    }

    protected override void OnUsed()
    {
        if (_type == TYPE.HERO_XP) GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_xp_use);
    }
}
