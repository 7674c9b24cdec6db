/*
 * Turns the pointer's touches into press, release and click on the sprites in the world. Frame
 * drives it: it drops the presses that ended in the previous frame, lets the camera controllers
 * take their touches, then hands each began touch to Begin and each ended or cancelled one to End.
 * Both find their sprite through SpriteAt, which asks the cameras and then the colliders. Ended
 * presses stay in _pressed, marked Over, until the next Frame, so PressedBy and AnyPressed still
 * report them.
 */
namespace Engine;

/// <summary>Gives touches to world sprites when no widget took them, and keeps who is pressed for the whole frame.</summary>
public sealed class WorldTouches
{
    private readonly record struct Press(int Finger, TouchSprite Sprite, bool Over);

    private readonly Stage _stage;
    private readonly List<Press> _pressed = [];

    internal WorldTouches(Stage stage) => _stage = stage;

    /// <summary>The sprite a finger holds, from touching it to the end of the frame it is released in, destroyed or not.</summary>
    public TouchSprite? PressedBy(int finger)
    {
        foreach (var p in _pressed) if (p.Finger == finger) return p.Sprite;
        return null;
    }

    public bool AnyPressed => _pressed.Count > 0;

    internal void Frame()
    {
        _pressed.RemoveAll(p => p.Over);
        var cameras = _stage.World.Cameras;
        // Controllers go first, because End asks them below whether the camera was dragged.
        for (int i = 0; i < cameras.Count; i++)
            if (cameras[i].Node.Get<CameraController>() is { Running: true } controller) controller.TakeTouches(_stage.Pointer);
        var touches = _stage.Pointer.Touches;
        for (int i = 0; i < touches.Count; i++)
        {
            var t = touches[i];
            if (t.Phase == TouchPhase.Began && !_stage.Pointer.IsOnWidget(t.Finger)) Begin(t);
            else if (t.Phase is TouchPhase.Ended or TouchPhase.Cancelled) End(t);
        }
    }

    private void Begin(Touch t)
    {
        // No press is noted unless a sprite is hit and the pointer accepts the touch, so the later
        // End for that finger finds nothing and returns.
        if (SpriteAt(t.Position) is not { } sprite || !_stage.Pointer.Takes(sprite.Node, t.Position, _stage.Clock.RealTime)) return;
        _pressed.Add(new(t.Finger, sprite, false));
        sprite.Press.Run(sprite.Node);
    }

    private void End(Touch t)
    {
        int i = _pressed.FindIndex(p => p.Finger == t.Finger);
        if (i < 0) return;
        var sprite = _pressed[i].Sprite;
        // Press is a struct, so the changed copy has to be written back into the list.
        _pressed[i] = _pressed[i] with { Over = true };
        // A sprite that stopped running while held gets neither release nor click.
        if (!sprite.Running) return;
        // Decided before the release handler runs, since that may move or stop the sprite. A click
        // needs a lifted finger, not a cancelled one, no dragged camera, and the same sprite still
        // frontmost under the finger.
        bool clicked = t.Phase == TouchPhase.Ended && !CameraDragged() && SpriteAt(t.Position) == sprite;
        sprite.Release.Run(sprite.Node);
        // Asked a second time because the release handler may have stopped the sprite.
        if (!clicked || !sprite.Running) return;
        _stage.Pointer.NoteClick(sprite.Node, t.Position, _stage.Clock.RealTime);
        sprite.Click.Run(sprite.Node);
        _stage.Refresh();
    }

    private bool CameraDragged()
    {
        foreach (var c in _stage.World.Cameras) if (c.Node.Get<CameraController>() is { Running: true, Dragged: true }) return true;
        return false;
    }

    /// <summary>The frontmost touchable sprite at a screen point.</summary>
    public TouchSprite? SpriteAt(Vector2 screen)
    {
        var cameras = _stage.World.Cameras;
        // Runs from the last camera to the first, so a later camera's sprite wins whatever the
        // depth of the others.
        for (int i = cameras.Count - 1; i >= 0; i--)
            if (SpriteAt(screen, cameras[i]) is { } sprite) return sprite;
        return null;
    }

    /// <summary>The frontmost one that a camera shows there.</summary>
    internal TouchSprite? SpriteAt(Vector2 screen, Camera camera)
    {
        TouchSprite? best = null;
        var ray = camera.ScreenToRay(screen);
        foreach (var c in _stage.World.Colliders)
        {
            if (!camera.Draws(c.Node.Layer) || c.Node.Get<TouchSprite>() is not { Running: true, Started: true } sprite) continue;
            // A sprite takes over when it is in front of the best so far; otherwise the one found
            // earlier stays.
            if (c.Hit(ray) != null && (best == null || _stage.World.IsInFront(sprite.Node, best.Node))) best = sprite;
        }
        return best;
    }
}
