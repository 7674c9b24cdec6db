using System.Diagnostics;
using Bake;

// bake [OUTDIR]                  all bundles; by default to artifacts/content
// bake scene                     test pictures of town and world map, to artifacts/sheets
// bake picture NAME...            the pictures whose names begin so, at their full size, to artifacts/sheets
// bake contact-sheet [PART]      pictures of all atlases, or those with PART in their name, to artifacts/sheets
var clock = Stopwatch.StartNew();
var repo = new Repository();
string folder = Path.Combine(repo.Root, "artifacts/sheets");
if (args is ["picture", .. var names])
{
    Parallel.ForEach(Registry.Artists.SelectMany(a => a.Drawings()).Where(d => names.Any(d.Name.StartsWith)), d =>
    {
        using var picture = d.Draw();
        picture.SavePng(Path.Combine(folder, d.Name + ".png"));
    });
    return 0;
}
bool sheets = args is ["contact-sheet" or "scene", ..];
string output = !sheets && args.Length > 0 ? Path.GetFullPath(args[0]) : Path.Combine(repo.Root, "artifacts/content");

var stamp = new Stamp(Path.Combine(output, "stamp"), repo.Print(["tools/bake", "content", "rules", "engine/assets"]));
if (!sheets && stamp.IsCurrent) return 0;

var store = new Store(Path.Combine(repo.Root, "artifacts/bake"));
if (sheets)
{
    var baker = new Baker(repo, store);
    if (args[0] == "scene") Scenes.WriteAll(part => baker.Run(Registry.Artists, [], part), repo.Root, folder);
    else ContactSheet.WriteAll(baker.Run(Registry.Artists, [], args.ElementAtOrDefault(1) ?? ""), folder);
    return 0;
}
Console.WriteLine("Baking pictures, sounds and tables; from nothing this takes some minutes.");
SortedDictionary<string, byte[]> bundles;
try { bundles = new Baker(repo, store, new Progress(clock).Show).Run(Registry.Artists, Registry.Contents); }
catch (AggregateException e) when (e.InnerExceptions.All(static one => one is InvalidDataException))
{
    // Somebody has written something wrong, and wants to know what, not where the baker was.
    foreach (string fault in e.InnerExceptions.Select(static one => one.Message).Distinct()) Console.Error.WriteLine(fault);
    return 1;
}
store.Tidy();
foreach (string old in Directory.Exists(Path.Combine(output, "server"))
    ? Directory.GetFiles(Path.Combine(output, "server"), "*", SearchOption.AllDirectories) : [])
    if (!bundles.ContainsKey(Path.GetFileName(old))) File.Delete(old);
foreach (var (name, data) in bundles)
    Files.Replace(Path.Combine(output, name == Repository.BuiltIn ? "resources.bndl" : Path.Combine("server/Android.bundle", name)), data);
// The local server opens no bundles; it reads the same tables as plain files, and a few of its own.
foreach (var (name, json) in Bake.Tables.DesignData.All(repo.Root).Concat(Bake.Tables.DesignData.ForServer()))
    Files.Replace(Path.Combine(output, "tables", name + ".json"), json());
Files.Replace(Path.Combine(output, "tables/base_map.txt"), System.Text.Encoding.ASCII.GetBytes(Continent.Draw()));
using (var sign = TitleCrest.Parts.First(static p => p.Name == "title_crest").Draw())
using (var png = sign.Encode(SKEncodedImageFormat.Png, 100))
    Files.Replace(Path.Combine(output, "sign.png"), png.ToArray());
foreach (var (name, picture) in ContestPosters.All(store, repo)) Files.Replace(Path.Combine(output, "server", name), picture);
stamp.Set();
Console.WriteLine($"baked {bundles.Count} bundles, {bundles.Sum(b => b.Value.Length) / 1e6:0.0} MB, in {clock.Elapsed.TotalSeconds:0.0} s");
return 0;
