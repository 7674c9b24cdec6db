namespace Tavrin;

/// <summary>Brings the asset bundles up to date, opens them and hands out what they hold.</summary>
public sealed partial class ResourceManager : Component
{
    const string TextData = "textdata.bndl", FieldObjects = "fieldobjects.bndl";

    /// <summary>Every bundle is open.</summary>
    public bool loadComplete;
    /// <summary>The design tables are read.</summary>
    public bool initResourceComplete;
    /// <summary>Set by the title screen to let the download start.</summary>
    public bool isConfirmDownload;

    /// <param name="broken">False asks for consent to load that many bundles; true says that something failed.</param>
    public delegate void NeedDownloadDelegate(bool broken, int count);

    public bool Initialized { get; private set; }

    public bool IsAllBundleLoadedComplete() => loadComplete && initResourceComplete;
}
