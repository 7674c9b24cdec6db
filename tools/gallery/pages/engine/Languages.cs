/*
 * Draws one row for each language, to compare how the same markup is laid out with different fonts
 * and styles. Show first lays out every text, with a painter and fonts made for that row's
 * language code, and then registers one drawing that only places the finished layouts. Each row
 * holds a plain note, a shortened note, an outlined text, a title and the outlined text once more,
 * shrunk and turned.
 */
using Engine;

namespace Gallery;

/// <summary>The same lines in all nine languages, plain, as titles and turned, each with its own regional letters.</summary>
public sealed class Languages : IPage
{
    private static readonly (string Code, string Text)[] s_lines =
    [
        ("en", "The castle grows, and your [b5261e]army[-] with it. [s]12,000[-] 9,000 m[sup]2[-]"),
        ("ko", "성이 커지면 [b5261e]군대[-]도 함께 커집니다. 병사를 훈련하세요"),
        ("ja", "城が大きくなると、[b5261e]軍隊[-]も大きくなります。骨直"),
        ("fr", "Le château grandit, et l’[b5261e]armée[-] avec lui : déjà prêt ?"),
        ("de", "Die Burg wächst – größere [b5261e]Heere[-] folgen früher"),
        ("ru", "Замок растёт, и [b5261e]армия[-] вместе с ним"),
        ("es", "El castillo crece, ¿y tu [b5261e]ejército[-]? ¡Mañana!"),
        ("sc", "城堡变大，[b5261e]军队[-]也随之壮大。骨直"),
        ("tc", "城堡變大，[b5261e]軍隊[-]也隨之壯大。骨直"),
    ];

    /// <summary>
    /// Must stay above s_scene and s_title: static fields are set in the order they are written,
    /// and both take their outline colour from this one.
    /// </summary>
    private static readonly Colour s_dark = Colour.Parse("2a1420");
    private static readonly TextStyle s_note = new() { Size = 22, Colour = Colour.Parse("4a2a1c") };
    private static readonly TextStyle s_scene =
        new() { Size = 22, Colour = Colour.Parse("fff4d8"), Effect = TextEffect.Outline, EffectColour = s_dark, EffectDistance = new(2, 1) };
    private static readonly TextStyle s_title = new()
    {
        Size = 32, Lettering = Lettering.Title, Gradient = new(Colour.White, Colour.Parse("f0b552")),
        Effect = TextEffect.Outline, EffectColour = s_dark, EffectDistance = new(2.5f, 1.5f),
    };

    public string Name => "languages";

    public void Show(Stage stage)
    {
        // ToArray makes the layouts here, once; without it the query would have no Length or
        // index, and each pass over it would lay out everything again.
        var rows = s_lines.Select(l =>
        {
            var painter = new TextPainter(stage.Canvas, new Fonts(l.Code));
            TextLayout Lay(string text, in TextStyle style, in TextBox box)
            {
                var layout = new TextLayout(painter.Fonts);
                layout.Set(text, style, box);
                return layout;
            }
            // The note may wrap freely within 430, while the short one is also held to a height of
            // 30 and ends in an ellipsis. The title loses its tags first and shrinks to fit a
            // width of 600.
            return (painter,
                Note: Lay(l.Text, s_note, new(430)), Short: Lay(l.Text, s_note, new(430, 30, TextFit.Ellipsis)),
                Scene: Lay(l.Text, s_scene, new(430)), Title: Lay(Tags.Strip(l.Text), s_title, new(600, 0, TextFit.Shrink, 1)));
        }).ToArray();
        stage.AddDrawing(0, c =>
        {
            void Fill(float x, float width, string colour) => c.Quad(c.White, new(0, 0, 1, 1), new(x, 0, width, Canvas.Height), new Tint(Colour.Parse(colour)));
            // The three bands join without a gap: 480 + 480 + 960 make 1920. The x positions of
            // the texts below count on these borders.
            Fill(0, 480, "efdcb0");
            Fill(480, 480, "5c703c");
            Fill(960, 960, "a03028");
            for (int i = 0; i < rows.Length; i++)
            {
                var (p, note, cut, scene, title) = rows[i];
                // Rows are 119 apart, so the ninth starts at 12 + 8 * 119 = 964.
                float y = 12 + i * 119;
                p.Draw(note, new Vector2(24, y));
                p.Draw(cut, new Vector2(24, y + 70), 0.6f);
                p.Draw(scene, new Vector2(504, y));
                p.Draw(title, new Vector2(984, y + 10));
                // Scale, turn and move apply from left to right. With the move last, 1620 stays a
                // canvas position and is neither shrunk nor turned; 0.12 radians are about 7
                // degrees.
                p.Draw(scene, Matrix3x2.CreateScale(0.6f) * Matrix3x2.CreateRotation(0.12f) * Matrix3x2.CreateTranslation(1620, y + 5), Tint.Plain);
            }
        });
    }
}
