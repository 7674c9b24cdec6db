using Engine;

namespace Gallery;

/// <summary>Sets a page up: a stage with everything baked, in a language, run until the page stands still.</summary>
public static class Studio
{
    private const string Content = "artifacts/content";
    private const int SettleFrames = 90, MostFrames = 3600;
    private static readonly Lazy<(string Name, Bundle Bundle)[]> s_bundles = new(() =>
        [.. Directory.GetFiles(Content, "*.bndl", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(static f => (Path.GetFileName(f) is "resources.bndl" ? "resources" : Path.GetFileName(f), Bundle.Open(f)))]);

    /// <param name="earlier">The page before, which has ended: what was loaded for it need not be loaded again.</param>
    public static Stage Open(IPage page, Canvas canvas, string language, Stage? earlier = null)
    {
        // Always the same moment, so that two pictures of a page can be compared.
        var stage = new Stage(canvas, new DateTime(2026, 5, 1, 12, 0, 0), earlier) { Random = new Random(1) };
        if (earlier == null) foreach (var (name, bundle) in s_bundles.Value) stage.Assets.Add(name, bundle);
        // Templates come from their files, so that a change shows without baking.
        TemplateStore.Know(typeof(Studio).Assembly);
        foreach (string folder in (string[])["content/templates", "tools/gallery/pages"]) stage.Templates.ReadFrom(folder);
        if (stage.Assets.Bundle("textdata.bndl")?.GetText("gamelocalization") is { } texts) stage.Localisation.Merge(texts);
        stage.Localisation.Language = stage.Text.Fonts.Language = language;
        page.Show(stage);
        return stage;
    }

    /// <returns>What is wrong with it, one line each.</returns>
    public static List<string> Settle(IPage page, Stage stage)
    {
        var problems = new List<string>();
        // What is missing or fails is only told there: the game goes on without it. That nobody answers is as it should be.
        var log = Log.Sink;
        Log.Sink = (level, line) =>
        {
            if (level is "warning" or "error" && !line.StartsWith("Connection", StringComparison.Ordinal)) problems.Add(line.Split('\n')[0]);
            else log(level, line);
        };
        var robot = new Robot(stage) { Patience = TimeSpan.FromSeconds(20) };
        try
        {
            robot.WaitFor("it to finish loading", () => page.IsReady(stage), MostFrames);
            robot.Step(SettleFrames);
            page.Act(robot);
            robot.WaitFor("its pictures", () => !stage.Assets.IsPreparing, MostFrames);
        }
        catch (TimeoutException e) { problems.Add(e.Message); }
        robot.Step(SettleFrames);
        Log.Sink = log;
        problems.AddRange(ScreenCheck.Problems(stage));
        return problems;
    }
}
