namespace Tavrin;

/// <summary>How many of each kind of troops march: never more than are at home, and together never more than a march may have.</summary>
public sealed class TroopChoice
{
    readonly Dictionary<int, long> chosen = [];

    /// <summary>The strongest tier first, and within it by kind.</summary>
    public IReadOnlyList<TROOP_INFO> AtHome { get; private set; } = [];
    public long Most { get; private set; }
    public long Total { get; private set; }

    /// <summary>The amounts are those of <see cref="Fill"/>, untouched since.</summary>
    public bool IsFilled { get; private set; }

    public long this[int code] => chosen.GetValueOrDefault(code);

    public List<TROOP_INFO> Troops =>
        [.. AtHome.Where(t => this[(int)t.troop_code] > 0).Select(t => new TROOP_INFO { troop_code = t.troop_code, amount = this[(int)t.troop_code] })];

    /// <summary>Takes over who is at home now. What was chosen stays as far as it is still there.</summary>
    /// <returns>Whether something has changed.</returns>
    public bool Follow(IEnumerable<TROOP_INFO> atHome, long most)
    {
        List<TROOP_INFO> now = [.. atHome.Where(t => t.amount > 0).OrderByDescending(t => Common.GetTroopTier((int)t.troop_code))
            .ThenBy(t => Common.GetTroopType((int)t.troop_code))];
        if (Most == most && now.Select(Pair).SequenceEqual(AtHome.Select(Pair))) return false;
        (AtHome, Most) = (now, most);
        var before = new Dictionary<int, long>(chosen);
        Clear();
        foreach (var t in now) Take(t, before.GetValueOrDefault((int)t.troop_code));
        return true;

        static (uint, long) Pair(TROOP_INFO t) => (t.troop_code, t.amount);
    }

    /// <summary>Sets one kind by hand; the others keep what they have.</summary>
    public void Set(int code, long amount)
    {
        if (AtHome.FirstOrDefault(t => t.troop_code == code) is not { } troop) return;
        IsFilled = false;
        Take(troop, amount);
    }

    /// <param name="wanted">How many of a kind are of use next to those chosen before; without it all are.</param>
    public void Fill(Func<int, long>? wanted = null)
    {
        Clear();
        foreach (var t in AtHome) Take(t, wanted?.Invoke((int)t.troop_code) ?? t.amount);
        IsFilled = true;
    }

    public void Clear()
    {
        chosen.Clear();
        (Total, IsFilled) = (0, false);
    }

    void Take(TROOP_INFO troop, long amount)
    {
        int code = (int)troop.troop_code;
        long others = Total - this[code];
        chosen[code] = Math.Clamp(amount, 0, Math.Min(troop.amount, Math.Max(Most - others, 0)));
        Total = others + chosen[code];
    }
}
