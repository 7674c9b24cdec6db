namespace Tavrin;

public sealed partial class Common
{
    // Tags that colour a part of a label's text, up to the end tag.
    public const string COLOR_RED = "[f10916]", COLOR_YELLOW = "[f0f0b3]", COLOR_WHITE = "[ffffff]", COLOR_BLUE = "[65ffde]", COLOR_GREY = "[cdcdcd]",
        COLOR_GREEN = "[42ff62]", COLOR_BLUEGRAY = "[97a9a3]", COLOR_NORMAL = "[ffffff]", COLOR_MAGIC = "[00ff90]", COLOR_RARE = "[00bffe]",
        COLOR_EPIC = "[c264ff]", COLOR_LEGENDARY = "[fffb26]", COLOR_END = "[-]";

    // The same for texts that stand in the world.
    public const string TMCOLOR_YELLOW = "<#f0f0b3>", TMCOLOR_WHITE = "<#ffffff>", TMCOLOR_BLUE = "<#65ffde>", TMCOLOR_END = "</color>";

    public static class Const
    {
        public const int NUM_TROOP_TIER = TroopCode.Tiers, NUM_EQUIP_SLOT = 6, MAX_HERO_RANK = 5;
        public const int MAX_VIP_LEVEL = VipRules.MaxLevel;
        public const int INIT_MUSCIVOLUME = 30, INIT_EFFECTVOLUME = 50;
        /// <summary>Levels of the watch tower from which an alarm tells more.</summary>
        public const int ALRAM_TIME_LIMIT_LEVEL = WatchTower.TellsTime, ALRAM_TROOPAMOUNT_LIMIT_LEVEL = WatchTower.CountsTroops,
            ALRAM_TROOPDETAIL_LIMIT_LEVEL = WatchTower.KnowsTroops;
        /// <summary>Seconds for a point of hero energy, before abilities.</summary>
        public const int TIME_ENERGY_REGEN = PlayerRules.EnergyTime;
        /// <summary>Store products by the cash type of a package.</summary>
        public static readonly string[] CASH_CODE = StoreProduct.Codes;
    }
}
