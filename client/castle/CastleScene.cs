namespace Tavrin;

/// <summary>Puts a castle scene together: the camera, the ground's place, every plot, and who walks between them.</summary>
public static class CastleScene
{
    public static void Own(Stage stage) => Build<DominionManager>(stage);
    public static void Observed(Stage stage) => Build<ObserveDominionManager>(stage);

    static void Build<T>(Stage stage) where T : BaseDominionManager, new()
    {
        if (stage.Templates.Create("Town") is not { } town) return;
        for (int code = 1; code <= Town.LastInnerPlot; code++) AddPlot(town, code);
        for (int code = Town.FirstOuterPlot; code <= Town.LastOuterPlot; code++) AddPlot(town, code);
        town.Add<T>();
    }

    static void AddPlot(Node town, int code) => town.AddChild(PlotName(code)).LocalPosition = ScriptManager.GetPositonCode(code);

    public static string PlotName(int positionCode) => $"bd_{positionCode}";
}
