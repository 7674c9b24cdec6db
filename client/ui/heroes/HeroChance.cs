namespace Tavrin;

/// <summary>The most useful thing that can be done for a hero now.</summary>
public enum HeroChance { None, Combine, Equip, RankUp }

/// <summary>One mark for what can be done for a hero: rise in rank, put on a piece, or have one put together.</summary>
public sealed class UIHeroMarks : Component
{
    [FromTemplate] Node _iconAvailableEquip = null!, _iconAvailableCombine = null!, _iconAvailableRankUp = null!;

    public void Show(HeroChance chance)
    {
        Node.Active = chance != HeroChance.None;
        _iconAvailableEquip.Active = chance == HeroChance.Equip;
        _iconAvailableCombine.Active = chance == HeroChance.Combine;
        _iconAvailableRankUp.Active = chance == HeroChance.RankUp;
    }

    /// <param name="anyLevel">A rank-up counts before the hero has reached his rank's last level.</param>
    public static HeroChance Of(HERO_INFO hero, bool anyLevel)
    {
        if (hero.rank >= Common.Const.MAX_HERO_RANK || ScriptManager.GetHeroes(hero.hero_code, hero.rank, hero.level) is not { } row) return HeroChance.None;
        var me = DataManager.instance!;
        var best = HeroChance.None;
        bool complete = true;
        for (int slot = 0; slot < Common.Const.NUM_EQUIP_SLOT; slot++)
        {
            if (hero.equips[slot] != 0) continue;
            complete = false;
            int piece = row.Int("equip_", slot + 1);
            if (me.GetEquipmentAmount(piece) > 0) return HeroChance.Equip;
            if (best == HeroChance.None && me.CanCombineEquip(piece, 1)) best = HeroChance.Combine;
        }
        return !complete ? best : anyLevel || hero.level == Common.GetHeroMaxLevel((HERO_RANK)hero.rank) ? HeroChance.RankUp : HeroChance.None;
    }
}
