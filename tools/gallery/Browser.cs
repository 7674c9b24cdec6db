using Engine;

namespace Gallery;

/// <summary>
/// Shows pages in a window, again whenever one of their templates is saved. The wheel over the page's name at the lower edge, or a
/// click on it, turns to the next.
/// </summary>
public static class Browser
{
    private static readonly TextStyle s_style = new() { Size = 20, Effect = TextEffect.Outline, EffectDistance = new(2, 1) };

    public static void Run(Options options)
    {
        using var window = GameWindow.Open("Gallery");
        int at = 0;
        while (!window.Closed)
        {
            var page = options.Pages[at];
            var stage = Studio.Open(page, window.Canvas, options.Language);
            Studio.Settle(page, stage);
            int turn = 0;
            bool saved = false;
            var name = new TextLayout(stage.Text.Fonts);
            name.Set($"<  {page.Name}  >", s_style);
            var place = new Rect((Canvas.Width - name.Width) / 2 - 40, 0, name.Width + 80, name.Height + 12);
            stage.AddDrawing(int.MaxValue, c =>
            {
                c.Quad(c.White, new(0, 0, 1, 1), place with { Y = Canvas.Height - place.Height }, new Tint(Colour.Black.Fade(0.6f)));
                stage.Text.Draw(name, new Vector2(place.X + 40, Canvas.Height - name.Height - 6));
            });
            stage.Input += () =>
            {
                if (stage.Clock.Frame % 20 == 0) saved |= stage.Templates.ReloadChanged();
                var p = stage.Pointer;
                if (!place.Contains(p.Position)) return;
                if (p.PrimaryUp) turn = p.Position.X < Canvas.Width / 2 ? -1 : 1;
                else if (p.Wheel != 0) turn = p.Wheel > 0 ? -1 : 1;
            };
            window.Run(stage, () => turn != 0 || saved);
            at = (at + turn + options.Pages.Count) % options.Pages.Count;
        }
    }
}
