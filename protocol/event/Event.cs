namespace Tavrin.Packet;

/// <summary>One event with its points and rewards.</summary>
public partial class EVENT_INFO
{
    public ulong event_uid;
    public int event_type;
    public int state;
    public ulong start_datetime;
    public ulong end_datetime;
    public List<EVENT_POINT_INFO>? event_points;
    public List<EVENT_POINT_REWARD_INFO>? event_point_rewards;
    public List<EVENT_RANKING_REWARD_INFO>? event_ranking_rewards;
}

/// <summary>What earns points in an event.</summary>
public partial class EVENT_POINT_INFO
{
    public int point_code;
    public int count;
    public ulong point;
}

/// <summary>The reward for reaching a level of points.</summary>
public partial class EVENT_POINT_REWARD_INFO
{
    public int level;
    public ulong point;
    public List<ITEM_BRIEF_INFO>? rewards;
}

/// <summary>The reward for a range of places.</summary>
public partial class EVENT_RANKING_REWARD_INFO
{
    public int min_ranking;
    public int max_ranking;
    public List<ITEM_BRIEF_INFO>? rewards;
}

/// <summary>One place of an event's ranking.</summary>
public partial class EVENT_RANKING_INFO
{
    public int ranking;
    public DOMINION_BRIEF_INFO? dominion;
    public ulong point;
}

/// <summary>The player's own standing in an event.</summary>
public partial class MY_EVENT_INFO
{
    public ulong point;
    public int ranking;
}

/// <summary>A banner and the package it offers.</summary>
public partial class BANNER_INFO
{
    public string banner_code = "";
    public string gold_package_code = "";
}

/// <summary>An event banner and its clickable area.</summary>
public partial class BANNER_EVENT_INFO
{
    public string bannerURL = "";
    public string linkURL = "";
    public int clickX;
    public int clickY;
    public int clickWidth;
    public int clickHeight;
}

public enum EVENT_STATE
{
    EVENT_STATE_CREATED = 0,
    EVENT_STATE_PROGRESS = 1,
    EVENT_STATE_FINISHED = 99,
}

public enum EVENT_TYPE
{
    EVENT_TYPE_BUILDING = 1,
    EVENT_TYPE_RESEARCH = 2,
    EVENT_TYPE_TRAINING = 3,
}

public partial class GET_MY_EVENT_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_MY_EVENT_LIST_RES : IProtocol
{
    public int err;
    public List<EVENT_INFO>? events;
}

public partial class GET_MY_EVENT_INFO_REQ : IProtocol
{
    public string authToken = "";
    public ulong event_uid;
}

public partial class GET_MY_EVENT_INFO_RES : IProtocol
{
    public int err;
    public MY_EVENT_INFO? my_event_info;
}

public partial class GET_MY_EVENT_INFO_REQ_V2 : IProtocol
{
    public string authToken = "";
    public ulong event_uid;
}

public partial class GET_MY_EVENT_INFO_RES_V2 : IProtocol
{
    public int err;
    public ulong event_uid;
    public MY_EVENT_INFO? my_event_info;
}

public partial class GET_EVENT_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_EVENT_LIST_RES : IProtocol
{
    public int err;
    public List<EVENT_INFO>? events;
}

public partial class GET_EVENT_RANKING_REQ : IProtocol
{
    public string authToken = "";
    public ulong event_uid;
}

public partial class GET_EVENT_RANKING_RES : IProtocol
{
    public int err;
    public EVENT_RANKING_INFO? my_ranking_info;
    public List<EVENT_RANKING_INFO>? event_rankings;
}

public partial class GET_BANNERS_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_BANNERS_RES : IProtocol
{
    public int err;
    public List<BANNER_INFO>? banners;
}
