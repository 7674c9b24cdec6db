using System.Text;
using Engine;

namespace Bake;

/// <summary>Runs every artist and every writer, puts what they make into bundles and lists those in the manifest.</summary>
/// <param name="progress">Hears of every piece that is done, and of how many there are.</param>
public sealed class Baker(Repository repo, Store store, Action<int, int>? progress = null)
{
    private const string Manifest = "Android.bundle";
    private static readonly string[] Core = ["core", "shapes", "pipeline/Drawing.cs", "pipeline/Trimmed.cs"];

    private sealed record Job(Drawing Drawing, string Key);

    private int _all, _done;

    private void Expect(int pieces) => Interlocked.Add(ref _all, pieces);
    private void Count(int pieces = 1) => progress?.Invoke(Interlocked.Add(ref _done, pieces), _all);

    /// <summary>Bundles by name, the built-in one and the manifest included.</summary>
    /// <param name="only">Leaves out all atlases that do not have this in "bundle atlas".</param>
    public SortedDictionary<string, byte[]> Run(IEnumerable<IArtist> artists, IEnumerable<IContent> contents, string only = "")
    {
        var (jobs, clips) = Gather(artists);
        Expect(jobs.Count);
        // Songs take long, one core each: they begin with the first pictures.
        var written = Task.Run(() => Contents(contents));
        var atlases = jobs.GroupBy(j => (j.Drawing.Bundle, j.Drawing.Atlas)).Where(g => $"{g.Key.Bundle} {g.Key.Atlas}".Contains(only)).ToArray();
        var made = new (AssetKind, string, byte[])[atlases.Length][];
        Parallel.For(0, atlases.Length, i => made[i] = Atlas([.. atlases[i]], [.. clips.Where(c => (c.Bundle, c.Atlas) == atlases[i].Key).Select(c => c.Clip)]));
        var assets = made.SelectMany((list, i) => list.Select(a => (atlases[i].Key.Bundle, Asset: a))).ToList();
        assets.AddRange(written.GetAwaiter().GetResult());

        var bundles = new SortedDictionary<string, byte[]>(StringComparer.Ordinal);
        foreach (var g in assets.GroupBy(a => a.Bundle)) bundles[g.Key] = Bundle.Write(g.Select(a => a.Asset));
        string list = string.Join('\n', bundles.Where(b => b.Key != Repository.BuiltIn).Select(b => $"{b.Key}^{Fingerprint(b.Value)}"));
        bundles[Manifest] = Bundle.Write([(AssetKind.Text, "AssetBundleManifest", Encoding.UTF8.GetBytes(list))]);
        return bundles;
    }

    private (List<Job>, List<Animation>) Gather(IEnumerable<IArtist> artists)
    {
        var jobs = new List<Job>();
        var clips = new List<Animation>();
        var names = new HashSet<(string, string)>();
        foreach (var a in artists)
        {
            string print = repo.Print(Core.Concat(a.Sources).Select(s => "tools/bake/" + s));
            foreach (var d in a.Drawings())
            {
                if (!names.Add((d.Bundle, d.Name))) throw new InvalidDataException($"{d.Bundle} would hold two pictures called {d.Name}");
                jobs.Add(new(d, Repository.Hash($"{print} {d.Bundle} {d.Atlas} {d.Name}")));
            }
            clips.AddRange(a.Animations());
        }
        foreach (var c in clips)
            foreach (string frame in c.Clip.Frames)
                if (!names.Contains((c.Bundle, frame))) throw new InvalidDataException($"the animation {c.Clip.Name} has no picture {frame}");
        return (jobs, clips);
    }

    /// <summary>An atlas is stored as a small bundle of its own; its pictures are only looked at when one of them changed.</summary>
    private static IEnumerable<(AssetKind, string, byte[])> ReadAtlas(byte[] stored)
    {
        var b = Bundle.Open(stored);
        return b.Names.Select(n => (n.Kind, n.Name, b.Get(n.Kind, n.Name)!.Value.ToArray()));
    }

    private (AssetKind, string, byte[])[] Atlas(Job[] jobs, AtlasClip[] clips)
    {
        string name = jobs[0].Drawing.Atlas;
        var list = new AtlasFile(name, 0, [.. jobs.Select(j => new AtlasPicture(j.Key, 0, default, default, default, default, j.Drawing.Border, j.Drawing.Density, j.Drawing.Repeats))], clips);
        string key = Repository.Hash(Convert.ToHexString(list.Write()) + repo.Print(["tools/bake/pipeline/AtlasMaker.cs", "tools/bake/pipeline/Packer.cs", "engine/assets"]));
        foreach (var j in jobs) store.Keep(j.Key);
        int drawn = 0;
        var atlas = store.Get(key, () =>
        {
            var parts = new Trimmed[jobs.Length];
            Parallel.For(0, jobs.Length, i =>
            {
                parts[i] = Trimmed.Read(store.Get(jobs[i].Key, () => { using var t = Trimmed.From(jobs[i].Drawing); return t.Write(); }));
                Count();
                Interlocked.Increment(ref drawn);
            });
            try { return Bundle.Write(AtlasMaker.Make(name, [.. jobs.Select(j => j.Drawing)], parts, clips)); }
            finally { foreach (var t in parts) t.Dispose(); }
        });
        Count(jobs.Length - drawn);
        return [.. ReadAtlas(atlas)];
    }

    private (string, (AssetKind, string, byte[]))[] Contents(IEnumerable<IContent> contents)
    {
        var all = contents.SelectMany(c =>
        {
            string print = repo.Print(c.Sources);
            return c.Assets(repo.Root).Select(a => (Asset: a, Key: Repository.Hash($"{print} {a.Bundle} {a.Kind} {a.Name}")));
        }).ToList();
        Expect(all.Count);
        return [.. all.AsParallel().AsOrdered().Select(x =>
        {
            byte[] made = store.Get(x.Key, x.Asset.Make);
            Count();
            return (x.Asset.Bundle, (x.Asset.Kind, x.Asset.Name, made));
        })];
    }

    /// <summary>128 bits as 32 digits, the form in which players' machines remember what they have.</summary>
    private static string Fingerprint(byte[] bundle) => Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(bundle))[..32];
}
