using System.Collections.Concurrent;
using System.Text;
using Engine;

namespace Bake;

/// <summary>Runs every artist and every writer, puts what they make into bundles and lists those in the manifest.</summary>
/// <param name="progress">Hears of every piece that is done, and of how many there are.</param>
public sealed class Baker(Repository repo, Store store, Action<int, int>? progress = null)
{
    private const string Manifest = "Android.bundle";
    private static readonly string[] Core = ["core", "shapes", "pipeline/Drawing.cs", "pipeline/Trimmed.cs"];

    private sealed record Job(Drawing Drawing, string Key)
    {
        public byte[] Draw()
        {
            using var t = Trimmed.From(Drawing);
            return t.Write();
        }
    }

    private sealed class Atlas
    {
        public readonly Job[] Jobs;
        public readonly AtlasClip[] Clips;
        public readonly string Key;
        /// <summary>Pictures still to draw.</summary>
        public int Missing;
        public (AssetKind, string, byte[])[] Made = [];

        public string Bundle => Jobs[0].Drawing.Bundle;
        public readonly string Name;

        public Atlas(string name, Job[] jobs, AtlasClip[] clips, Repository repo)
        {
            (Name, Jobs, Clips, Missing) = (name, jobs, clips, jobs.Length);
            var list = new AtlasFile(Name, 0,
                [.. jobs.Select(j => new AtlasPicture(j.Key, 0, default, default, default, default, j.Drawing.Border, j.Drawing.Density, j.Drawing.Repeats))],
                clips);
            Key = Repository.Hash(Convert.ToHexString(list.Write())
                + repo.Print(["tools/bake/pipeline/AtlasMaker.cs", "tools/bake/pipeline/Packer.cs", "engine/assets"]));
        }
    }

    private int _all, _done;

    private void Count(int pieces = 1) => progress?.Invoke(Interlocked.Add(ref _done, pieces), _all);

    /// <summary>Bundles by name, the built-in one and the manifest included.</summary>
    /// <param name="only">Leaves out all atlases that do not have this in "bundle atlas".</param>
    public SortedDictionary<string, byte[]> Run(IEnumerable<IArtist> artists, IEnumerable<IContent> contents, string only = "")
    {
        var (jobs, clips) = Gather(artists);
        var atlases = jobs.GroupBy(j => (j.Drawing.Bundle, Atlas: SharedPages.AtlasOf(j.Drawing))).Where(g => $"{g.Key.Bundle} {g.Key.Atlas}".Contains(only))
            .Select(g => new Atlas(g.Key.Atlas, [.. g], [.. clips.Where(c => (c.Bundle, c.Atlas) == g.Key).Select(c => c.Clip)], repo)).ToArray();
        var written = contents.SelectMany(Pieces).ToArray();
        _all = atlases.Sum(a => a.Jobs.Length) + written.Length;

        // One queue for all cores. Texts come first, so that a mistake in one is told at once. Then what takes longest: pictures that
        // others are cut from, then songs.
        var assets = new (string Bundle, (AssetKind, string, byte[]) Asset)[written.Length];
        var stored = atlases.ToLookup(a => store.Has(a.Key));
        var work = stored[false].SelectMany(a => a.Jobs.Select(j => (a, j))).GroupBy(p => p.j.Drawing.From ?? p.j)
            .Select(g => (Long: g.Count() > 1 ? 1 + g.Count() : 0, Do: (Action)(() => Draw(g))))
            .Concat(written.Select((w, i) => (Long: w.Asset.Kind switch { AssetKind.Text => int.MaxValue, AssetKind.Sound => 1, _ => 0 },
                Do: (Action)(() => assets[i] = Write(w)))))
            .Concat(stored[true].Select(a => (Long: 0, Do: (Action)(() => Finish(a)))))
            .OrderByDescending(w => w.Long).Select(w => w.Do);
        // Not more at once than there are cores: drawings also share out their rows, and the longest would wait behind all others.
        Parallel.ForEach(Partitioner.Create(work, EnumerablePartitionerOptions.NoBuffering),
            new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, static work => work());

        var bundles = new SortedDictionary<string, byte[]>(StringComparer.Ordinal);
        foreach (var g in atlases.SelectMany(a => a.Made.Select(m => (a.Bundle, Asset: m))).Concat(assets).GroupBy(a => a.Bundle))
            bundles[g.Key] = Bundle.Write(g.Select(a => a.Asset));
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

    private void Draw(IEnumerable<(Atlas Atlas, Job Job)> pictures)
    {
        foreach (var (atlas, job) in pictures)
        {
            store.Prepare(job.Key, job.Draw);
            Count();
            // Who draws an atlas's last picture puts it together.
            if (Interlocked.Decrement(ref atlas.Missing) == 0) Finish(atlas);
        }
    }

    private void Finish(Atlas atlas)
    {
        foreach (var j in atlas.Jobs) store.Keep(j.Key);
        if (atlas.Missing > 0) Count(atlas.Jobs.Length);
        atlas.Made = [.. ReadAtlas(store.Get(atlas.Key, () =>
        {
            var parts = new Trimmed[atlas.Jobs.Length];
            Parallel.For(0, parts.Length, i => parts[i] = Trimmed.Read(store.Get(atlas.Jobs[i].Key, atlas.Jobs[i].Draw)));
            try { return Bundle.Write(AtlasMaker.Make(atlas.Name, [.. atlas.Jobs.Select(j => j.Drawing)], parts, atlas.Clips)); }
            finally { foreach (var t in parts) t.Dispose(); }
        }))];
    }

    private IEnumerable<(Asset Asset, string Key)> Pieces(IContent content)
    {
        string print = repo.Print(content.Sources);
        return content.Assets(repo.Root).Select(a => (a, Repository.Hash($"{print} {a.Bundle} {a.Kind} {a.Name}")));
    }

    private (string, (AssetKind, string, byte[])) Write((Asset Asset, string Key) piece)
    {
        byte[] made = store.Get(piece.Key, piece.Asset.Make);
        Count();
        return (piece.Asset.Bundle, (piece.Asset.Kind, piece.Asset.Name, made));
    }

    /// <summary>128 bits as 32 digits, the form in which players' machines remember what they have.</summary>
    private static string Fingerprint(byte[] bundle) => Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(bundle))[..32];
}
