/*
 * Shows the widget template in two pages, one worked by fingers and keyboard and one by the mouse.
 * Both share Show, which creates the template; they differ in Act, which drives the robot.
 * Gallery_Widgets sets the states that are made in code once the template starts.
 */
using Engine;

namespace Gallery;

/// <summary>Every widget in every state, with fingers on some of them.</summary>
public class Widgets : IPage
{
    public virtual string Name => "widgets";

    /// <summary>
    /// The template is found by the class name, so renaming Gallery_Widgets means renaming the
    /// template too.
    /// </summary>
    public void Show(Stage stage) => stage.Templates.Create(nameof(Gallery_Widgets), UIRoot.Create(stage).Node);

    public virtual void Act(Robot robot)
    {
        robot.Drag("list", new(0, 90));
        int finger = 1;
        // Each button gets its own finger, 1 to 6, so that all six are held at the same time.
        foreach (string held in (string[])["green2", "blue2", "gold2", "red2", "purple2", "close2"]) robot.Hold(held, finger++);
        robot.Type("typed", "writing ");
        robot.Stage.Keyboard.Compose("한", 1);
    }
}

/// <summary>The same with the mouse over a button.</summary>
public sealed class WidgetsHover : Widgets
{
    public override string Name => "widgets-hover";

    public override void Act(Robot robot) => robot.Hover("green1");
}

public sealed class Gallery_Widgets : Component
{
    [FromTemplate("icon_grey")] private UISprite _iconGrey = null!;
    [FromTemplate("icon_bright")] private UISprite _iconBright = null!;
    [FromTemplate("chat")] private UITextList _chat = null!;

    protected override void OnStart()
    {
        _iconGrey.GrayScale(true);
        _iconBright.Bright(true);
        for (int i = 1; i <= 9; i++) _chat.Append($"[ffd36a]Player {i}:[-] line {i} of what was said");
    }

    public void OnClose() => Node.Active = false;
}
