/*
 * Checks the baking of pictures into bundles: that packing keeps a gap, that equal sources give
 * equal bytes, and that the real artists declare the pictures and clips listed here. The test with
 * the small Painter bakes into a temporary folder, deleted when the test ends. The march test uses
 * the repository's own bake folder, and the check of names does not run the baker at all.
 */
using System.Text.RegularExpressions;
using Bake;
using SkiaSharp;

namespace Tests.Content;

public sealed class BakerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("bake").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void Packed_pictures_keep_their_distance_and_stay_on_the_page()
    {
        var rng = new Rng(5);
        // The last two are as wide or as high as the largest page, the most that still fits.
        SKSizeI[] sizes = [.. Enumerable.Range(0, 300).Select(_ => new SKSizeI(1 + rng.Int(500), 1 + rng.Int(400))), new(2048, 30), new(30, 2048)];
        var (places, pages) = Packer.Pack(sizes);
        for (int i = 0; i < sizes.Length; i++)
        {
            var a = SKRectI.Create(places[i].At, sizes[i]);
            Assert.True(a.Right <= pages[places[i].Page].Width && a.Bottom <= pages[places[i].Page].Height && pages[places[i].Page].Height <= Packer.MaxPage);
            // The gap is added only to the right and below; as a pair is looked at from both
            // sides, that is enough for all four.
            var room = new SKRectI(a.Left, a.Top, a.Right + Packer.Gap, a.Bottom + Packer.Gap);
            for (int j = 0; j < sizes.Length; j++)
                if (i != j && places[i].Page == places[j].Page) Assert.False(room.IntersectsWith(SKRectI.Create(places[j].At, sizes[j])));
        }
        // A picture needs no gap towards the page's edge, so 1024 fits a page of 1024, while 2049
        // is more than a page can be and throws.
        Assert.Equal([new SKSizeI(1024, 1024)], Packer.Pack([new(1024, 1024)]).Pages);
        Assert.Throws<InvalidDataException>(() => Packer.Pack([new(2049, 10)]));
    }

    /// <summary>
    /// Declares two drawings and counts how often one is really painted, which tells whether the
    /// baker used a stored result.
    /// </summary>
    private sealed class Painter : IArtist
    {
        public int Drawn;
        public IEnumerable<string> Sources => [];

        public IEnumerable<Drawing> Drawings()
        {
            yield return new("a.bndl", "atlas", "dot", Dot) { Bleed = 4, Density = 50 };
            yield return Drawing.Model("a.bndl", "atlas", "barrel", () =>
            {
                Drawn++;
                var m = new Mesh();
                m.Barrel(0, 0, 3);
                return Bake.Renderer.Render(m, new() { Scale = 60 });
            });
        }

        /// <summary>Twenty by ten pixels, of which only six by two are painted.</summary>
        private SKBitmap Dot()
        {
            Drawn++;
            var b = new SKBitmap(new SKImageInfo(20, 10, SKColorType.Rgba8888, SKAlphaType.Premul));
            using var c = new SKCanvas(b);
            using var red = new SKPaint { Color = SKColors.Red };
            c.DrawRect(3, 5, 6, 2, red);
            return b;
        }
    }

    [Fact]
    public void The_same_source_gives_the_same_bytes_and_is_drawn_once()
    {
        // Separate painters and folders compare two fresh bakes. The third run has the first
        // folder and painter again: Drawn stays at 2, one for each picture, so its result came
        // from what the first run stored.
        var (first, second) = (new Painter(), new Painter());
        var repo = new Repository();
        var made = new Baker(repo, new(Path.Combine(_folder, "1"))).Run([first], []);
        var again = new Baker(repo, new(Path.Combine(_folder, "2"))).Run([second], []);
        var kept = new Baker(repo, new(Path.Combine(_folder, "1"))).Run([first], []);
        Assert.Equal((2, 2), (first.Drawn, second.Drawn));
        foreach (var (name, data) in made) Assert.True(data.AsSpan().SequenceEqual(again[name]) && data.AsSpan().SequenceEqual(kept[name]), name);

        Assert.Matches("^a\\.bndl\\^[0-9a-f]{32}$", Bundle.Open(made["Android.bundle"]).GetText("AssetBundleManifest"));
        var atlas = AtlasFile.Read(Bundle.Open(made["a.bndl"]).Get(AssetKind.Atlas, "atlas")!.Value);
        var dot = atlas.Pictures.Single(p => p.Name == "dot");
        // The picture is 20 by 10 with a bleed of 4 on each side, which leaves 12 by 2. Paint
        // begins at (3, 5), hence the offset (3 - 4, 5 - 4) = (-1, 1), and the origin is the
        // middle of the size, (6, 1). On the page only the painted 6 by 2 are kept.
        Assert.Equal((new Vector2(12, 2), new Vector2(-1, 1), new Vector2(6, 1), 50f), (dot.Size, dot.Offset, dot.Origin, dot.Density));
        using var page = AssetStore.Decode(Bundle.Open(made["a.bndl"]).Get(AssetKind.Image, "atlas#0")!.Value.Span)!;
        Assert.Equal((6, 2, SKColors.Red), ((int)dot.Source.Width, (int)dot.Source.Height, page.GetPixel((int)dot.Source.X, (int)dot.Source.Y)));
    }

    /// <summary>A battle on the map has hundreds of them in each other's way, and drawing waits for every change of page.</summary>
    [Fact]
    public void All_who_march_stand_on_one_page_with_their_banners_and_dust()
    {
        var repo = new Repository();
        var made = new Baker(repo, new(Path.Combine(repo.Root, "artifacts/bake"))).Run(Registry.Artists, [], "resources marching");
        var resources = Bundle.Open(made[Repository.BuiltIn]);
        var marching = AtlasFile.Read(resources.Get(AssetKind.Atlas, "marching")!.Value);
        Assert.Equal(1, marching.Pages);
        // The first argument is the larger set: the names listed must be there, and others may be.
        Assert.Subset(marching.Pictures.Select(static p => p.Name).ToHashSet(), new HashSet<string>
            { "HeroWalkFF0", "InfantryWalkFF0", "ArcherWalkFF0", "MageWalkFF0", "SiegeWalkFF0", "BannerOwn0", "mote_dust" });
    }

    /// <summary>The names that castle and map scenes put together from codes and levels.</summary>
    [Fact]
    public void Town_and_map_have_every_picture_and_clip()
    {
        // Bundle and name go together, so a picture declared for another bundle counts as missing.
        var drawn = Registry.Artists.SelectMany(a => a.Drawings()).Select(d => (d.Bundle, d.Name)).ToHashSet();
        var clips = Registry.Artists.SelectMany(a => a.Animations()).Select(a => a.Clip.Name).ToHashSet();
        // Range takes a start and a count, so the first block ends at 40100111.
        int[] buildings = [.. Enumerable.Range(40100102, 10), .. Enumerable.Range(40100201, 3), .. Enumerable.Range(40100301, 4)];
        string town = File.ReadAllText(Path.Combine(new Repository().Root, "content/templates/castle/Town.ui"));
        // Takes the word from entries such as tree:1.5:-2. If the template's form changed and
        // nothing matched, the list below would ask for none of these pictures and still pass,
        // which is why things must not be empty.
        string[] things = [.. Regex.Matches(town, @"(\w+):-?[\d.]+:-?[\d.]+").Select(m => m.Groups[1].Value).Distinct()];
        Assert.NotEmpty(things);
        (string, string)[] wanted =
        [
            .. buildings.SelectMany(b => Enumerable.Range(1, 4).Select(s => ("dominionbackground.bndl", $"icon_{b}_{s}"))),
            .. buildings.Select(b => ("buildingic.bndl", $"icon_{b}")),
            .. buildings.SelectMany(b => Enumerable.Range(1, 4).Select(s => ("buildingic.bndl", $"icon_{b}_{s}_sm"))),
            .. Enumerable.Range(1, 11).Select(s => ("buildingic.bndl", $"icon_40100101_{s}_sm")),
            .. Enumerable.Range(1, 11).SelectMany(s => new[] { ("dominionbackground.bndl", $"icon_40100101_{s}"), ("fieldobjects.bndl", $"fo_101_{s}") }),
            .. Enumerable.Range(1, 4).SelectMany(s =>
                new[] { "wall_x", "wall_y", "wall_tower_high", "wall_tower_low" }.Select(w => ("dominionbackground.bndl", $"{w}_{s}"))),
            .. things.Select(t => ("dominionbackground.bndl", t)),
            .. Enumerable.Range(1, 16).Select(i => ("dominionbackground.bndl", $"Layer {i}")), ("dominionbackground.bndl", "BG_Back"),
            .. new[] { 301, 302, 303, 304, 305, 306, 601, 602, 603, 801, 901, 902 }.Select(c => ("fieldobjects.bndl", $"fo_{c}")),
            .. new[] { ("wood", 8), ("edge", 8), ("peak", 6), ("crag", 5), ("hill", 4), ("field", 6), ("copse", 9) }
                .SelectMany(kind => Enumerable.Range(1, kind.Item2).Select(i => ("fieldobjects.bndl", $"{kind.Item1}_{i}"))),
        ];
        Assert.DoesNotContain(wanted, w => !drawn.Contains(w));
        Assert.Subset(clips, new HashSet<string> { "WATER1", "WATER2", "WATER3", "WATER4", "WATER5", "WATER6", "WATER7", "WATERFALL1", "WATERFALL2", "WATCH",
            "DUST", "HEAL", "RESEARCH", "IRON" });
    }
}
