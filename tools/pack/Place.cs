namespace Pack;

/// <summary>The folder a pack goes to. What an earlier pack put there makes room; nothing else is ever touched.</summary>
public sealed class Place
{
    private const string List = "contents.txt";
    /// <summary>The first line of the list: other files may have its name.</summary>
    private const string Mark = "# The files of a Tavrin pack. The next pack into this folder takes them away.";

    private readonly string _folder;
    private readonly string[] _earlier = [];

    public Place(string folder)
    {
        _folder = folder;
        string list = Path.Combine(folder, List);
        if (File.Exists(list) && File.ReadAllLines(list) is [Mark, .. var listed]) _earlier = [.. listed.Where(IsInside)];
        else if (File.Exists(folder) || Directory.Exists(folder) && Directory.EnumerateFileSystemEntries(folder).Any())
            throw new PackException($"{folder} holds other things; choose an empty or a new folder.");
    }

    /// <summary>Puts everything from a folder here, with a list of it for the next time.</summary>
    public void Fill(string made)
    {
        string[] files = [.. Directory.GetFiles(made, "*", SearchOption.AllDirectories).Select(f => Path.GetRelativePath(made, f).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)];
        if (files.Except(_earlier).FirstOrDefault(f => Path.Exists(Path.Combine(_folder, f))) is { } foreign)
            throw new PackException($"{foreign} in {_folder} is not from a pack; it would be lost.");
        foreach (string file in _earlier) File.Delete(Path.Combine(_folder, file));
        Directory.CreateDirectory(_folder);
        // Written first: should the disk be full, the next pack knows what to take away.
        File.WriteAllLines(Path.Combine(_folder, List), files.Prepend(Mark));
        foreach (string file in files)
        {
            string to = Path.Combine(_folder, file);
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Move(Path.Combine(made, file), to);
        }
        foreach (string left in _earlier.Select(Path.GetDirectoryName).OfType<string>().Distinct().OrderByDescending(d => d.Length)) RemoveEmpty(left);
    }

    private void RemoveEmpty(string inside)
    {
        for (string? at = inside; at is { Length: > 0 }; at = Path.GetDirectoryName(at))
        {
            string folder = Path.Combine(_folder, at);
            if (!Directory.Exists(folder)) continue;
            if (Directory.EnumerateFileSystemEntries(folder).Any()) return;
            Directory.Delete(folder);
        }
    }

    private static bool IsInside(string file) => file.Length > 0 && !Path.IsPathRooted(file) && !file.Split('/', '\\').Contains("..");
}
