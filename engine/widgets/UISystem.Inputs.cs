namespace Engine;

public sealed partial class UISystem
{
    /// <summary>Goes from the text being written to the next one in reading order, or the one before, and round at the end.</summary>
    public void SelectNextInput(bool back)
    {
        var inputs = _stage.FindAll<UIInput>().FindAll(i => i.Running && (i.Node == SelectedObject || Place(i) is { } at && Hit(at)?.Node == i.Node));
        inputs.Sort((a, b) => Compare(Place(a), Place(b)));
        int now = inputs.FindIndex(i => i.Node == SelectedObject);
        if (now < 0 || inputs.Count < 2) return;
        SelectedObject = inputs[(now + (back ? inputs.Count - 1 : 1)) % inputs.Count].Node;
        _stage.Keyboard.Press(EditKey.SelectAll);
    }

    private Vector2? Place(UIInput input)
    {
        if (_stage.World.EyeOf(input.Node) is not { } eye || UIRect.Of(input.Node) is not { } rect) return null;
        var at = eye.WorldToScreen(input.Node.ToWorld(new(rect.LocalRect.Centre, 0)));
        return new(at.X, at.Y);
    }

    /// <summary>Inputs of one line stand at about the same height.</summary>
    private static int Compare(Vector2? a, Vector2? b)
    {
        if (a is not { } first || b is not { } second) return 0;
        return MathF.Abs(first.Y - second.Y) > 20 ? second.Y.CompareTo(first.Y) : first.X.CompareTo(second.X);
    }
}
