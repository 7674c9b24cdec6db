/*
 * Opens and closes every screen template many times and checks that nothing stays behind.
 * Component and texture counts are compared before and after the long run, and weak references
 * show whether closed screens can still be reached. OpenAndClose does the repeated work and hands
 * back only those references.
 */
using System.Runtime.CompilerServices;
using Tavrin;
using Tests.Journeys;

namespace Tests.Ui;

[Collection(Journey.OneAtATime)]
public class LeakTests
{
    private const int Times = 200;

    /// <summary>Whatever still held a closed screen, such as a listener or a list, would keep it in memory.</summary>
    [Fact]
    public void Opening_any_screen_200_times_leaves_nothing_behind()
    {
        using var desk = new Desk("dominion");
        desk.Player.mMyDominion = new() { name = "Aldric" };
        // Keeps the templates whose name is also that of a class derived from Panel_Base; a name
        // without such a class gives null and drops out.
        var all = desk.Stage.Templates.Names.Where(n => typeof(Game).Assembly.GetType("Tavrin." + n)?.IsAssignableTo(typeof(Panel_Base)) == true).ToArray();
        Assert.NotEmpty(all);
        foreach (string name in all)
        {
            // A short run first, so that whatever a screen loads once and keeps is already part of
            // the counts.
            OpenAndClose(desk, name, 3);
            var (objects, textures) = (Count(desk), desk.Canvas.Textures);
            var screens = OpenAndClose(desk, name, Times);
            // The last one may be what the mouse or a tween remembers; a download takes a moment to end.
            for (int i = 0; i < 50 && (i == 0 || screens.Count(s => s.IsAlive) > 1); i++)
            {
                if (i > 0) Thread.Sleep(20);
                desk.Step(2);
                GC.Collect();
            }
            Assert.True((objects, textures) == (Count(desk), desk.Canvas.Textures),
                $"{name}: {objects} objects became {Count(desk)}, {textures} textures {desk.Canvas.Textures}");
            Assert.True(screens.Count(s => s.IsAlive) <= 1, $"{name}: {screens.Count(s => s.IsAlive)} of {Times} are kept");
        }
    }

    private static int Count(Desk desk) => desk.Stage.FindAll<Component>(true).Count;

    /// <summary>
    /// Must not be inlined: a screen left in a local or register of the caller would be kept alive
    /// and look like a leak.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference[] OpenAndClose(Desk desk, string name, int times)
    {
        var screens = new WeakReference[times];
        for (int i = 0; i < times; i++)
        {
            screens[i] = new(PopUpManager.CreatePopUp(name, true, 1));
            desk.Step(2);
            PopUpManager.CloseAllPopUp();
            desk.Step();
        }
        return screens;
    }
}
