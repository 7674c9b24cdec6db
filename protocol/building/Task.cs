/*
 * Carries the castle's timed tasks and the messages that cancel, finish or speed them up. Those
 * requests name a task by task_uid, and their answers hold err alone. The task itself, as a
 * TASK_INFO, comes with UPDATE_TASK_NOTI.
 */
namespace Tavrin.Packet;

/// <summary>One timed task of the castle.</summary>
public partial class TASK_INFO
{
    public ulong task_uid;
    public ulong dominion_uid;
    public int empire_code;
    public int task_type;
    public int task_slot;
    public int task_value;
    public string task_param = "";
    /// <summary>
    /// Nothing in this class ties the total time to the finish time, so code that changes one has
    /// to keep the other in step.
    /// </summary>
    public ulong task_total_time;
    public ulong task_finish_time;
    public ulong help_uid;
    public int task_state;
    public WEALTH_INFO? resources;
}

public enum TASK_TYPE
{
    TASK_TYPE_BUILD = 0,
    TASK_TYPE_RESEARCH = 1,
    TASK_TYPE_TRAINING_TROOPS = 2,
    TASK_TYPE_DEPOSIT = 3,
    TASK_TYPE_REPAIR_WALL = 4,
    TASK_TYPE_HEAL_TROOPS = 5,
    TASK_TYPE_ADVANCED_BUILD = 6,
}

/// <summary>
/// The numbers have a gap, from 1 to 99, so they can't serve as indexes or be counted through.
/// </summary>
public enum TASK_STATE
{
    TASK_STATE_WORK = 0,
    TASK_STATE_FINISHED = 1,
    TASK_STATE_CANCELED = 99,
}

public partial class CANCEL_TASK_REQ : IProtocol
{
    public string authToken = "";
    public ulong task_uid;
}

public partial class CANCEL_TASK_RES : IProtocol
{
    public int err;
}

public partial class FREE_COMPLETE_REQ : IProtocol
{
    public string authToken = "";
    public ulong task_uid;
}

public partial class FREE_COMPLETE_RES : IProtocol
{
    /// <summary>
    /// Has no task_uid, so with several requests under way the receiver can't tell from the fields
    /// which task is meant.
    /// </summary>
    public int err;
}

public partial class INSTANT_COMPLETE_TASK_REQ : IProtocol
{
    public string authToken = "";
    public ulong task_uid;
}

public partial class INSTANT_COMPLETE_TASK_RES : IProtocol
{
    public int err;
}

public partial class SPEED_UP_TASK_REQ : IProtocol
{
    public string authToken = "";
    public ulong task_uid;
    public uint item_code;
    public int item_amount;
}

public partial class SPEED_UP_TASK_RES : IProtocol
{
    public int err;
}

public partial class UPDATE_TASK_NOTI : IProtocol
{
    public int err;
    public ulong uid;
    public int task_noti_type;
    public TASK_INFO? task_info;
}
