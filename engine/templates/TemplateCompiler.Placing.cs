/*
 * Gives objects the components their placing keys call for, then turns these keys into data and
 * steps. AddWhatItNeeds has to come before Place, which looks the components up by index. Place
 * writes position, scale, tag and the like straight into the TemplateObject; size and pins belong
 * to live components, so PlaceRect reads them now and sets them in a step that runs on a copy. A
 * wrong text is added to errors.
 */
namespace Engine;

/// <summary>Keys that every object takes: its place, its size, and its wishes to the flow around it.</summary>
internal sealed partial class TemplateCompiler
{
    private static readonly HashSet<string> s_placing =
    [
        "at", "scale", "angle", "inactive", "layer", "tag", "touch", "panel", "width", "height", "size", "fill", "anchor", "left", "right", "top", "bottom",
        "grow", "self", "slot",
    ];

    private static readonly HashSet<string> s_pins = ["fill", "anchor", "left", "right", "top", "bottom"];
    /// <summary>
    /// Padding and gap ask for a widget as well, though they are not among the placing keys.
    /// </summary>
    private static readonly HashSet<string> s_sizes = ["width", "height", "size", "grow", "self", "padding", "gap"];

    /// <summary>
    /// True while the object at hand is a label. "size" is then no placing key, and PlaceRect casts
    /// the rectangle to UILabel, so this must be right before either is asked.
    /// </summary>
    private bool _label;

    private bool IsPlacing(string key) => s_placing.Contains(key) && !(_label && key == "size");

    /// <summary>Completes the list of components: a rectangle to be placed by, a flow for children that are pinned.</summary>
    private static void AddWhatItNeeds(TemplateObject o)
    {
        var line = o.Line;
        if (line.Has("panel")) o.Types.Insert(0, typeof(UIPanel));
        bool holdsWidgets = line.Children.Exists(static c => c.Attributes.Exists(static a => s_pins.Contains(a.Key))
            || c.Type is "row" or "column" or "grid" or "box");
        // The widget goes behind the panel, at 1, or else to the front. Inserting moves the later
        // components, so no step may hold an index of this object yet.
        if (!o.Has<UIWidget>() && !o.Has<UIScrollView>()
            && (line.Has("panel") || holdsWidgets || line.Attributes.Exists(static a => s_pins.Contains(a.Key) || s_sizes.Contains(a.Key))))
            o.Types.Insert(line.Has("panel") ? 1 : 0, typeof(UIWidget));
        if (holdsWidgets && !o.Has<UIFlow>() && !o.Has<UIScrollView>() && !o.Has<UILayoutGroup>()) o.Types.Add(typeof(UIFlow));
        if (line.Has("touch") && !o.Has<UITouchArea>()) o.Types.Add(typeof(UITouchArea));
    }

    private void Place(int index, TemplateObject o)
    {
        var line = o.Line;
        o.Hidden = line.Find("inactive") == "true";
        o.Tag = line.Find("tag") ?? "";
        o.Layer = line.Find("layer") is { } layer ? Layers.Number(layer) : null;
        o.Position = Read(line, "at", Vector3.Zero);
        o.Scale = Read(line, "scale", Vector3.One);
        // One number turns about Z: "90" becomes (0, 0, 90). Any other text must convert to a
        // whole vector.
        o.Angles = line.Find("angle") is { } a && TemplateValues.Numbers(a) is [var z] ? new(0, 0, z) : Read(line, "angle", Vector3.Zero);
        if (line.Find("panel") is { } depth and not "true") Set(index, o.Find<UIPanel>(), typeof(UIPanel), "depth", depth, line);
        int flow = o.Find<UIFlow>();
        if (flow >= 0)
        {
            var kind = line.Type switch { "row" => UIFlowKind.Row, "column" => UIFlowKind.Column, "grid" => UIFlowKind.Grid, _ => UIFlowKind.Free };
            _plan.Steps.Add(copy => ((UIFlow)copy.Components[index][flow]).Kind = kind);
        }
        int rect = o.Find<UIWidget>() is >= 0 and int w ? w : o.Find<UIRect>();
        if (rect >= 0) PlaceRect(index, rect, o);
    }

    /// <summary>
    /// A null standard with a nullable T lets the caller tell an absent key from 0.
    /// </summary>
    private T Read<T>(TemplateLine line, string key, T standard)
    {
        if (line.Find(key) is not { } text) return standard;
        if (TemplateValues.TryConvert(typeof(T), text, out object? value)) return (T)value!;
        errors.Add(line.Error($"\"{text}\" does not suit {key}"));
        return standard;
    }

