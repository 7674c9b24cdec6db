using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>
/// Small values kept between runs, readable by the user only. A flush writes a new file and puts it in the old one's
/// place, so that a crash leaves either of them whole.
/// </summary>
public sealed class Settings
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    private readonly string _path;
    private readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);
    private bool _changed;

    public Settings(string path)
    {
        _path = path;
        try
        {
            if (!File.Exists(path)) return;
            foreach (var (key, value) in JsonSerializer.Deserialize(File.ReadAllBytes(path), SettingsFile.Default.SortedDictionaryStringString) ?? []) _values[key] = value;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning("The settings cannot be read; defaults are used.");
            _values.Clear();
        }
    }

    /// <summary>Where they are kept; other files that last belong there too.</summary>
    public string Folder => Path.GetDirectoryName(Path.GetFullPath(_path))!;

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
            _changed = false;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The settings were not saved: {e.Message}");
            return false;
        }
    }
}

/// <summary>Read and written by code made beforehand: looking the types up would hold up the first picture.</summary>
[JsonSerializable(typeof(SortedDictionary<string, string>))]
internal sealed partial class SettingsFile : JsonSerializerContext;
