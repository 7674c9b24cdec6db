/*
 * Translates the short types of templates in two separate stages. While a template is expanded,
 * after styles have been applied, AddTo takes keys such as "text" or "bar" off a line and puts
 * child lines in their place. Those children are then expanded like written ones, so their own
 * "style" key still takes effect. Later the compiler asks Components which classes the object
 * gets.
 */
namespace Engine;

/// <summary>
/// The short types: which components each stands for, and the parts that its keys add, such as a button's text. Any other type
/// is a component class.
/// </summary>
internal static class TemplateParts
{
    /// <summary>
    /// The order within an array matters: the compiler offers a key to the last component first, so
    /// the most specific class stands at the end. Names are case-sensitive: "grid" gets UIFlow,
    /// "Grid" gets UIGrid.
    /// </summary>
    private static readonly Dictionary<string, Type[]> s_types = new()
    {
        ["object"] = [],
        ["box"] = [typeof(UIWidget), typeof(UIFlow)],
        ["row"] = [typeof(UIWidget), typeof(UIFlow)],
        ["column"] = [typeof(UIWidget), typeof(UIFlow)],
        ["grid"] = [typeof(UIWidget), typeof(UIFlow)],
        ["Button"] = [typeof(UISprite), typeof(UITouchArea), typeof(UIButton)],
        ["Toggle"] = [typeof(UISprite), typeof(UITouchArea), typeof(UIToggle)],
        ["ProgressBar"] = [typeof(UISprite), typeof(UIProgressBar)],
        ["Slider"] = [typeof(UISprite), typeof(UITouchArea), typeof(UISlider)],
        ["Input"] = [typeof(UISprite), typeof(UITouchArea), typeof(UIInput)],
        ["ScrollView"] = [typeof(UIPanel), typeof(UITouchArea), typeof(UIScrollView)],
        ["ScrollBar"] = [typeof(UISprite), typeof(UIScrollBar)],
        ["Table"] = [typeof(UIWidget), typeof(UITable)],
        ["Grid"] = [typeof(UIWidget), typeof(UIGrid)],
        ["TextList"] = [typeof(UIWidget), typeof(UITouchArea), typeof(UITextList)],
    };

    /// <summary>
    /// Null means an unknown type, which the compiler reports; an empty result, as for "object", is
    /// valid.
    /// </summary>
    public static IEnumerable<Type>? Components(TemplateLine line)
    {
        // A row or column with a picture behind it, such as a card.
        if (line.Type is "box" or "row" or "column" or "grid" && line.Has("sprite")) return [typeof(UISprite), typeof(UIFlow)];
        if (s_types.TryGetValue(line.Type, out var known)) return known;
        if (ComponentTypes.Find(line.Type) is not { } found) return null;
        // Plain "Button" was answered by the table above, so this adds the picture and touch area
        // only for classes derived from UIButton.
        return IsButton(line.Type) ? [typeof(UISprite), typeof(UITouchArea), found] : [found];
    }

    /// <summary>"Button", or a class of the game that derives from it: the same keys, pictures and text.</summary>
    private static bool IsButton(string type) =>
        type == "Button" || (!s_types.ContainsKey(type) && typeof(UIButton).IsAssignableFrom(ComponentTypes.Find(type)));

    /// <summary>Adds the objects that keys of the line ask for, before what is written below it.</summary>
    public static void AddTo(TemplateLine line)
    {
        // Place for the next added child. It moves on with each one, so added parts keep their
        // order and stand before the written children.
        int at = 0;
        switch (line.Type)
        {
            // Take removes the picture's name, and the key returns with the name of the new child:
            // mark=tick becomes a Sprite called "Mark" with sprite=tick, and mark=Mark on the
            // toggle.
            case "Toggle" when line.Take("mark") is { } mark:
                Add("Sprite", "Mark", ("sprite", mark), ("fill", "true"));
                line.Attributes.Add(("mark", "Mark"));
                break;
            case "ProgressBar" or "Slider" when line.Take("bar") is { } bar:
                Add("Sprite", "Foreground", ("sprite", bar), ("fill", line.Take("barInset") ?? "3"));
                line.Attributes.Add(("foreground", "Foreground"));
                break;
            case "TextList":
                Add("Label", "Label", ("fill", "true"), ("align", "left"), ("style", line.Take("textStyle") ?? "body"));
                break;
            case "Input":
                // The alignment moves to the label, while "multiline" is only looked at and stays
                // on the line for the input itself.
                Add("Label", "Label", ("fill", "14"), ("align", line.Take("align") ?? "left"), ("upright", line.Has("multiline") ? "Top" : "Centre"),
                    ("style", line.Take("textStyle") ?? "input_text"));
                break;
            case "ScrollBar":
                Add("Sprite", "Thumb", ("sprite", line.Take("thumb") ?? "ui_scroll_thumb"));
                break;
        }
        // This stands outside the switch because a Slider may already have used its "bar" case
        // there and can have both parts.
        if (line.Type == "Slider" && line.Take("thumb") is { } thumb)
        {
            Add("Sprite", "Thumb", ("sprite", thumb), ("touch", "true"));
            line.Attributes.Add(("thumb", "Thumb"));
        }
        // The type is tested before Take, so other types, such as Label, keep their "text" key.
        if ((line.Type is "Toggle" or "ProgressBar" || IsButton(line.Type)) && line.Take("text") is { } text)
            Add("Label", "Label", ("text", text), ("fill", line.Take("textInset") ?? "12,6"), ("style", line.Take("textStyle") ?? "button_text"));
        // Both keys can still be here when no label was made, for example from a style without a
        // "text" beside it. Left on the line, they would reach the compiler as ordinary keys.
        line.Take("textStyle");
        line.Take("textInset");

        void Add(string type, string name, params (string, string)[] attributes) =>
            line.Children.Insert(at++, new(line.File, line.Number, type) { Name = name, Attributes = [.. attributes] });
    }
}
