using System.Net.Mail;
using Rules;

namespace Server;

/// <summary>What a server is started with. Ports that are 0 are chosen by the machine.</summary>
public sealed record ServerOptions
{
    /// <summary>The file with all castles; made when it is not there.</summary>
    public required string File { get; init; }
    public required DesignTables Tables { get; init; }
    public Land Land { get; init; } = Land.Open;
    /// <summary>The folder whose files the asset server gives out.</summary>
    public string? Assets { get; init; }
    /// <summary>The mail address for players' questions; empty when nobody answers them.</summary>
    public string Support { get; init; } = "";
    public int WorldPort { get; init; }
    public int ContinentPort { get; init; }
    public int AssetPort { get; init; }
    /// <summary>Makes chance fall the same way in every run.</summary>
    public int? Seed { get; init; }
    /// <summary>Puts castles that nobody plays around the players, which now and then raid them.</summary>
    public bool Neighbours { get; init; } = true;
    /// <summary>For tests: a turn fails that changes a document which it has only looked at.</summary>
    public bool Strict { get; init; }
    /// <summary>The name of the <see cref="Remedy"/> to take, should the file be damaged: its owner has been asked.</summary>
    public string? Remedy { get; init; }
    /// <summary>
    /// The fingerprint of the key that the owner of the file has. It opens the castle that was played last if it is not known:
    /// who has lost his key would otherwise stand before a new one, with his own beside it.
    /// </summary>
    public byte[]? Owner { get; init; }
    public ServerClock Clock { get; init; } = new();

    private static readonly DesignTables s_none = new();

    /// <exception cref="FormatException">An option is unknown or has no fitting value.</exception>
    public static ServerOptions Parse(IReadOnlyList<string> arguments)
    {
        var options = new ServerOptions { File = "", Tables = s_none };
        for (int index = 0; index < arguments.Count; index += 2)
        {
            string name = arguments[index];
            string value = index + 1 < arguments.Count ? arguments[index + 1] : throw new FormatException($"{name} needs a value.");
            options = name switch
            {
                "--file" => options with { File = value },
                "--tables" => options with { Tables = ReadTables(value), Land = new(System.IO.File.ReadAllText(Path.Combine(value, "base_map.txt"))) },
                "--assets" => options with { Assets = value },
                "--support" =>
                    options with { Support = MailAddress.TryCreate(value, out _) ? value : throw new FormatException($"{name} needs a mail address.") },
                "--world-port" => options with { WorldPort = Port(name, value) },
                "--continent-port" => options with { ContinentPort = Port(name, value) },
                "--asset-port" => options with { AssetPort = Port(name, value) },
                "--seed" => options with { Seed = int.TryParse(value, out int seed) ? seed : throw new FormatException($"{name} needs a whole number.") },
                "--neighbours" => options with { Neighbours = YesOrNo(name, value) },
                "--remedy" => options with { Remedy = value },
                "--owner" => options with { Owner = Convert.FromHexString(value) },
                "--standing-clock" =>
                    options with
                    {
                        Clock = ServerClock.StandingAt(ulong.TryParse(value, out ulong time)
                        ? time : throw new FormatException($"{name} needs seconds since 1970."))
                    },
                _ => throw new FormatException($"There is no option {name}."),
            };
        }
        if (options.File.Length == 0)
            options = options with { File = UsualFile() };
        return options.Tables != s_none ? options : throw new FormatException("--tables must name the folder of the design tables.");
    }

    /// <summary>Where the game keeps the castles of this machine.</summary>
    private static string UsualFile()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
        return Path.Combine(Directory.CreateDirectory(Path.Combine(home, "Tavrin")).FullName, "castles.db");
    }

    private static DesignTables ReadTables(string folder) =>
        DesignTables.Load(name => System.IO.File.ReadAllBytes(Path.Combine(folder, name + ".json")), forServer: true);

    private static bool YesOrNo(string name, string value) => value is "yes" or "no" ? value == "yes" : throw new FormatException($"{name} needs yes or no.");

    private static int Port(string name, string value) =>
        ushort.TryParse(value, out ushort port) ? port : throw new FormatException($"{name} needs a port from 0 to 65535.");
}