    private void PlaceRect(int index, int rect, TemplateObject o)
    {
        var line = o.Line;
        int? width = Read<int?>(line, "width", null), height = Read<int?>(line, "height", null);
        if (!_label && line.Find("size") is { } size)
        {
            // Size overrules width and height: 40 and 30 make 40 by 30, a lone 40 makes a square.
            // Fractions are cut off.
            if (TemplateValues.Numbers(size) is [var w, var h]) (width, height) = ((int)w, (int)h);
            else if (TemplateValues.Numbers(size) is [var both]) (width, height) = ((int)both, (int)both);
            else errors.Add(line.Error($"\"{size}\" does not suit size"));
        }
        var pins = ReadPins(line);
        float grow = Read(line, "grow", 0f);
        var self = Read<UICross?>(line, "self", null);
        bool inFlow = o.Parent >= 0 && _plan.Objects[o.Parent].Line.Type is "row" or "column" or "grid";
        // Within a row, column or grid "at" pins the object; elsewhere it is merely its position.
        bool pinned = pins.IsPinned || (inFlow && line.Has("at"));
        var offset = new Vector2(o.Position.X, o.Position.Y);
        bool between = pins is { Left: not null, Right: not null }, high = pins is { Top: not null, Bottom: not null };
        bool wide = between || (grow > 0 && o.Parent >= 0 && _plan.Objects[o.Parent].Line.Type == "row") || self == UICross.Stretch;
        if (_label && !line.Has("overflow"))
        {
            // A width of 200 alone gives ResizeHeight. A height alone already gives Shrink, as do
            // both together.
            var overflow = (width != null || wide, height != null || high) switch
            {
                (false, false) => UIOverflow.ResizeFreely,
                (true, false) => UIOverflow.ResizeHeight,
                _ => UIOverflow.Shrink,
            };
            _plan.Steps.Add(copy => ((UILabel)copy.Components[index][rect]).Overflow = overflow);
        }
        _plan.Steps.Add(copy =>
        {
            var r = (UIRect)copy.Components[index][rect];
            (r.AutoWidth, r.AutoHeight) = (width == null && !between, height == null && !high);
            // FitPicture may switch both automatic sizes off, so it has to run after they are set.
            if (r is UISprite { Picture: { } picture }) FitPicture(r, picture, width, height);
            else if (width != null || height != null)
            {
                // A label's missing side is passed as 0; another rectangle keeps its present one.
                var now = r is UILabel ? default : r.LocalRect;
                r.Resize(width ?? now.Width, height ?? now.Height);
            }
            if (!pinned && grow <= 0 && self == null) return;
            var slot = r.Slot;
            (slot.Left, slot.Right, slot.Top, slot.Bottom) = (pins.Left, pins.Right, pins.Top, pins.Bottom);
            (slot.Grow, slot.Align, slot.Pinned, slot.Offset) = (grow, self, pinned, pinned ? offset : default);
        });
    }

    /// <summary>A missing size is the picture's own, in proportion; only pictures made for it are stretched.</summary>
    private static void FitPicture(UIRect r, Picture p, int? width, int? height)
    {
        bool stretches = !p.Border.IsEmpty;
        var own = p.Size * (100 / p.Density);
        // For an own size of 120 by 80 and a height of 40 the width is 120 * 40 / 80 = 60. With a
        // border it stays 120.
        float w = width ?? (height != null && !stretches ? own.X * height.Value / own.Y : own.X);
        r.Resize(w, height ?? (width != null && !stretches ? own.Y * w / own.X : own.Y));
        if (!stretches && r.Node.Get<UIFlow>() is null or { Kind: UIFlowKind.Free }) (r.AutoWidth, r.AutoHeight) = (false, false);
    }

    private UISlot ReadPins(TemplateLine line)
    {
        // Later keys overrule earlier ones: fill sets four sides, anchor replaces them all, and
        // left, right, top and bottom change one each.
        var s = new UISlot();
        if (line.Find("fill") is { } fill)
        {
            if ((fill == "true" ? new Border() : TemplateValues.ToBorder(fill)) is { } b)
                (s.Left, s.Right, s.Top, s.Bottom) = (b.Left, b.Right, b.Top, b.Bottom);
            else errors.Add(line.Error($"\"{fill}\" does not suit fill"));
        }
        if (line.Has("anchor"))
        {
            // A corner pins two sides at 0: part (0, 1) gives left and top. A middle part leaves
            // both sides of its axis null.
            var part = UIWidget.PivotPart(Read(line, "anchor", UIPivot.Centre));
            (s.Left, s.Right) = (part.X == 0 ? 0 : null, part.X == 1 ? 0 : null);
            (s.Bottom, s.Top) = (part.Y == 0 ? 0 : null, part.Y == 1 ? 0 : null);
            // In the centre no side is set, so this flag alone marks the pin.
            s.Pinned = true;
        }
        // The value so far is the standard, so an absent key keeps what fill or anchor gave.
        s.Left = Read(line, "left", s.Left);
        s.Right = Read(line, "right", s.Right);
        s.Top = Read(line, "top", s.Top);
        s.Bottom = Read(line, "bottom", s.Bottom);
        return s;
    }
}
