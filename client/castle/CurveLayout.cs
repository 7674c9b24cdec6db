/*
 * Reposition gives each TouchSprite below the node its own angle on a circle of mCurveRadius and
 * starts one coFly per button, which swings it there from _StartAnlge in about _limitTime.
 */
namespace Tavrin;

/// <summary>Lays its buttons on an arc, onto which they fly from one end.</summary>
public sealed class CurveLayout : Component
{
    const float Degree = 0.017453292f;
    const int Raised = 200, MostBases = 5;

    public float mCurveRadius = 1.6f, mCurveAngle = 45;
    public float _limitTime = 0.3f, _StartAnlge = -45;
    [FromTemplate] public WorldSprite? _boxMenu;

    protected override void OnStart()
    {
        if (_boxMenu != null) Reposition();
        Renderer.RaiseOrder(Node, Raised);
    }

    public void Reposition()
    {
        // Flights still under way would go on moving the same buttons towards their old angles.
        StopAllRoutines();
        var buttons = Node.GetAllInChildren<TouchSprite>().Where(b => b.Node != Node).ToList();
        float angle = _StartAnlge * Degree;
        foreach (var button in buttons)
        {
            StartRoutine(coFly(button.Node, angle));
            // coFly negates the sine, so falling angles climb from the right over the top: with
            // the default radius and angles the first three buttons land at (1.13, 1.13), (0, 1.6)
            // and (-1.13, 1.13).
            angle -= mCurveAngle * Degree;
        }
        _boxMenu?.PictureName = $"{Math.Min(buttons.Count, MostBases)} circle base";
    }

    IEnumerator<Wait> coFly(Node button, float target)
    {
        float start = _StartAnlge * Degree, part = 0;
        while (true)
        {
            float a = start + (target - start) * part;
            button.LocalPosition = new(mCurveRadius * MathF.Cos(a), -mCurveRadius * MathF.Sin(a), 0);
            if (part >= 1) yield break;
            yield return Wait.Frame;
            // The button may have been destroyed during the wait.
            if (!button.Alive()) yield break;
            part = Math.Min(1, part + Stage.Clock.Delta / _limitTime);
        }
    }
}
