using Tavrin;

// --server FILE   starts this game server and plays on it
// --assets URL    plays on the server whose files are there instead
// --scene NAME    begins with another scene than the first splash
// --data FOLDER   keeps options and castles there
// --log all       tells every message and step as well
string content = "artifacts/content", data = Machine.DataFolder("Tavrin"), scene = "splash_15";
string? server = null, assets = null;
for (int i = 0; i + 1 < args.Length; i += 2)
{
    switch (args[i])
    {
        case "--server": server = args[i + 1]; break;
        case "--assets": assets = args[i + 1]; break;
        case "--scene": scene = args[i + 1]; break;
        case "--data": data = Directory.CreateDirectory(args[i + 1]).FullName; break;
        case "--log": Log.ShowsDetails = args[i + 1] == "all"; break;
        default: Console.Error.WriteLine($"There is no option {args[i]}."); return 2;
    }
}

// The server starts and the first pictures are read while the window opens.
var resources = Task.Run(() => Bundle.Open(File.ReadAllBytes(Path.Combine(content, "resources.bndl"))));
using var local = assets == null && server != null ? new LocalServer(server, content, data) : null;
using var window = GameWindow.Open("Tavrin");
var stage = new Stage(window.Canvas);
stage.Assets.Add("resources", resources.Result);
stage.Assets.Prepare("resources");
if (local != null) stage.Services.Billing = new LocalStore(stage, new(Path.Combine(data, "store.json")));
Game.Start(stage, new Settings(Path.Combine(data, "settings.json")), () => assets ?? local?.AssetAddress ?? "", scene);
window.Run(stage);
return 0;
