using Rules;

namespace Server;

/// <summary>Whether a battle costs the loser a hero, and whom it frees.</summary>
public static class Captures
{
    /// <summary>The winner may catch one hero of the party that lost, when his prison has a place for him.</summary>
    public static void TryCapture(Battles.Over battle, Turn turn)
    {
        var (captor, loser) = battle.AttackerWon ? (battle.Attacker, battle.Defender) : (battle.Defender, battle.Attacker);
        // A defender's heroes may be out on a march of their own.
        bool fought = battle.AttackerWon ? Marches.HasHeroesAtHome(loser, turn) : battle.March.with_hero == 1;
        var rules = turn.RulesOf(captor);
        if (fought && loser.Party.Count > 0 && captor.Captives.Count(one => !one.Works) < (int)rules.Ability(AbilityCode.PrisonCapacity)
            && turn.Random.Next(100) < rules.Ability(AbilityCode.CaptureHeroRate))
            Prisoners.Capture(captor, loser, Heroes.Find(loser, loser.Party[turn.Random.Next(loser.Party.Count)]), turn);
    }

    /// <summary>Whoever has beaten a captor in his castle takes his heroes home, from the cell or from work.</summary>
    internal static void Rescue(Castle lord, Castle captor, Turn turn)
    {
        foreach (var captive in captor.Captives.FindAll(one => one.Owner == lord.Uid))
        {
            var hero = Prisoners.HeroOf(captive, turn).Hero;
            Prisoners.SetFree(captor, captive, turn);
            Heroes.Rejoin(lord, hero, turn);
        }
    }
}
