namespace Engine;

/// <summary>A download under way. It changes on the main thread only, also when its asker is long gone.</summary>
public sealed class Download : Operation
{
    internal readonly CancellationTokenSource Stop = new();

    /// <summary>The server's answer code; 0 while there is none.</summary>
    public int Status { get; internal set; }
    /// <summary>None when the server does not say; <see cref="Operation.Progress"/> then stays 0 until the end.</summary>
    public long? Length { get; internal set; }
    public long Received { get; internal set; }
    /// <summary>The whole answer; empty when it went out in blocks.</summary>
    public byte[] Bytes { get; internal set; } = [];
    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);

    public void Cancel() => Stop.Cancel();

    internal void Finish(string? error)
    {
        Error = error;
        if (error == null) Progress = 1;
        Done = true;
    }
}

/// <summary>Reads from web servers in the background. Certificates are always checked.</summary>
public sealed class Http(Stage stage)
{
    public const int BlockSize = 512000;
    private const int MostBytes = 256 << 20;

    // No proxy leads to this machine's own servers.
    private static readonly HttpClient s_client = Client(proxy: true), s_direct = Client(proxy: false);
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(30);

    private static HttpClient Client(bool proxy) =>
        new(new SocketsHttpHandler { ConnectTimeout = TimeSpan.FromSeconds(15), UseProxy = proxy }) { Timeout = Timeout.InfiniteTimeSpan };

    /// <param name="done">Called once on the main thread, whatever the end.</param>
    public Download Get(string address, Action<Download>? done = null, params (string Name, string Value)[] headers)
    {
        var whole = new MemoryStream();
        return Start(address, headers, block =>
        {
            if (whole.Length + block.Length > MostBytes) throw new IOException("the answer is too long");
            whole.Write(block.Span);
        }, d =>
        {
            d.Bytes = whole.ToArray();
            done?.Invoke(d);
        });
    }

    /// <summary>
    /// Hands over blocks of at most <see cref="BlockSize"/> bytes as they come, one a frame. The next one is read when
    /// the last was taken. An answer shorter than announced is an error.
    /// </summary>
    public Download GetInBlocks(string address, Action<ReadOnlyMemory<byte>> block, Action<Download>? done = null) => Start(address, [], block, done);

    private Download Start(string address, (string Name, string Value)[] headers, Action<ReadOnlyMemory<byte>> block, Action<Download>? done)
    {
        var d = new Download();
        _ = Task.Run(async () =>
        {
            string? error = null;
            try { await Read(d, address, headers, block); }
            catch (OperationCanceledException) { error = d.Stop.IsCancellationRequested ? "cancelled" : "no answer"; }
            catch (Exception e) when (e is HttpRequestException or IOException or UriFormatException or InvalidOperationException or FormatException
                or ArgumentException or NotSupportedException)
            { error = e.Message; }
            stage.Post(() =>
            {
                d.Finish(error);
                done?.Invoke(d);
            });
        });
        return d;
    }

    private async Task Read(Download d, string address, (string Name, string Value)[] headers, Action<ReadOnlyMemory<byte>> block)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(d.Stop.Token);
        patience.CancelAfter(s_patience);
        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        foreach (var (name, value) in headers) request.Headers.TryAddWithoutValidation(name, value);
        var client = request.RequestUri is { IsAbsoluteUri: true, IsLoopback: true } ? s_direct : s_client;
        using var answer = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token);
        long? length = answer.Content.Headers.ContentLength;
        await OnMainThread(() => (d.Status, d.Length) = ((int)answer.StatusCode, length));
        answer.EnsureSuccessStatusCode();
        await using var stream = await answer.Content.ReadAsStreamAsync(patience.Token);
        var buffer = new byte[BlockSize];
        while (true)
        {
            patience.CancelAfter(s_patience);
            int n = await stream.ReadAtLeastAsync(buffer, buffer.Length, false, patience.Token);
            if (n == 0) break;
            patience.CancelAfter(Timeout.InfiniteTimeSpan);
            await OnMainThread(() =>
            {
                block(buffer.AsMemory(0, n));
                d.Received += n;
                if (length > 0) d.Progress = Math.Min(1, (float)d.Received / length.Value);
            });
        }
        if (length is { } all && d.Received < all) throw new IOException("the answer was cut short");
    }

    private async Task OnMainThread(Action work)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        stage.Post(() =>
        {
            try
            {
                work();
                done.SetResult();
            }
            catch (Exception e) { done.SetException(new IOException(e.Message, e)); }
        });
        await done.Task;
    }
}
