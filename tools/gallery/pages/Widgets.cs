/*
 * Shows the widgets as one page and fills it with sample content. Widgets creates the template
 * under a new UI root, WidgetsPage adds rows, chat lines and typed text when it starts, and
 * HeldState keeps a button in one fixed look.
 */
using Engine;

namespace Gallery;

/// <summary>Every widget in every state; its look is Widgets.ui.</summary>
public sealed class Widgets : IPage
{
    public string Name => "widgets";

    public void Show(Stage stage)
    {
        TemplateStore.Know(typeof(Widgets).Assembly);
        stage.Templates.Create("Widgets", UIRoot.Create(stage).Node);
    }
}

/// <summary>Fills the page's lists.</summary>
internal sealed class WidgetsPage : Component
{
    [FromTemplate] private UITable _table = null!;
    [FromTemplate] private UITextList _chat = null!;
    [FromTemplate] private UIInput _typed = null!;
    [FromTemplate] private UIScrollView _scroll = null!;

    protected override void OnStart()
    {
        for (int i = 1; i <= 40; i++) Stage.Templates.Create("WidgetsRow", _table.Node)!.GetInChildren<UILabel>()!.Text = $"Row {i} of [2f7a2c]forty[-]";
        for (int i = 1; i <= 9; i++) _chat.Append($"[b5261e]Player {i}[-] writes a line that is long enough to be broken");
        _typed.Value = "한글 and 漢字";
        // Runs after the loop, so that all forty rows are there to be laid out.
        _table.Reposition();
        _scroll.SetDragAmount(0, 0.3f);
    }

    private void OnClickClose() => Node.Get<UIPanel>()!.Alpha = 0.5f;
}

/// <summary>Keeps a button as it looks under a finger or the mouse.</summary>
internal sealed class HeldState : UIButton
{
    public bool Down { get; set; }

    protected override void OnStart()
    {
        PressedSprite = Node.Get<UIButton>()!.PressedSprite;
        // Down is read only here, so it has to be set before the component starts.
        SetState(Down ? State.Pressed : State.Hover, true);
    }

    /// <summary>
    /// Both handlers are empty so that the pointer cannot change the state set at the start.
    /// </summary>
    protected override void OnHover(bool over) { }
    protected override void OnPress(bool pressed) { }
}
