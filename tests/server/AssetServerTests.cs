/*
 * Downloads files from a running test server's asset port and compares status, length and content
 * with what the test put in the town's folder. A client first fetches url_1.0a.txt, whose text is
 * the base address for the downloads that follow. The second test checks that two files change on
 * their way out to carry the world server's port.
 */
using System.Net;

namespace Tests.ServerSide;

public class AssetServerTests
{
    [Fact]
    public async Task Files_come_whole_with_their_length_and_nothing_outside_the_folder()
    {
        using var town = new TestServer();
        using var client = new HttpClient { BaseAddress = new($"http://localhost:{town.Server.AssetPort}/") };
        var folder = Directory.CreateDirectory(Path.Combine(town.Folder, "Android.bundle"));
        // The cast keeps the low eight bits, so the content repeats 0 to 255 and a shifted or lost
        // piece would show.
        byte[] content = [.. Enumerable.Range(0, 1_000_000).Select(number => (byte)number)];
        await File.WriteAllBytesAsync(Path.Combine(folder.FullName, "map data.bndl"), content);

        // Nobody answers questions here.
        Assert.Equal(HttpStatusCode.NotFound, (await client.GetAsync("support.txt")).StatusCode);
        string address = await client.GetStringAsync("url_1.0a.txt");
        using var answer = await client.GetAsync(new Uri(address + "Android.bundle/map%20data.bndl"));
        Assert.Equal(content.Length, answer.Content.Headers.ContentLength);
        Assert.Equal(content, await answer.Content.ReadAsByteArrayAsync());

        // %2f is an encoded slash, so these paths would climb out of the folder, or start at the
        // root, once decoded.
        foreach (string path in (string[])["missing", "..%2f..%2f..%2f..%2fetc%2fhostname", "%2fetc%2fhostname"])
            Assert.Equal(HttpStatusCode.NotFound, (await client.GetAsync(new Uri(address + path))).StatusCode);
    }

    [Fact]
    public async Task The_world_servers_own_port_stands_in_what_clients_download()
    {
        using var town = new TestServer();
        string folder = Directory.CreateDirectory(Path.Combine(town.Folder, "Android.bundle")).FullName, print = new('f', 32);
        await File.WriteAllTextAsync(Path.Combine(folder, "textdata.bndl"), "before 127.0.0.1:00000 after");
        await File.WriteAllTextAsync(Path.Combine(folder, "Android.bundle"), $"mapdata.bndl^{print}\ntextdata.bndl^{print}\n");

        using var client = new HttpClient { BaseAddress = new($"http://localhost:{town.Server.AssetPort}/Android.bundle/") };
        // Five digits fill the five zeros exactly, so the file keeps its length; port 8080 would
        // become 08080.
        string port = $"{town.Server.WorldPort:00000}";
        Assert.Equal($"before 127.0.0.1:{port} after", await client.GetStringAsync("textdata.bndl"));
        // The textdata line loses five characters of its print and gains the five of the port, so
        // it stays 32 long; the mapdata line is untouched.
        Assert.Equal($"mapdata.bndl^{print}\ntextdata.bndl^{print[5..]}{port}\n", await client.GetStringAsync("Android.bundle"));
    }
}
