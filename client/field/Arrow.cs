namespace Tavrin;

/// <summary>What archers, mages and engines send at their enemy.</summary>
public sealed class Arrow : Component
{
    const float Seconds = 1.5f, Height = 0.33f;

    [FromTemplate] WorldSprite _sprite = null!;

    /// <summary>Arrows and stones fly in a bow, magic goes straight.</summary>
    public void Fly(MgrTroops.JOB job, Vector3 from, Vector3 to)
    {
        _sprite.PictureName = job switch { MgrTroops.JOB.Mage => "ef_00", MgrTroops.JOB.Siege => "stone", _ => "arrow" };
        Node.Position = from;
        var top = (from + to) / 2 + new Vector3(0, Height * Vector3.Distance(from, to), 0);
        var flight = job == MgrTroops.JOB.Mage ? Stage.Tweens.Move(Node, to, Seconds) : Stage.Tweens.MoveBezier(Node, from, top, top, to, Seconds, true);
        flight.DestroyWhenDone();
    }
}
