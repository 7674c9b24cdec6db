/*
 * Writes a PNG for each atlas in the given bundles, with its pictures in a grid of labelled cells.
 * WriteAll opens each bundle and passes every atlas to Draw, which decodes the pages and copies
 * each picture from the place the atlas list gives. That makes the sheet a check of the stored
 * result, including packing and compression, rather than of the drawings.
 */
using Engine;

namespace Bake;

/// <summary>One picture per atlas with everything on it, labelled, for people to judge.</summary>
public static class ContactSheet
{
    private const int Cell = 250, Label = 14, Columns = 8;

    public static void WriteAll(IReadOnlyDictionary<string, byte[]> bundles, string folder)
    {
        foreach (var (bundle, data) in bundles)
        {
            var b = Bundle.Open(data);
            foreach (var (kind, name) in b.Names)
            {
                if (kind != AssetKind.Atlas) continue;
                // Draw hands over a new bitmap, which is released here before the next atlas.
                using var sheet = Draw(b, AtlasFile.Read(b.Get(kind, name)!.Value));
                sheet.SavePng(Path.Combine(folder, $"{bundle} {name}.png"));
            }
        }
    }

    private static SKBitmap Draw(Bundle bundle, AtlasFile atlas)
    {
        // All pages stay decoded until the sheet is done, since neighbouring pictures may lie on
        // different pages.
        var pages = Enumerable.Range(0, atlas.Pages).Select(p => AssetStore.Decode(bundle.Get(AssetKind.Image, $"{atlas.Name}#{p}")!.Value.Span)!).ToArray();
        // Rounded up, so 17 pictures get 3 rows.
        int rows = (atlas.Pictures.Length + Columns - 1) / Columns;
        var sheet = new SKBitmap(new SKImageInfo(Columns * Cell, rows * (Cell + Label), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(sheet);
        c.Clear(new(0x7f, 0xa9, 0x45));
        using var font = new SKFont(SKTypeface.Default, 10);
        using var ink = new SKPaint { IsAntialias = true, Color = SKColors.White };
        using var line = new SKPaint { Color = new(255, 255, 255, 40), Style = SKPaintStyle.Stroke };
        for (int i = 0; i < atlas.Pictures.Length; i++)
        {
            var p = atlas.Pictures[i];
            // Large pictures shrink to leave at least 2 pixels on each side, but small ones are
            // not enlarged: 100 by 100 keeps its size and starts 75 pixels into the cell.
            float x = i % Columns * Cell, y = i / Columns * (Cell + Label), k = Math.Min(1, (Cell - 4) / Math.Max(p.Source.Width, p.Source.Height));
            var to = SKRect.Create(x + (Cell - p.Source.Width * k) / 2, y + (Cell - p.Source.Height * k) / 2, p.Source.Width * k, p.Source.Height * k);
            c.DrawRect(x, y, Cell, Cell + Label, line);
            using (var image = SKImage.FromBitmap(pages[p.Page]))
                c.DrawImage(image, SKRect.Create(p.Source.X, p.Source.Y, p.Source.Width, p.Source.Height), to,
                    new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            // Long names keep 10 letters from the start and 11 from the end, 22 with the dots, so
            // that endings which tell pictures apart stay readable.
            string text = p.Name.Length > 22 ? p.Name[..10] + "…" + p.Name[^11..] : p.Name;
            c.DrawText(text, x + 3, y + Cell + 10, SKTextAlign.Left, font, ink);
        }
        foreach (var p in pages) p.Dispose();
        return sheet;
    }
}
