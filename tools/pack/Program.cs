using System.Runtime.InteropServices;
using Pack;

// [DIR] [--for TARGET]: puts the whole game into a folder. It runs at the root of the sources.
string folder = "", target = RuntimeInformation.RuntimeIdentifier;
for (int i = 0; i < args.Length; i++)
{
    if (args[i] == "--for" && i + 1 < args.Length) target = args[++i];
    else if (folder.Length == 0 && !args[i].StartsWith('-')) folder = args[i];
    else return Refuse("./pack [DIR] [--for TARGET], such as ./pack ~/Tavrin --for win-x64");
}
if (!Programs.Targets.Contains(target)) return Refuse($"The game runs on {string.Join(", ", Programs.Targets)}.");
// The command changes the folder it runs in, and says here where it was called.
folder = folder.Length == 0 ? Path.GetFullPath("artifacts/pack")
    : Path.GetFullPath(folder, Environment.GetEnvironmentVariable("PACK_FROM") ?? Environment.CurrentDirectory);

try
{
    var place = new Place(folder);
    Programs.Run("dotnet", ["run", "--project", "tools/bake", "-c", "Release", "-v", "q"], false);
    string made = Path.GetFullPath($"artifacts/packing/{target}");
    if (Directory.Exists(made)) Directory.Delete(made, true);
    Programs.Make(made, target);
    Content.Copy(made, target);
    Licences.Gather(made);
    place.Fill(made);
    Console.WriteLine(folder);
    return 0;
}
catch (PackException e) { return Refuse(e.Message); }

static int Refuse(string why)
{
    Console.Error.WriteLine(why);
    return 1;
}
