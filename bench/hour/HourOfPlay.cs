using Engine;
using Server;
using Tavrin;

namespace Bench;

/// <summary>
/// Somebody plays the whole game for an hour at 60 frames a second, in one process with its server and as fast as it can be
/// stepped. Tells what stays in memory, which frames took long, and what was logged.
/// </summary>
internal static class HourOfPlay
{
    private const int FramesAMinute = 3600, MinutesBetweenLooks = 5;
    private const ulong Start = 1_800_000_000;

    /// <returns>How many kinds of exceptions were logged, and of refusals that a player could neither read nor foresee.</returns>
    public static int Run(int minutes, Action<Player> play)
    {
        Directory.SetCurrentDirectory(new Bake.Repository().Root);
        string folder = Directory.CreateTempSubdirectory("hour").FullName;
        var log = new LogBook();
        var options = ServerOptions.Parse(
        [
            "--file", Path.Combine(folder, "castles.db"), "--tables", "artifacts/content/tables", "--assets", "artifacts/content/server",
            "--seed", "1", "--standing-clock", $"{Start}",
        ]);
        using var window = GameWindow.Hidden();
        CodeAhead.Make(typeof(Game).Assembly, typeof(Stage).Assembly, typeof(Tavrin.Packet.IProtocol).Assembly, typeof(Rules.DesignTables).Assembly);
        window.Canvas.FillsPixels = false;
        var stage = new Stage(window.Canvas, DateTimeOffset.FromUnixTimeSeconds((long)Start).UtcDateTime) { Random = new(1) };
        var meter = new FrameMeter(window, stage);
        log.Doing = () => meter.Doing;
        var player = new Player(stage, options, meter);
        log.Refused = player.Hear;
        var memory = new List<MemoryLook>();
        stage.Assets.Add("resources", Bundle.Open(File.ReadAllBytes("artifacts/content/resources.bndl")));
        stage.Assets.Prepare("resources");
        stage.Services.Billing = new LocalStore(stage, new(Path.Combine(folder, "store.json")));
        Game.Start(stage, new(Path.Combine(folder, "settings.json")), $"http://localhost:{player.Server.AssetPort}/", "splash_15");
        player.SignIn();
        while (meter.Frames < minutes * FramesAMinute)
        {
            play(player);
            if (meter.Frames / FramesAMinute >= memory.Count * MinutesBetweenLooks)
                memory.Add(MemoryLook.Take(meter.Frames / FramesAMinute, stage, window.Canvas));
        }
        stage.Quit();
        player.Server.Stop();
        log.Close();
        Report.Print(meter, memory, player, log);
        Directory.Delete(folder, true);
        return player.Puzzles.Count + log.Exceptions;
    }
}
