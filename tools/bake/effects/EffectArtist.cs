/*
 * Gathers what the effects add to the program: motes, clouds, title and working buildings.
 * Drawings pairs names with functions that draw later, Animations strings the work frames together
 * by the same names, and Assets adds the two text figures that place clouds and title parts. The
 * names are the only link between these lists, so a rename must reach each one.
 */
using Engine;

namespace Bake;

/// <summary>
/// Particles ("mote_" + name), buildings at work, the clouds between scenes and the title. The figures "cloud" and "title"
/// come with the program, as they are needed before any download.
/// </summary>
public sealed class EffectArtist : IArtist, IContent
{
    IEnumerable<string> IArtist.Sources =>
        ["effects", "emblems/Crests.cs", "vistas/Landscape.cs", "icons/Signs.cs", "icons/Tools.cs", "icons/Still.cs",
            "icons/Stencils.cs", "ui/Relief.cs", "town", "world/Mountains.cs"];
    IEnumerable<string> IContent.Sources => ["tools/bake/effects"];

    private const string BuiltIn = "resources", Town = "dominionbackground.bndl";

    public IEnumerable<Drawing> Drawings()
    {
        foreach (var (name, draw) in Motes.Pictures) yield return new(BuiltIn, "motes", $"mote_{name}", draw);
        for (int i = 1; i <= Clouds.Kinds; i++)
        {
            // A for loop has one variable for its whole run, so without this copy a function
            // called after the loop would ask for kind 4.
            int kind = i;
            yield return new(BuiltIn, "clouds", $"cloud_{i}", () => Clouds.Draw(kind)) { Density = Clouds.Density };
        }
        // No page is as wide as the whole.
        var title = new Lazy<SKBitmap>(TitlePainting.Draw);
        // Both halves share one Lazy, so the costly painting is done once, when the first half is
        // asked for.
        foreach (string side in (string[])["left", "right"])
            yield return new(BuiltIn, $"title painting {side}", $"title_background_{side}",
                () => TitlePainting.Half(title.Value, side == "right"))
            { From = title };
        foreach (var (name, draw) in TitleCrest.Parts) yield return new(BuiltIn, "title", name, draw) { Density = 200, Bleed = Relief.Bleed * Relief.Fine };
        foreach (string name in Work.Names)
            for (int i = 0; i < Work.Frames; i++) { int frame = i; yield return new(Town, "work", $"{name} {i}", () => Work.Draw(name, frame)); }
    }

    public IEnumerable<Animation> Animations() =>
        Work.Names.Select(name => new Animation(Town, "work", new(name, 10, true, [.. Enumerable.Range(0, Work.Frames).Select(i => $"{name} {i}")], [], [])));

    public IEnumerable<Asset> Assets(string root) =>
        [new(BuiltIn, AssetKind.Text, "cloud", Clouds.Figure), new(BuiltIn, AssetKind.Text, "title", TitleCrest.Figure)];
}
