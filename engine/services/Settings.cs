using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>
/// Small values kept between runs, readable by the user only. A flush writes a new file and puts it in the old one's
/// place, so that a crash leaves either of them whole. A spare copy lies beside it.
/// </summary>
public sealed class Settings
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;
    private const int Tries = 20, BetweenTries = 100;

    private readonly string _path;
    private readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);
    private bool _changed;

    /// <exception cref="IOException">Another program holds the file, and does not let go of it.</exception>
    public Settings(string path)
    {
        _path = path;
        if (!Read(path))
        {
            Log.Warning("The settings are damaged; their spare copy is used.");
            File.Move(path, $"{path}.damaged-{SystemTime.UnixSeconds}", true);
        }
        if (File.Exists(path)) return;
        _changed = File.Exists(Spare) && Read(Spare);
    }

    /// <summary>Where they are kept; other files that last belong there too.</summary>
    public string Folder => Path.GetDirectoryName(Path.GetFullPath(_path))!;

    private string Spare => _path + ".spare";

    public bool Has(string key) => _values.ContainsKey(key);
    public string Get(string key, string absent = "") => _values.GetValueOrDefault(key, absent);
    public int Get(string key, int absent) => _values.TryGetValue(key, out string? v) && int.TryParse(v, out int i) ? i : absent;
    public void Set(string key, int value) => Set(key, value.ToString());

    public void Set(string key, string value)
    {
        if (_values.TryGetValue(key, out string? old) && old == value) return;
        _values[key] = value;
        _changed = true;
    }

    public void Delete(string key) => _changed |= _values.Remove(key);

    /// <summary>Writes what has changed; false when the disk refuses.</summary>
    public bool Flush()
    {
        if (!_changed) return true;
        string next = _path + ".new";
        try
        {
            Directory.CreateDirectory(Folder);
            File.Delete(next);
            var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerOnly;
            using (var file = new FileStream(next, options))
            {
                JsonSerializer.Serialize(file, _values, SettingsFile.Default.SortedDictionaryStringString);
                file.Flush(true);
            }
            File.Move(next, _path, true);
            File.Copy(_path, Spare, true);
            _changed = false;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The settings were not saved: {e.Message}");
            return false;
        }
    }

    /// <summary>False when the file is damaged. One that is only busy, as for a backup, is tried again.</summary>
    private bool Read(string path)
    {
        for (int i = 1; ; i++)
        {
            try
            {
                if (!File.Exists(path)) return true;
                var read = JsonSerializer.Deserialize(File.ReadAllBytes(path), SettingsFile.Default.SortedDictionaryStringString);
                if (read == null || read.ContainsValue(null!)) throw new JsonException();
                foreach (var (key, value) in read) _values[key] = value;
                return true;
            }
            catch (JsonException)
            {
                _values.Clear();
                return false;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException && i < Tries) { Thread.Sleep(BetweenTries); }
        }
    }
}

/// <summary>Read and written by code made beforehand: looking the types up would hold up the first picture.</summary>
[JsonSerializable(typeof(SortedDictionary<string, string>))]
internal sealed partial class SettingsFile : JsonSerializerContext;
