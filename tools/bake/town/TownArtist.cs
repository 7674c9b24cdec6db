/*
 * The town's pictures and animations are listed here for the castle, the scaffolds, the breached
 * wall and the buildings. Drawings yields entries that hold a function, so a mesh is built when
 * its picture is asked for and not while the list is walked. Icon and Portrait wrap the two kinds
 * of list pictures, while the models are rendered directly and carry a Density that ties their
 * pixels to world units. Animations builds its meshes during the walk and names them like the town
 * models from Drawings, so names and pixel scales have to agree between the two methods.
 */
namespace Bake;

/// <summary>Buildings as they stand in the town, and their pictures for lists and cells.</summary>
public sealed class TownArtist : IArtist
{
    /// <summary>World units per model unit; the same as on the world map, where a cell edge measures two.</summary>
    public const float Unit = 0.905f;
    /// <summary>The castle fills the room of four plots.</summary>
    public const float CastleScale = 1.75f;
    internal const string Town = "dominionbackground.bndl";
    private const string Icons = "buildingic.bndl";
    private const int Castle = 40100101, Wall = 40100111;
    /// <summary>Picture pixels per model unit.</summary>
    internal const float Pixels = 110, CastlePixels = 150;

    public IEnumerable<string> Sources => ["town", "world/FieldPlace.cs"];

    public IEnumerable<Drawing> Drawings()
    {
        for (int i = 1; i <= Bake.Castle.Steps; i++)
        {
            // A for loop has one variable for all its rounds. The functions below run later and
            // would all see its final value, Steps + 1, without this copy.
            int step = i;
            yield return Icon($"{Castle}_{i}_sm", () => Bake.Castle.Build(step));
            yield return Portrait($"{Castle}_{i}", () => Bake.Castle.Build(step));
            Sprite Show(bool lives) =>
                Renderer.Render(Bake.Castle.Build(step, lives), new() { Scale = CastlePixels, Super = 2, Cast = 0.45f, SunSize = 0.005f });
            // Density is pixels per model unit divided by world units per model unit: 150 / 0.905
            // / 1.75 is about 94.7. The field picture below leaves out CastleScale and gets about
            // 165.7, so the castle stands larger in the town.
            yield return Drawing.Model(Town, "castle", $"icon_{Castle}_{i}", () => Show(true)) with { Density = CastlePixels / Unit / CastleScale };
            yield return Drawing.Model(FieldPlace.Bundle, "castles", $"fo_101_{i}", () => FieldPlace.Lift(Show(false), FieldPlace.CastleMiddle, CastlePixels))
                with
            { Density = CastlePixels / Unit };
        }
        // Variables of a foreach are new in each round, so the function may capture draw without a
        // copy.
        foreach (var (name, draw) in Scaffolding.All)
            yield return Drawing.Model(Town, "scaffolds", name, () =>
            {
                var m = new Mesh();
                draw(m);
                return Renderer.Render(m, new() { Scale = 100, Cast = 0.3f, SunSize = 0.02f });
            }) with
            { Density = 100 / Unit };
        yield return Icon($"{Castle}", () => Bake.Castle.Build(8));
        for (int i = 1; i <= Buildings.Stages; i++) { int stage = i; yield return Portrait($"{Wall}_{i}_breached", () => Buildings.Breached(stage)); }
        foreach (int code in Buildings.All.Keys)
        {
            // Lists without a level show the third stage.
            var usual = new Lazy<SKBitmap>(() => Portraits.Square(Buildings.Build(code, 3), IconSize));
            // Two names show this picture, the one without a level and the small one of stage 3.
            // Lazy renders it once, and Copy gives each drawing a bitmap of its own, leaving the
            // shared one untouched.
            Drawing Usual(string name) => new(Icons, "buildings", name, () => usual.Value.Copy()) { From = usual };
            yield return Usual($"icon_{code}");
            for (int i = 1; i <= Buildings.Stages; i++)
            {
                int stage = i;
                // Stage 3 must stay the same stage as in usual above, or this name would show the
                // wrong picture.
                yield return stage == 3 ? Usual($"icon_{code}_{i}_sm") : Icon($"{code}_{i}_sm", () => Buildings.Build(code, stage));
                yield return Portrait($"{code}_{i}", () => Buildings.Build(code, stage));
                yield return Drawing.Model(Town, "town", $"icon_{code}_{i}",
                    () => Renderer.Render(Buildings.Build(code, stage, true), new() { Scale = Pixels, Cast = 0.45f, SunSize = 0.007f }))
                    with
                { Density = Pixels / Unit };
            }
        }
    }

    public IEnumerable<Animation> Animations()
    {
        // The mesh is built at once with i, so no copy of the loop variable is needed. The flag,
        // the name and the pixel scale repeat those of the model in Drawings.
        for (int i = 1; i <= Bake.Castle.Steps; i++) yield return Life.Of(Bake.Castle.Build(i, true), "castle", $"icon_{Castle}_{i}", CastlePixels);
        foreach (int code in Buildings.All.Keys)
            for (int i = 1; i <= Buildings.Stages; i++) yield return Life.Of(Buildings.Build(code, i, true), "town", $"icon_{code}_{i}", Pixels);
    }

    private const int IconSize = 224, FrameSize = 256, RoomAboveFrame = 56;

    private static Drawing Icon(string code, Func<Mesh> build) => new(Icons, "buildings", $"icon_{code}", () => Portraits.Square(build(), IconSize));

    /// <summary>For the large frame of a building's own window; see shared/BuildingFrame.ui.</summary>
    private static Drawing Portrait(string code, Func<Mesh> build) =>
        new(Icons, "portraits", $"icon_{code}_big", () => Portraits.Framed(build(), FrameSize, RoomAboveFrame));
}
