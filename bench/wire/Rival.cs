using MemoryPack;

namespace Tavrin.Packet;

// Lets MemoryPack write its own code for the sign-in snapshot and all that it holds.
[MemoryPackable] public partial class ABILITY_INFO;
[MemoryPackable] public partial class ACCOUNT_BINDING_INFO;
[MemoryPackable] public partial class BANNER_EVENT_INFO;
[MemoryPackable] public partial class BONUS_INFO;
[MemoryPackable] public partial class BUILDING_INFO;
[MemoryPackable] public partial class DAILY_GIFT_INFO;
[MemoryPackable] public partial class DOMINION_BRIEF_INFO;
[MemoryPackable] public partial class DOMINION_BUFF_INFO;
[MemoryPackable] public partial class DOMINION_GIFT_INFO;
[MemoryPackable] public partial class DOMINION_INFO;
[MemoryPackable] public partial class DOMINION_RELATIONS_INFO;
[MemoryPackable] public partial class ENTER_DOMINION_RES;
[MemoryPackable] public partial class EQUIP_INFO;
[MemoryPackable] public partial class GOLD_PACKAGE_INFO;
[MemoryPackable] public partial class HERO_ACTIVE_SKILL_INFO;
[MemoryPackable] public partial class HERO_INFO;
[MemoryPackable] public partial class ITEM_BRIEF_INFO;
[MemoryPackable] public partial class ITEM_INFO;
[MemoryPackable] public partial class JULY_GIFT_INFO;
[MemoryPackable] public partial class LOCATION_INFO;
[MemoryPackable] public partial class NOTI_SETTING_INFO;
[MemoryPackable] public partial class NUM_GUILD_INFO;
[MemoryPackable] public partial class NUM_INVENTORY_INFO;
[MemoryPackable] public partial class NUM_MAIL_INFO;
[MemoryPackable] public partial class NUM_QUEST_INFO;
[MemoryPackable] public partial class PRISONER_BRIEF_INFO;
[MemoryPackable] public partial class SPYING_INFO;
[MemoryPackable] public partial class TASK_INFO;
[MemoryPackable] public partial class TROOP_INFO;
[MemoryPackable] public partial class WEALTH_INFO;
