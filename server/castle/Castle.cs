using Tavrin.Packet;

namespace Server;

/// <summary>
/// Everything one player owns, kept as one document. It is made of the records the client gets, so that an
/// answer hands them on as they are. A new property needs a default that suits castles stored before it.
/// </summary>
public sealed class Castle
{
    public ulong Uid { get; set; }
    /// <summary>0 for castles older than this count.</summary>
    public ulong Founded { get; set; }
    /// <summary>Nobody plays it; the server leads it.</summary>
    public bool IsNeighbour { get; set; }
    /// <summary>When a neighbour means to attack next; 0 before any did.</summary>
    public ulong NextRaid { get; set; }
    /// <summary>When the neighbours next tell this player something.</summary>
    public ulong NextNews { get; set; }
    /// <summary>When a guild next looks for this player, or a lord for his guild.</summary>
    public ulong NextOffer { get; set; }
    /// <summary>When a neighbour's keep was last raised, until he has spoken of it.</summary>
    public ulong KeepRaised { get; set; }
    /// <summary>Players who beat this neighbour in his own castle, and when.</summary>
    public Dictionary<ulong, ulong> Grudges { get; set; } = [];
    public DOMINION_INFO Dominion { get; set; } = new();
    /// <summary>As of the dominion's last check time.</summary>
    public WEALTH_INFO Wealth { get; set; } = new();
    /// <summary>What there is of each resource beyond whole units.</summary>
    public float[] WealthParts { get; set; } = new float[Rules.Resource.Count];
    public List<BUILDING_INFO> Buildings { get; set; } = [];
    public List<RESEARCH_INFO> Researches { get; set; } = [];
    public List<TASK_INFO> Tasks { get; set; } = [];
    /// <summary>At home and marching.</summary>
    public List<TROOP_INFO> Troops { get; set; } = [];
    public List<TROOP_INFO> TroopsAtHome { get; set; } = [];
    /// <summary>In the hospital, not being healed.</summary>
    public List<TROOP_INFO> Wounded { get; set; } = [];
    public float WallDamage { get; set; }
    /// <summary>Gold of a matured deposit, to be collected.</summary>
    public long Deposit { get; set; }
    public List<HERO_INFO> Heroes { get; set; } = [];
    /// <summary>What heroes have lost to monsters and not mended yet, by their uid.</summary>
    public Dictionary<ulong, Wound> Wounds { get; set; } = [];
    /// <summary>Uids of the heroes that march and fight.</summary>
    public List<ulong> Party { get; set; } = [];
    /// <summary>Heroes of others, in the prison or at work.</summary>
    public List<Captive> Captives { get; set; } = [];
    public int BattlesWon { get; set; }
    public int BattlesLost { get; set; }
    /// <summary>Own soldiers who died in battles.</summary>
    public long SoldiersLost { get; set; }
    /// <summary>The last attack that was fought while the player was away, until he is told of it.</summary>
    public MARCH_INFO? MissedAttack { get; set; }
    /// <summary>When troops or spies last set out against another castle.</summary>
    public ulong LastAggression { get; set; }
    /// <summary>Counted from the castle's first day.</summary>
    public int HeroesCaught { get; set; }
    public int HeroesPutToWork { get; set; }
    public List<EQUIP_INFO> Equips { get; set; } = [];
    public List<ITEM_INFO> Items { get; set; } = [];
    public List<DOMINION_BUFF_INFO> Buffs { get; set; } = [];
    public NOTI_SETTING_INFO NotiSettings { get; set; } = new() { attack = 1, development = 1, mail = 1, reward = 1 };
    public bool TutorialDone { get; set; }
    /// <summary>Null until its lord first looks at the map.</summary>
    public FIELD_OBJECT_INFO? TrainingMonster { get; set; }
    public HashSet<int> ClaimedQuests { get; set; } = [];
    /// <summary>Progress of open quests that count something.</summary>
    public Dictionary<int, long> QuestCounts { get; set; } = [];
    /// <summary>What was ever done, by the kind of quest that counts it.</summary>
    public Dictionary<int, long> Deeds { get; set; } = [];
    public HashSet<int> ClaimedAchievements { get; set; } = [];
    /// <summary>What was done on one day, and the gifts taken for it.</summary>
    public DailyRecord Daily { get; set; } = new();
    /// <summary>Points of the present contest and of the last.</summary>
    public Dictionary<ulong, long> ContestPoints { get; set; } = [];
    /// <summary>The last contest that was announced to the player.</summary>
    public ulong ContestHeardOf { get; set; }
    public List<BONUS_INFO> Bonuses { get; set; } = [];
    public ulong BonusDay { get; set; }
    /// <summary>The last day the player was here, counted from 1970.</summary>
    public ulong LoginDay { get; set; }
    /// <summary>The next gift of the statue; one without a time has not been set yet.</summary>
    public DOMINION_GIFT_INFO StatueGift { get; set; } = new();
    /// <summary>Daily gifts taken of the present series.</summary>
    public int DailyGifts { get; set; }
    public ulong DailyGiftDay { get; set; }
    /// <summary>The last year whose July gift was taken.</summary>
    public int JulyGiftYear { get; set; }

    /// <summary>The guild's badge as others see it on this castle; null without a guild.</summary>
    public GuildBadge? Guild { get; set; }
    /// <summary>Uids of guilds that want this castle as a member.</summary>
    public HashSet<ulong> GuildInvitations { get; set; } = [];
    /// <summary>Who of the guild has helped with which task.</summary>
    public Dictionary<ulong, HashSet<ulong>> Helpers { get; set; } = [];
    /// <summary>When the player last came or went.</summary>
    public ulong LastSeen { get; set; }
    /// <summary>Friends and those who may become friends, and who is blocked, by castle.</summary>
    public Dictionary<ulong, Relation> Relations { get; set; } = [];
    public List<BOOKMARK_INFO> Bookmarks { get; set; } = [];
    public TicketCount Tickets { get; set; }
    /// <summary>The lucky wheels as they stand, by their type.</summary>
    public Dictionary<int, LuckyWheel> Wheels { get; set; } = [];
    public HashSet<string> UsedCodes { get; set; } = [];
    /// <summary>The steward's first letter has been written.</summary>
    public bool IsWelcomed { get; set; }

    /// <summary>A task of this kind is under way.</summary>
    public bool Works(TASK_TYPE type) => Tasks.Exists(task => task.Is(type));

    /// <summary>The card by which others see this castle.</summary>
    public DOMINION_BRIEF_INFO Card() => new()
    {
        uid = Uid,
        name = Dominion.name,
        level = (int)(Buildings.Find(building => building.building_code == Rules.BuildingCode.Castle)?.level ?? 1),
        power = Dominion.power,
        face_code = Dominion.face_code,
        guild_uid = Guild?.Uid ?? 0,
        guild_tag = Guild?.Tag ?? "",
        guild_name = Guild?.Name ?? "",
        guild_emblem_code = Guild?.Emblem ?? "",
        fire_type = Dominion.fire_type,
        fire_end_datetime = Dominion.fire_end_datetime,
    };
}
