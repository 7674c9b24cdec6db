namespace Bake;

/// <summary>Remembers what the last finished bake was made of.</summary>
public sealed class Stamp(string file, string print)
{
    public bool IsCurrent => File.Exists(file) && File.ReadAllText(file) == print;
    public void Set() => File.WriteAllText(file, print);
}
