namespace Tavrin;

/// <summary>Loads one bundle into a file beside its place. Only a file as long as the server announced is complete.</summary>
sealed class BundleDownload
{
    readonly Download download;
    readonly FileStream? stream;

    public BundleDownload(Stage stage, string address, string file)
    {
        File = file;
        try { stream = System.IO.File.Create(file); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Warning($"A bundle cannot be stored: {e.Message}"); }
        download = stage.Services.Http.GetInBlocks(address, block => (stream ?? throw new IOException("no file")).Write(block.Span), Finish);
    }

    public string File { get; }
    public bool Done { get; private set; }
    public bool Complete { get; private set; }
    public float Progress => download.Progress;

    void Finish(Download d)
    {
        try
        {
            stream?.Flush(true);
            Complete = d.Error == null && d.Received > 0 && d.Received == d.Length;
        }
        catch (IOException e) { Log.Warning($"A bundle cannot be stored: {e.Message}"); }
        stream?.Dispose();
        Done = true;
    }
}
