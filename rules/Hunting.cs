namespace Rules;

/// <summary>A hero as he comes to a monster.</summary>
public readonly record struct Hunter(int Hp, int Attack, int Defense);

/// <summary>A party of heroes against a monster. Nothing is left to chance, and a monster that stands keeps its wounds.</summary>
public static class Hunting
{
    private const int Blows = 20;

    /// <returns>For each hero what he has dealt out and what he has suffered.</returns>
    public static (int Dealt, int Suffered)[] Fight(IReadOnlyList<Hunter> party, int hp, int attack, int defense)
    {
        double[] blow = [.. party.Select(one => Math.Max(Battle.Through(one.Attack, defense), 1))];
        double hit = Math.Max(Battle.Through(attack, party.Average(one => one.Defense)), 1), strength = Math.Max(party.Sum(one => one.Hp), 1);
        double blows = Math.Clamp(Math.Min(Math.Ceiling(hp / blow.Sum()), Math.Floor(strength / hit)), 1, Blows);
        // The last blow finds less to strike at.
        double dealt = Math.Min(blows, hp / blow.Sum()), suffered = Math.Min(blows * hit / strength, 1);
        return [.. party.Select((one, n) => ((int)Math.Ceiling(dealt * blow[n]), (int)(one.Hp * suffered)))];
    }
}
