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
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Refuse(e); }
        download = stage.Services.Http.GetInBlocks(address, Store, Finish);
    }

    /// <summary>Why the disk does not take it.</summary>
    public Exception? Refusal { get; private set; }

    public string File { get; }
    public bool Done { get; private set; }
    public bool Complete { get; private set; }
    public float Progress => download.Progress;

    void Store(ReadOnlyMemory<byte> block)
    {
        try { (stream ?? throw new IOException("no file")).Write(block.Span); }
        catch (IOException e)
        {
            Refuse(e);
            throw;
        }
    }

    void Refuse(Exception e)
    {
        Refusal ??= e;
        Log.Warning($"A bundle cannot be stored: {e.Message}");
    }

    void Finish(Download d)
    {
        try
        {
            stream?.Flush(true);
            Complete = d.Error == null && d.Received > 0 && d.Received == d.Length;
        }
        catch (IOException e) { Refuse(e); }
        try
        {
            stream?.Dispose();
            // On a full disk a part of a file is in everybody's way.
            if (!Complete) System.IO.File.Delete(File);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Refuse(e); }
        Done = true;
    }
}
