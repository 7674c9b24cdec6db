/*
 * Starts the game's managers on a test stage, signs the player in and passes messages on as
 * encoded frames. Receive encodes a message and Deliver triggers the event for its key, so the
 * game's own decoding is exercised too. Managers are reached through static instances, so one
 * PlayerState should live at a time and be disposed before the next.
 */
using Tavrin;
using Tests.ServerSide;

namespace Tests.State;

/// <summary>The player's state alone, with real design data, fed with frames as a server would send them.</summary>
public sealed class PlayerState : IDisposable
{
    public const ulong Uid = 7, Now = 1_000_000;
    private readonly string _folder = Directory.CreateTempSubdirectory("state").FullName;

    public PlayerState(bool expectsFailures = false, Canvas? canvas = null)
    {
        Screen = new(canvas) { ExpectsFailures = expectsFailures };
        // A fixed seed keeps chance the same from run to run.
        Stage.Random = new(1);
        Stage.Scenes.Define("state", static stage =>
        {
            stage.NewNode("EventManager").Add<EventManager>();
            stage.NewNode("ScriptManager").Add<ScriptManager>().mData = TestServer.Tables;
            stage.NewNode("DataManager").Add<DataManager>();
        });
        Tavrin.Game.Start(Stage, new(Path.Combine(_folder, "settings.json")), "", "state");
        Screen.Step();
        // Sent after the first step, when the scene is loaded and the DataManager is there to hear
        // it.
        Receive(new AUTH_RES { uid = Uid, authToken = "token", continent_info = new() { continent_code = 3, world_x = 1, world_y = 2 } });
    }

    public TestStage Screen { get; }
    public Stage Stage => Screen.Stage;
    public DataManager Player => DataManager.instance!;

    /// <summary>
    /// Builds a new message on each call, so a test can alter its copy without touching another's.
    /// </summary>
    public static ENTER_DOMINION_RES Snapshot() => new()
    {
        dominion = new()
        {
            name = "Ravenhold", last_check_datetime = Now, last_energy_check_datetime = Now, energy = 5,
            location = new() { tile_x = 10, tile_y = 20 }
        },
        wealth = new() { food = 1000, wood = 990, gold = 50 }, dbTime = Now, location = new() { tile_x = 10, tile_y = 20 }, is_tutorial = 1,
    };

    public void Receive(IProtocol message) => Deliver(Frames.Write(message)!);

    public void Deliver(byte[] frame)
    {
        // The message key sits in bytes 4 to 7 of the frame.
        uint key = BitConverter.ToUInt32(frame, 4);
        EventManager.TriggerEvent(key, frame);
        Screen.Step(0);
    }

    public void Dispose()
    {
        Stage.Quit();
        Directory.Delete(_folder, true);
    }
}
