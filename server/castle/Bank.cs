using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Gold put away for a term. A matured deposit waits until it is collected.</summary>
public static class Bank
{
    private const int Least = 10000, Day = 86400;
    private static readonly int[] s_days = [7, 14, 30];
    private static readonly int[] s_rates = [AbilityCode.Rate7Days, AbilityCode.Rate14Days, AbilityCode.Rate30Days];

    public static DEPOSIT_RES Deposit(DEPOSIT_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        turn.Require(request.type >= 0 && request.type < s_days.Length, ERRCODE.FAIL_INVALID_PARAMETER);
        turn.Require(castle.Deposit == 0 && !castle.Works(TASK_TYPE.TASK_TYPE_DEPOSIT), ERRCODE.FAIL_ALREADY_WORK);
        var rules = turn.RulesOf(castle);
        turn.Require(request.balance >= Least && request.balance <= rules.Ability(AbilityCode.DepositLimit), ERRCODE.FAIL_EXCEED_DEPOSIT_LIMIT);
        // The rate of the day of the deposit counts, whatever the bank grows to.
        int gain = (int)(request.balance * (double)rules.Ability(s_rates[request.type]) / 100);
        Tasks.Start(castle, new()
        {
            task_type = (int)TASK_TYPE.TASK_TYPE_DEPOSIT, task_slot = request.type, task_value = request.balance + gain,
            resources = new() { gold = request.balance },
        }, s_days[request.type] * Day, turn);
        return new();
    }

    public static void Mature(Tasks.Finished done, Turn turn)
    {
        if (!done.Task.Is(TASK_TYPE.TASK_TYPE_DEPOSIT)) return;
        done.Castle.Deposit = done.Task.task_value;
        ShowState(done.Castle, turn);
    }

    /// <summary>The client asks again and again while the bank stands open, so a second time is simply refused.</summary>
    public static WITHDRAW_RES Withdraw(WITHDRAW_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        turn.Require(castle.Deposit > 0, ERRCODE.FAIL_NO_DEPOSIT);
        int gain = (int)castle.Deposit;
        castle.Deposit = 0;
        Stores.Gain(castle, new() { gold = gain }, turn);
        ShowState(castle, turn);
        return new() { gain_gold = gain };
    }

    private static void ShowState(Castle castle, Turn turn)
    {
        if (castle.Buildings.Find(one => one.building_code == BuildingCode.Bank) is not { } bank) return;
        bank.state = (uint)Buildings.StateOf(castle, bank);
        Buildings.Tell(castle, bank, turn);
    }
}
