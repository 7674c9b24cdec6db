namespace Tavrin;

/// <summary>
/// A plot takes the touches on what is seen of its building. Those that meet no building go to the nearest plot, of all on whose
/// ground or in whose box they fall: small and thin buildings stay easy to hit.
/// </summary>
public sealed class PlotCollider : BoxCollider
{
    /// <summary>How far a plot's ground reaches to the sides; up and down it is seen half as far.</summary>
    const float Ground = 1.6f;

    protected override bool Holds(Vector2 p)
    {
        var place = Node.ToWorld(Centre + new Vector3(p, 0));
        if (!Covers(place) && !Reaches(place)) return false;
        // One whose ring is open takes no touches, but still hides those behind it. What the tutorial has raised stands before all.
        var plots = Node.GetInParents<BaseDominionManager>()!.Node.GetAllInChildren<PlotCollider>(true).FindAll(plot => plot.Node.Layer == Node.Layer);
        PlotCollider? front = null;
        foreach (var plot in plots)
            if (plot.Covers(place) && (front == null || Stage.World.IsInFront(plot.Node, front.Node))) front = plot;
        return this == (front ?? plots.Where(plot => plot.Reaches(place)).MinBy(plot => plot.Distance(place)));
    }

    bool Covers(Vector3 place) => Node.Get<WorldSprite>()!.Covers(place);

    bool Reaches(Vector3 place) => Distance(place) <= Ground || base.Holds((Node.ToLocal(place) - Centre).AsVector2());

    float Distance(Vector3 place) => ((place - Node.Position) * new Vector3(1, 2, 0)).Length();
}
