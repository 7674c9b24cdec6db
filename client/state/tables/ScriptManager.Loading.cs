using System.Text.Json;

namespace Tavrin;

// The load of the tables, in small parts, so that the title screen keeps moving.
public sealed partial class ScriptManager
{
    const float Step = 1 / 68f, End = 0.5f;
    const long FrameTime = 10;

    /// <summary>Sets <see cref="ResourceManager.initResourceComplete"/> when every table was good; otherwise it can be started again.</summary>
    public IEnumerator<Wait> LoadTable(UIProgressBar progressBarLoading)
    {
        if (LoadComplate) yield break;
        LoadComplate = true;
        var assets = GameManagerContainer.Instance.ResourceManager;
        long shown = Environment.TickCount64;
        foreach (var (name, _) in TableNames.All)
        {
            if (!ReadAsset(name))
            {
                LoadComplate = false;
                yield break;
            }
            if (progressBarLoading.Alive()) progressBarLoading.Value += Step;
            if (Environment.TickCount64 - shown < FrameTime) continue;
            yield return Wait.Frame;
            shown = Environment.TickCount64;
        }
        // An empty word would mask the gaps between all letters.
        abuseTexts = [.. (assets.LoadTextAsset("abuse_text", ResourceManager.TextData) ?? "").Split(',').Where(word => word.Length > 0)];
        mData.BuildIndexes();
        if (progressBarLoading.Alive()) progressBarLoading.Value = End;
        assets.initResourceComplete = true;
    }

    bool ReadAsset(string name)
    {
        try
        {
            if (Stage.Assets.Data(AssetKind.Text, name, ResourceManager.TextData) is { } json)
            {
                mData.Add(name, json.Span);
                return true;
            }
            Log.Error($"the table {name} is missing");
        }
        catch (JsonException e) { Log.Error($"the table {name} cannot be read: {e.Message}"); }
        return false;
    }
}
