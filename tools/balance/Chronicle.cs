/*
 * Passes the server's news of returned marches and finished battles on to the diary of the game it
 * happened in. Begin ties a diary to a game, and both forms of Hear look it up there and do
 * nothing if there is none.
 */
using System.Runtime.CompilerServices;
using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>Writes into a lord's diary what the server tells of marches and battles.</summary>
public static class Chronicle
{
    /// <summary>
    /// Holds its games weakly, so an entry goes when its game does.
    /// </summary>
    private static readonly ConditionalWeakTable<Game, Diary> s_diaries = [];

    /// <summary>
    /// Call once for each game, as Add throws on a second.
    /// </summary>
    internal static void Begin(Diary diary, Turn turn) => s_diaries.Add(turn.Game, diary);

    public static void Hear(Marches.CameHome home, Turn turn)
    {
        if (turn.Game.Castles.Look(home.March.start_dominion_info!.uid) is not { IsNeighbour: false } || !s_diaries.TryGetValue(turn.Game, out var diary))
            return;
        var load = home.March.resources!;
        // In the order of the resource indexes, with gold last, which Worth never asks for.
        long[] amounts = [load.food, load.wood, load.stone, load.iron, load.silver, load.gold];
        switch ((MARCH_TYPE)home.March.march_type)
        {
            case MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES: diary.Gathered(amounts); break;
            case MARCH_TYPE.MARCH_TYPE_ATTACK: diary.Loot += Diary.Worth(r => amounts[r]); break;
            case MARCH_TYPE.MARCH_TYPE_MONSTER when home.March.reward_items is { Count: > 0 } found:
                diary.Beaten[diary.Prey - 1]++;
                // Three packs of 1,000 stone count 3 * 1,000 * 2.
                diary.Spoils += Diary.Worth(r => found.Sum(one => turn.Tables.Item((int)one.item_code) is { } item
                    && item.Int("ability_1") == AbilityCode.Food + r ? one.item_amount * item.Long("value_1") : 0));
                break;
        }
    }

    public static void Hear(Battles.Over battle, Turn turn)
    {
        if (!s_diaries.TryGetValue(turn.Game, out var diary)) return;
        // Index 0 is a win for the lord, hence the swapped numbers below.
        if (!battle.Defender.IsNeighbour) diary.Raids[battle.AttackerWon ? 1 : 0]++;
        else if (!battle.Attacker.IsNeighbour) diary.Battles[battle.AttackerWon ? 0 : 1]++;
    }
}
