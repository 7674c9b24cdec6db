/*
 * Answers HTTP requests on one socket, one after another, with files from a folder and a couple of
 * texts held in memory. Serve loops: ReadRequest takes the head of the next request out of the
 * pipe and returns its first line, and Answer writes the reply and says whether to go on. Find
 * turns the target into a path inside the folder, and files that name the world's address pass
 * through WorldAddress first. The connection ends when either method gives up or the client goes.
 */
using System.IO.Pipelines;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;

namespace Server;

/// <summary>Gives out the files of one folder over HTTP, whole and with their length.</summary>
internal sealed partial class AssetServer(string folder, WorldAddress world, string support)
{
    private const int LongestRequest = 8192;
    private const string SupportFile = "/support.txt";
    /// <summary>
    /// The separator at the end matters to Find: with a bare /data as the prefix, a path in
    /// /data-old would pass for one inside the folder.
    /// </summary>
    private readonly string _root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;

    public async Task Serve(Socket socket)
    {
        socket.NoDelay = true;
        await using var stream = new NetworkStream(socket, ownsSocket: true);
        var reader = PipeReader.Create(stream);
        try
        {
            string address = $"http://{socket.LocalEndPoint}/";
            while (await ReadRequest(reader) is { } request && await Answer(stream, request, address))
            {
            }
        }
        catch (IOException)
        {
            // The client has gone.
        }
        await reader.CompleteAsync();
    }

    /// <summary>The request line; its headers say nothing that matters here.</summary>
    private static async ValueTask<string?> ReadRequest(PipeReader reader)
    {
        while (true)
        {
            var result = await reader.ReadAsync();
            // Latin-1 makes one character of each byte, so an index in the text is also an offset
            // in the buffer.
            string text = Encoding.Latin1.GetString(result.Buffer.Slice(0, Math.Min(result.Buffer.Length, LongestRequest)));
            int end = text.IndexOf("\r\n\r\n", StringComparison.Ordinal);
            if (end >= 0)
            {
                reader.AdvanceTo(result.Buffer.GetPosition(end + 4));
                return text[..text.IndexOf('\r')];
            }
            if (result.IsCompleted || text.Length == LongestRequest)
                return null;
            // Nothing is consumed but the whole buffer is marked as examined, so the next read
            // waits for new bytes instead of returning the same ones.
            reader.AdvanceTo(result.Buffer.Start, result.Buffer.End);
        }
    }

    /// <summary>False when the client asks for more than this server can do.</summary>
    private async Task<bool> Answer(NetworkStream stream, string request, string address)
    {
        if (request.Split(' ') is not ["GET" or "HEAD", var target, _])
        {
            await WriteHead(stream, "400 Bad Request", 0);
            return false;
        }
        if ((VersionFile().IsMatch(target) ? address : target == SupportFile && support.Length > 0 ? support : null) is { } told)
        {
            byte[] text = Encoding.UTF8.GetBytes(told);
            await WriteHead(stream, "200 OK", text.Length);
            await stream.WriteAsync(text);
            return true;
        }
        if (Find(target) is not { } path)
        {
            await WriteHead(stream, "404 Not Found", 0);
            return true;
        }
        // Fill writes into the array it gets, so such a file is loaded whole; others are streamed
        // from disk.
        await using Stream file = WorldAddress.IsNamedIn(path) ? new MemoryStream(world.Fill(await File.ReadAllBytesAsync(path))) : File.OpenRead(path);
        await WriteHead(stream, "200 OK", file.Length);
        if (request.StartsWith("GET", StringComparison.Ordinal))
            await file.CopyToAsync(stream);
        return true;
    }

    /// <summary>A client of any version first asks where its files are: here.</summary>
    [GeneratedRegex(@"^/url_[^/]*\.txt$")]
    private static partial Regex VersionFile();

    private string? Find(string target)
    {
        string name = Uri.UnescapeDataString(target.Split('?')[0]).TrimStart('/');
        if (name.Contains('\0'))
            return null;
        string path = Path.GetFullPath(Path.Combine(_root, name));
        // Compared after GetFullPath has resolved any .. in the name, so the test sees where the
        // path really leads.
        return path.StartsWith(_root, StringComparison.Ordinal) && File.Exists(path) ? path : null;
    }

    private static ValueTask WriteHead(NetworkStream stream, string status, long length) =>
        stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Type: application/octet-stream\r\nContent-Length: {length}\r\n\r\n"));
}
