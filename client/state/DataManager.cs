namespace Tavrin;

/// <summary>
/// The client's one copy of the player's state. Handlers fold the server's answers and pushes into it before any screen
/// hears of them; screens read its fields directly.
/// </summary>
public sealed partial class DataManager : Manager<DataManager>
{
    public const string LanguageKey = "Tavrin_Lang";
    const int FirstStep = 101;

    // Session and account
    public string mAuthToken = "";
    public ulong mUID;
    public Common.AUTH_TYPE mAuthType = Common.AUTH_TYPE.DEVICE;
    public string auth_id = "", auth_name = "", auth_email = "";
    public string device_name = "", os_name = "", version = "";
    public string mADID = "", mAPNToken = "", mFCMToken = "", _Device_idPlus = "";
    public CONTINENT_INFO? mContinentInfo;
    public bool mIsTutorial;
    /// <summary>0 once it is over.</summary>
    public int mTutorialStep = FirstStep;
    public bool mFirstLogin = true;
    public bool mEnterDominion;
    public SERVER_STATE mServerState = SERVER_STATE.SERVER_STATE_LIVE;
    public static string AssetBundleServerURL => Game.AssetServer;

    // Server clock
    public ulong mDBTime;
    public DateTime mStartDateTime;

    // Continents
    public readonly Dictionary<int, CONTINENT_INFO> mMapContinents = [];
    public readonly int[][] mWorldMap = new int[WorldSize][];
    public ulong mContinentChannelUID;

    // Own dominion and resources
    public DOMINION_INFO? mMyDominion;
    public LOCATION_INFO? mMylocation;
    /// <summary>As the server last sent them; <see cref="mMyWealth"/> is what they have grown to since.</summary>
    public WEALTH_INFO mMyWealthOrigin = new();
    public WEALTH_INFO mMyWealth = new();
    public float mMyTotalUpKeep;
    public int mEnergy, mMaxEnergy;
    public ulong mLastEnergyCheckDateTime;
    public float mWallDamage;
    public bool mHaveWounded;
    public int mNumPrisoners, mNumSlaves;
    public DOMINION_INFO? mObserveDominionInfo;
    public List<BUILDING_INFO>? mObserveBuildings;
    public ulong mObserveDominionUID;

    // Abilities, by type and code, and boosts
    public Dictionary<int, Game_ABILITY_INFO>?[] mMyAbilities = new Dictionary<int, Game_ABILITY_INFO>?[7];
    public Dictionary<int, DOMINION_BUFF_INFO> mDominionBuffs = [];
    public List<DOMINION_BUFF_INFO> mDominionBuffsList = [];

    // Buildings, tasks, troops, marches, spying
    /// <summary>Kept up to date here, whatever is on screen; views only show it.</summary>
    public List<BUILDING_INFO>? mMyBuildings;
    public Dictionary<ulong, TASK_INFO> mMyTasks = [];
    public Dictionary<int, TROOP_INFO>? mMyTroopsInDominion, mMyTroopsAll;
    public Dictionary<ulong, MARCH_INFO> mMyMarchTasks = [];
    public List<SPYING_INFO> mSpyings = [];
    /// <summary>End of the incoming-attack alarm; 0 when there is none.</summary>
    public ulong mAlarmFinishTime;

    // Heroes and items
    public List<HERO_INFO> mMyHeroes = [], mMyParty = [];
    public bool isHeroInDominion;
    public List<EQUIP_INFO> mMyEquipment = [];
    public List<ITEM_INFO> mMyInventory = [];

    // Guild, relations, chat
    public GUILD_INFO mMyGuild = new();
    public List<HELP_INFO> mMyHelps = [];
    public List<GUILD_WAR_INFO> mGuildWar = [];
    public Dictionary<ulong, DOMINION_RELATIONS_INFO> mRelations = [];
    public Dictionary<ulong, List<CHAT_INFO>> mChatList = [];

    // What the player has begun to write; the letter on his desk is the last
    public readonly Dictionary<(string Field, ulong To), string> mDrafts = [];
    public readonly List<Letter> mLetters = [];

    // Badge counters
    public NUM_QUEST_INFO mNumQuestInfo = new();
    public NUM_GUILD_INFO mNumGuildInfo = new();
    public NUM_INVENTORY_INFO mNumInventoryInfo = new();
    public NUM_MAIL_INFO mNumMailInfo = new();
    public NUM_CHAT_INFO mNumChatInfo = new();

    // Quests, bonuses, events, gifts, store
    public QUEST_INFO? mRecommendQuest;
    public List<QUEST_INFO> mNormalQuests = [];
    public List<BONUS_INFO>?[] mMyBonus = new List<BONUS_INFO>?[3];
    public DAILY_QUEST_POINT_INFO mDailyQuestPoint = new();
    public List<EVENT_INFO> mEvents = [];
    public List<BANNER_EVENT_INFO> mBannerEvents = [];
    public DOMINION_GIFT_INFO mNextDominionGiftInfo = new();
    public JULY_GIFT_INFO mJulyGiftInfo = new();
    public bool mHaveDailyGift;
    public List<GOLD_PACKAGE_INFO> mGoldPackages = [], mRecommendGoldPackages = [];
    /// <summary>Play money; none where packages are paid with other money.</summary>
    public float? mPurse;
    /// <summary>The timed offer advertised first, and the banner offer.</summary>
    public readonly GOLD_PACKAGE_INFO?[] mBanner = new GOLD_PACKAGE_INFO?[2];

    protected override void Begin()
    {
        version = Machine.Version + "a";
        Stage.Localisation.Language = Stage.Text.Fonts.Language = Game.Settings.Get(LanguageKey, Common.GetDefaultLanguage());
        Game.Settings.Set(LanguageKey, Stage.Localisation.Language);
        for (int y = 0; y < WorldSize; y++) mWorldMap[y] = new int[WorldSize];
        StartListening();
        Init();
        CallRepeatedly(OnSchedule1Sec, 0, 1);
        ProcessLogin();
    }

    protected override void OnTitleAgain() => ProcessLogin();
}
