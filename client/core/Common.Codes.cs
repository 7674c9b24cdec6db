namespace Tavrin;

/// <summary>Codes and kinds the whole client branches on.</summary>
public sealed partial class Common
{
    public enum TROOP_TYPE
    {
        TROOP_TYPE_INFANTRY = 1, TROOP_TYPE_RANGED, TROOP_TYPE_MAGE, TROOP_TYPE_SIEGE,
    }

    /// <summary>Names are those of the animations; "fx_" before them names a particle effect.</summary>
    public enum DOMINION_EFFECT
    {
        RESEARCH, HEAL, DUST, WATERFALL, WATER1, WATER2, WATER3, WATER4, WATER5, WATER6, WATER7, WATERFALL1, WATERFALL2, WATCH, IRON, LIGHT, STATUE,
        RESEARCHCRYSTAL,
    }

    /// <summary>Places of effects in the castle.</summary>
    public enum EFFECT_CODE
    {
        WATER_CDOE_1 = 1001, WATER_CDOE_2, WATER_CDOE_3, WATER_CDOE_4, WATER_CDOE_5, WATER_CDOE_6, WATER_CDOE_7, WATER_CODE_FALL1, WATER_CODE_FALL2,
        WATCH_CODE, LIGHT_CODE, STATUE_CODE, IRON_CODE = 40100304, RESEARCH_CODE = 1013,
    }

    /// <summary>"fx_" before a name gives its template.</summary>
    public enum GAME_EFFECT
    {
        MONSTERDEATH, BUILDINGCOMPLATE, FIRE, FIELDFIRE,
    }

    /// <summary>Grades of bonus quests.</summary>
    public enum BONUS_CODETYPE
    {
        COMMON = 71100001, MAGIC, RARE, EPIC, LEGENDARY,
    }

    /// <summary>What the dialog for a number of items is for.</summary>
    public enum ITEMPOPUPTYPE
    {
        ITEM_USE, ITEM_BUY, GUILDSTORE_BUY,
    }

    public enum NOTIFICATION_TYPE
    {
        NOTIFICATION_TOP, NOTIFICATION_MID,
    }
}
