/*
 * Gets the asset bundles open in two passes that share ahead and loading. ReadAhead opens the
 * copies already on disk in background tasks and registers those of the town. CoLoadAssetBundles
 * waits for these reads, fetches the manifest, downloads what differs and registers the bundles in
 * manifest order. Texts and design tables come last, because they are read out of the opened
 * bundles. Once loading is set the early pass stops; a failure clears it, so that StartLoadBundles
 * can begin again.
 */
namespace Tavrin;

// The way from the asset server to open bundles.
public sealed partial class ResourceManager
{
    readonly record struct BundleVersion(string Name, string Hash);

    /// <summary>
    /// The hash is part of the key, so a bundle read ahead is taken over only while the manifest
    /// lists the same version: with ("a", "1") here and ("a", "2") there, the lookup finds nothing
    /// and the file is read anew.
    /// </summary>
    readonly Dictionary<BundleVersion, Task<Bundle>> ahead = [];

    static BundleFolder LocalBundles()
    {
        var local = new BundleFolder(Path.Combine(Game.Settings.Folder, "AssetBundles", Platform));
        local.Open();
        return local;
    }

    /// <summary>
    /// Opening runs off the caller's thread and an exception stays in the task, so Result is
    /// touched only after IsCompletedSuccessfully.
    /// </summary>
    static Task<Bundle> Read(BundleFolder local, string name) => Task.Run(() => Bundle.Open(local.PathOf(name)));

    /// <summary>Opens what the last run left and readies the town while the first pictures stand; the title takes over what is still current.</summary>
    public void ReadAhead()
    {
        if (loading || Initialized || ahead.Count > 0) return;
        var local = LocalBundles();
        foreach (var (name, hash) in local.Versions) ahead[new(name, hash)] = Read(local, name);
        StartRoutine(coReadAhead());
    }

    IEnumerator<Wait> coReadAhead()
    {
        foreach (string name in town)
        {
            // A name without an entry gives a default pair whose Value is null, so a town bundle
            // that local.Versions did not list is passed over.
            if (ahead.FirstOrDefault(a => a.Key.Name == name).Value is not { } opening) continue;
            while (!opening.IsCompleted) yield return Wait.Frame;
            if (loading) yield break;
            if (opening.IsCompletedSuccessfully && Add(name, opening.Result)) Stage.Assets.Prepare(name);
        }
    }

    IEnumerator<Wait> CoLoadAssetBundles()
    {
        var version = Stage.Services.Http.Get(DataManager.instance!.GetURL());
        yield return version;
        string server = version.Error == null ? version.Text.Trim() + Platform + "/" : "";
        var local = LocalBundles();
        // A file that is being read cannot be replaced everywhere.
        foreach (var opening in ahead.Values) while (!opening.IsCompleted) yield return Wait.Frame;
        var manifest = Stage.Services.Http.Get(server + Platform);
        yield return manifest;
        if (manifest.Error != null || ReadManifest(manifest.Bytes) is not { } bundles)
        {
            Break();
            yield break;
        }

        var changed = bundles.Where(b => !local.Has(b.Name, b.Hash)).ToList();
        if (changed.Count > 0)
        {
            // Cleared before the question goes out, so a consent from an earlier try does not
            // count.
            isConfirmDownload = false;
            needDownloadDelegate(false, changed.Count);
            while (!isConfirmDownload) yield return Wait.Seconds(0.5f);
        }
        int loaded = 0;
        // The index stops at the first failure: with 3 changed bundles and the second failing,
        // loaded stays 1 and complete becomes false.
        for (; loaded < changed.Count; loaded++)
        {
            var download = new BundleDownload(Stage, server + changed[loaded].Name, local.PathOf(changed[loaded].Name) + ".new");
            while (!download.Done)
            {
                ShowProgress(download.Progress, "827", loaded + 1, changed.Count);
                yield return Wait.Frame;
            }
            if (download.Complete && local.Replace(changed[loaded].Name, changed[loaded].Hash, download.File)) continue;
            Log.Error("bundle download error " + changed[loaded].Name);
            Refusal = download.Refusal ?? local.Refusal;
            break;
        }

        bool complete = loaded == changed.Count;
        // Unlike Break this leaves loading true, so no second load can start while the bundles are
        // still being opened.
        if (!complete) needDownloadDelegate(true, 0);
        var openings = bundles.ConvertAll(b => ahead.GetValueOrDefault(b) ?? Read(local, b.Name));
        ahead.Clear();
        for (int i = 0; i < bundles.Count; i++)
        {
            var opening = openings[i];
            while (!opening.IsCompleted) yield return Wait.Frame;
            if (opening.IsCompletedSuccessfully && Add(bundles[i].Name, opening.Result))
            {
                ShowProgress((float)(i + 1) / bundles.Count, "829", i + 1, bundles.Count);
                continue;
            }
            // After a failed download a bundle that will not open is skipped; after a complete one
            // it ends the load.
            if (!complete) continue;
            Log.Error($"bundle has come whole and cannot be opened: {bundles[i].Name}");
            local.ForgetAll();
            Break();
            yield break;
        }
        loading = complete;
        if (!complete) yield break;

        // Set before the texts are read, since IsOpen logs an error while it is false.
        loadComplete = true;
        mapPool.CreateBaseMap();
        // The title goes on moving.
        yield return Wait.Frame;
        if (LoadLocalizationCsv("gamelocalization", TextData) is { } texts) Stage.Localisation.Merge(texts);
        var tables = ScriptManager.instance!;
        yield return tables.StartRoutine(tables.LoadTable(progressBarLoading));
        if (!initResourceComplete)
        {
            // The texts may have been damaged on the way; the next start fetches them again.
            local.Forget(TextData);
            loadComplete = false;
            Break();
            yield break;
        }
        Initialized = true;
    }

    /// <summary>One line for each bundle: its name, "^" and the fingerprint of its version.</summary>
    static List<BundleVersion>? ReadManifest(byte[] file)
    {
        try
        {
            if (Bundle.Open(file).GetText("AssetBundleManifest") is not { } list) return null;
            var bundles = new List<BundleVersion>();
            foreach (string line in list.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            {
                // A line must split into exactly two parts: "a.bndl" and "a^b^c" are refused, and
                // the other lines still count.
                if (line.Split('^') is [var name, var hash] && BundleFolder.IsSafe(name)) bundles.Add(new(name, hash));
                else Log.Warning("The list of bundles names a file that is refused.");
            }
            return bundles;
        }
        catch (InvalidDataException) { return null; }
    }

    bool Add(string name, Bundle bundle)
    {
        try
        {
            Stage.Assets.Add(name, bundle);
            return true;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or FormatException or IndexOutOfRangeException) { return false; }
    }
}
