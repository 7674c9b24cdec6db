namespace Tavrin;

/// <summary>Brings the asset bundles up to date, opens them and hands out what they hold.</summary>
public sealed partial class ResourceManager : Component
{
    public const string TextData = "textdata.bndl", FieldObjects = "fieldobjects.bndl";
    const string Platform = "Android.bundle";

    /// <param name="broken">False asks for consent to load that many bundles; true says that something failed.</param>
    public delegate void NeedDownloadDelegate(bool broken, int count);

    /// <summary>Every bundle is open.</summary>
    public bool loadComplete;
    /// <summary>The design tables are read.</summary>
    public bool initResourceComplete;
    /// <summary>Set by the title screen to let the download start.</summary>
    public bool isConfirmDownload;

    MapsPool mapPool = null!;
    UIProgressBar progressBarLoading = null!;
    NeedDownloadDelegate needDownloadDelegate = null!;
    bool loading;

    /// <summary>Everything has been loaded once; nothing is loaded again.</summary>
    public bool Initialized { get; private set; }

    protected override void OnWake() => mapPool = Node.Get<MapsPool>() ?? Node.Add<MapsPool>();

    /// <summary>Set when the disk would not take what was downloaded.</summary>
    public Exception? Refusal { get; private set; }

    public bool IsAllBundleLoadedComplete() => loadComplete && initResourceComplete;

    public MapsPool GetMapsPool() => mapPool;

    public void StartLoadBundles(UIProgressBar progressBarLoading, NeedDownloadDelegate needDownloadDelegate)
    {
        (this.progressBarLoading, this.needDownloadDelegate) = (progressBarLoading, needDownloadDelegate);
        if (Initialized || loading) return;
        loading = true;
        StartRoutine(CoLoadAssetBundles());
    }

    void Break()
    {
        loading = false;
        needDownloadDelegate(true, 0);
    }

    void ShowProgress(float value, string stage, int number, int count)
    {
        if (!progressBarLoading.Alive()) return;
        progressBarLoading.Value = value;
        if (progressBarLoading.Label is { } label) label.Text = $"{Game.Text(stage)} ({number}/{count})";
    }
}
