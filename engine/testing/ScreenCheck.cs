/*
 * Walks the widgets of a stage and returns one line of text per problem, each led by the node's
 * path. Problems skips widgets that are not running, are transparent or have no panel, then checks
 * pictures, labels and position in that order. Position is not checked inside a clipping panel,
 * but missing pictures and bad labels are still reported there.
 */
namespace Engine;

/// <summary>Finds what a look at the screen would: text cut off or too small, widgets that do not fit, pictures that are missing.</summary>
public static class ScreenCheck
{
    /// <summary>
    /// A label set at 20 may shrink to 13; one set at 10 may not shrink at all.
    /// </summary>
    private const float Slack = 2, Readable = 13;

    public static List<string> Problems(Stage stage)
    {
        var problems = new List<string>();
        foreach (var w in stage.FindAll<UIWidget>())
        {
            if (!w.Running || w.Colour.A <= 0 || w.Panel is not { } panel) continue;
            if (w is UISprite { SpriteName.Length: > 0, Picture: null } s) problems.Add($"{Path(w.Node)}: there is no picture {s.SpriteName}");
            if (w is UILabel { Text.Length: > 0 } l) CheckLabel(l, problems);
            if (Clipped(panel)) continue;
            // The "or" belongs to the pattern, so the conditions after it apply to sprites and
            // labels alike.
            if (w is UISprite { Picture: not null } or UILabel && panel.Node.GetInParents<UIRoot>() != null && !InsideScreen(w))
                problems.Add($"{Path(w.Node)} lies outside the screen");
        }
        return problems;
    }

    /// <summary>
    /// The chain stops at the first fault, so a label adds at most one line.
    /// </summary>
    private static void CheckLabel(UILabel l, List<string> problems)
    {
        if (l.Layout.CutOff) problems.Add($"{Path(l.Node)}: \"{l.Text}\" is cut off");
        else if (l.Layout.BreaksWord) problems.Add($"{Path(l.Node)}: \"{l.Text}\" breaks inside a word");
        else if (l.Layout.Size < MathF.Min(l.FontSize, Readable))
            problems.Add($"{Path(l.Node)}: \"{l.Text}\" has shrunk to {l.Layout.Size:0.#}, too small to read");
        else if (l.Node.Parent?.Get<UISprite>() is { Running: true } frame)
        {
            // Both text corners go through world space into the frame's own, so differing scales
            // and offsets count; only the width is compared.
            var (corner, size) = (l.TextCorner, l.TextSize);
            var inner = frame.LocalRect;
            var a = frame.Node.ToLocal(l.Node.ToWorld(new(corner, 0)));
            var b = frame.Node.ToLocal(l.Node.ToWorld(new(corner.X + size.X, corner.Y - size.Y, 0)));
            if (a.X < inner.X - Slack || b.X > inner.Right + Slack) problems.Add($"{Path(l.Node)}: \"{l.Text}\" is wider than {frame.Node}");
        }
    }

    /// <summary>What stands out of a scroll view is meant to.</summary>
    private static bool Clipped(UIPanel panel)
    {
        for (Node? n = panel.Node; n != null; n = n.Parent) if (n.Get<UIPanel>() is { Clips: true }) return true;
        return false;
    }

    private static bool InsideScreen(UIWidget w)
    {
        // Without a camera there is nothing to measure against, so nothing is reported.
        if (w.Stage.World.EyeOf(w.Node) is not { } camera) return true;
        var (a, b) = (camera.WorldToScreen(w.WorldCorner(0)), camera.WorldToScreen(w.WorldCorner(2)));
        var screen = w.Panel is { ReachesBeyond: true } ? w.Stage.Canvas.Window : new(0, 0, Canvas.Width, Canvas.Height);
        // A backdrop that covers the screen may reach over it.
        if (a.X <= screen.X + Slack && a.Y <= screen.Y + Slack && b.X >= screen.Right - Slack && b.Y >= screen.Top - Slack) return true;
        // With the left edge at 0, a widget starting at -1.5 passes and one at -3 does not.
        return a.X >= screen.X - Slack && a.Y >= screen.Y - Slack && b.X <= screen.Right + Slack && b.Y <= screen.Top + Slack;
    }

    /// <summary>
    /// Stops below the node that holds the UIRoot, which is left out.
    /// </summary>
    private static string Path(Node n) => n.Parent is { } p && p.Get<UIRoot>() == null ? $"{Path(p)}/{n}" : n.ToString();
}
