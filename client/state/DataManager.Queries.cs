namespace Tavrin;

// Questions about what the player owns. What is not there gives none, 0 or no.
public sealed partial class DataManager
{
    public long GetResource(int resourceIdx) => Stock[resourceIdx];

    /// <summary>Such a store takes in nothing of what the town produces.</summary>
    public bool IsStoreFull(int resourceIdx) =>
        Rules.Capacity(resourceIdx) is > 0 and var capacity && GetResource(resourceIdx) >= capacity;

    public long GetTroopAmountInDominion(int troop_code) => mMyTroopsInDominion?.GetValueOrDefault(troop_code)?.amount ?? 0;
    public long GetTroopAmountAll(int troop_code) => mMyTroopsAll?.GetValueOrDefault(troop_code)?.amount ?? 0;
    public int GetItemAmount(int itemCode) => GeItem(itemCode)?.item_amount ?? 0;
    public ITEM_INFO? GeItem(int itemCode) => mMyInventory.Find(i => i.item_code == itemCode);
    public int GetEquipmentAmount(int equipCode) => Math.Max(mMyEquipment.Find(e => e.equip_code == equipCode)?.amount ?? 0, 0);

    /// <summary>Whether a piece is owned in that number, or could be put together from what is owned.</summary>
    public bool CanCombineEquip(int equipCode, int needAmount) => Rules.CanCombine(equipCode, needAmount, GetEquipmentAmount);

    public HERO_INFO? GetHeroInfo(ulong hero_uid) => mMyHeroes.Find(h => h.hero_uid == hero_uid);
    public bool IsHeroes(int heroCode) => mMyHeroes.Exists(h => h.hero_code == heroCode);

    public DOMINION_RELATIONS_INFO? GetRelationInfo(ulong friend_dominion_uid) => mRelations.GetValueOrDefault(friend_dominion_uid);
    public SPYING_INFO? GetSpyingInfo(ulong dominion_code) => mSpyings.Find(s => s.target_dominion_uid == dominion_code);

    /// <summary>The lines of a channel, newest first. The list is kept and grows with later lines.</summary>
    public List<CHAT_INFO> GetChatList(ulong channel_uid)
    {
        if (!mChatList.TryGetValue(channel_uid, out var lines)) mChatList[channel_uid] = lines = [];
        return lines;
    }

    /// <summary>The first offer of that code.</summary>
    public GOLD_PACKAGE_INFO? GetGoldPackage(string code) => mGoldPackages.Find(p => p.gold_package_code == code);

    /// <summary>Whether VIP gives an ability; if not, the player is told what he lacks.</summary>
    public bool CheckVIP(int abilityCode)
    {
        int level = ScriptManager.GetNeedVIPLevel(abilityCode);
        if (level == 0) return true;
        if (GetVIPLevel() >= level && IsVIPActive()) return true;
        SceneBase.OpenMessage(Common.Notice, GetVIPLevel() < level ? Game.Text("1761", level) : Game.Text("1762"),
            Panel_MessageDialog.MessageType.YESNO, static () =>
            {
                PopUpManager.CloseAllPopUp();
                PopUpManager.CreatePopUp("Panel_Vip", true, 1);
            });
        return false;
    }

    /// <summary>Asks whether a rally is to set out at once, and tells the price.</summary>
    public void OfferInstantRally(Action send)
    {
        if (CheckVIP(AbilityCode.InstantRallyMarch))
            SceneBase.OpenMessage(Common.Notice, Game.Text("1692", March.InstantRallyPrice), Panel_MessageDialog.MessageType.YESNO, () => send());
    }
}
