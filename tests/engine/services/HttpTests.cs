/*
 * Tests downloads against a small server on this machine, and the check that links go through. A
 * test starts Answer first, then asks for Address and steps the stage with RunUntil until the
 * download is done. The answer task gives back the request lines, so that sent headers can be
 * checked.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tests;

public sealed class HttpTests : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one; Address can name it because the constructor has
    /// started the server by then.
    /// </summary>
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);
    private readonly Stage _stage = new();

    public HttpTests() => _server.Start();
    public void Dispose() => _server.Dispose();

    private string Address => $"http://127.0.0.1:{((IPEndPoint)_server.LocalEndpoint).Port}/x";

    /// <summary>Answers one request with these bytes and hangs up.</summary>
    private Task<string> Answer(string head, byte[] body) => Task.Run(async () =>
    {
        using var client = await _server.AcceptTcpClientAsync();
        var stream = client.GetStream();
        using var reader = new StreamReader(stream, leaveOpen: true);
        var asked = new StringBuilder();
        while (await reader.ReadLineAsync() is { Length: > 0 } line) asked.AppendLine(line);
        // The request is read up to its empty line before the reply goes out, and head may carry
        // further header lines after the status.
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {head}\r\nConnection: close\r\n\r\n"));
        await stream.WriteAsync(body);
        return asked.ToString();
    });

    /// <summary>
    /// The sleep gives the network real time between steps. After 20,000 steps without an end the
    /// check fails instead of looping on.
    /// </summary>
    private void RunUntil(Download d)
    {
        for (int i = 0; i < 20_000 && !d.Done; i++)
        {
            _stage.Step(0.02f);
            Thread.Sleep(1);
        }
        Assert.True(d.Done);
    }

    [Fact]
    public async Task A_large_answer_comes_in_blocks_over_several_frames()
    {
        var body = new byte[1_300_000];
        new Random(1).NextBytes(body);
        var answer = Answer($"200 OK\r\nContent-Length: {body.Length}", body);
        var got = new MemoryStream();
        var frames = new List<long>();
        int thread = Environment.CurrentManagedThreadId;
        var d = _stage.Services.Http.GetInBlocks(Address, block =>
        {
            // Blocks must arrive on the thread that steps the stage. Nothing is awaited before
            // RunUntil, so that is still the thread noted above.
            Assert.Equal(thread, Environment.CurrentManagedThreadId);
            Assert.True(block.Length <= Http.BlockSize);
            got.Write(block.Span);
            frames.Add(_stage.Clock.Frame);
        });
        RunUntil(d);
        await answer;
        Assert.Null(d.Error);
        Assert.Equal((1f, body.LongLength), (d.Progress, d.Length));
        Assert.Equal(body, got.ToArray());
        Assert.Equal(3, frames.Distinct().Count());
    }

    /// <summary>
    /// The first answer promises 100 bytes and hangs up after 2; the second is whole but refused.
    /// Both must set Error and still call back, or the asker would wait on.
    /// </summary>
    [Theory]
    [InlineData("200 OK\r\nContent-Length: 100")]
    [InlineData("404 Not Found\r\nContent-Length: 2")]
    public async Task A_cut_or_refused_answer_is_an_error(string head)
    {
        var answer = Answer(head, "no"u8.ToArray());
        bool told = false;
        var d = _stage.Services.Http.Get(Address, _ => told = true, ("Accept-Language", "ko"));
        RunUntil(d);
        Assert.Contains("Accept-Language: ko", await answer);
        Assert.NotNull(d.Error);
        Assert.True(told);
    }

    /// <summary>
    /// The scheme decides: https and mailto pass, even with a blank in the address, while file,
    /// javascript and a bare path do not.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/a b", true)]
    [InlineData("mailto:help@example.com", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("/bin/sh", false)]
    public void Only_web_and_mail_links_open(string link, bool safe) => Assert.Equal(safe, Machine.IsSafeLink(link, out _));
}
