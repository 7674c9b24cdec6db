/*
 * Carries the messages for paying gold into the bank and taking it out. A withdrawal sends nothing
 * but the token, and its answer tells the gold gained.
 */
namespace Tavrin.Packet;

/// <summary>
/// The values number the terms and are not days: 14 days is 1.
/// </summary>
public enum DEPOSIT_TYPE
{
    DEPOSIT_TYPE_7_DAYS = 0,
    DEPOSIT_TYPE_14_DAYS = 1,
    DEPOSIT_TYPE_30_DAYS = 2,
}

public partial class DEPOSIT_REQ : IProtocol
{
    public string authToken = "";
    public int type;
    public int balance;
}

public partial class DEPOSIT_RES : IProtocol
{
    public int err;
}

public partial class WITHDRAW_REQ : IProtocol
{
    public string authToken = "";
}

public partial class WITHDRAW_RES : IProtocol
{
    public int err;
    public int gain_gold;
}
