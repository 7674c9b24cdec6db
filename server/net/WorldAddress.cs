using System.Text;

namespace Server;

/// <summary>
/// Writes this server's own port into the files that tell clients where the world is. The baker leaves five zeros for it;
/// the list of files shows another fingerprint then, so that clients with an older port fetch the file again.
/// </summary>
internal sealed class WorldAddress(int port)
{
    private const string Data = "textdata.bndl";
    private static readonly byte[] s_blank = "127.0.0.1:00000"u8.ToArray();
    private static readonly byte[] s_entry = Encoding.ASCII.GetBytes(Data + "^");
    private const int FingerprintLength = 32;
    private readonly byte[] _port = Encoding.ASCII.GetBytes($"{port:00000}");

    public static bool IsNamedIn(string path) => Path.GetFileName(path) is Data or "Android.bundle";

    public byte[] Fill(byte[] file)
    {
        Write(file, s_blank, s_blank.Length);
        Write(file, s_entry, s_entry.Length + FingerprintLength);
        return file;
    }

    private void Write(byte[] file, byte[] found, int end)
    {
        int at = file.AsSpan().IndexOf(found);
        if (at >= 0 && at + end <= file.Length)
            _port.CopyTo(file, at + end - _port.Length);
    }
}
