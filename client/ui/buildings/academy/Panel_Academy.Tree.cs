/*
 * Builds the tree of the chosen tab from the level-one rows. ChangeResearch clears the old pieces,
 * then AddResearch makes, fills and places each cell and lets Join draw its lines, which also
 * tells whether the icon is grey. On the way the first cell that IsDefault accepts becomes the
 * default, and the rebuild ends by choosing it in the detail box. ForgetDefault has to run before
 * a rebuild that should look for a new default; otherwise the kept one is chosen again.
 */
namespace Tavrin;

/// <summary>The tree of one tab: a cell for each research, joined to what it needs by lines that turn yellow once that is learned.</summary>
public sealed partial class Panel_Academy
{
    const int researchHeight = 38, Prerequisites = 4;
    const float FirstColumn = -382, LeftEdge = -460;

    /// <summary>
    /// Grey then yellow, lines at 0 and 1, circles at 2 and 3; Line and Corner count on this order.
    /// </summary>
    static readonly string[] skill_line = ["researchgrayLine", "researchyellowLine", "researchgraycircle", "researchyellowcircle"];

    [FromTemplate] UIScrollView _ScrollView = null!;

    readonly Dictionary<int, UIResearch> dicuiiResearch = [];
    /// <summary>Of the tree's lines; it stands at half the height of the view.</summary>
    float middle;
    DesignRow? _DefaultCurData, _DefaultNextData, _QuestData;
    RESEARCH_INFO? _DefaultPacketData;
    UIResearch? _DefaultUIResearch;

    /// <summary>Takes cells and lines from the pool instead of making them.</summary>
    public bool testPool { get; set; }

    void ForgetDefault() => (_DefaultCurData, _DefaultNextData, _DefaultPacketData, _DefaultUIResearch) = (null, null, null, null);

    Node? Piece(string template, Node parent)
    {
        var piece = testPool && ResearchPool.Instance is { } pool ? pool.SpawnObject(template, parent) : Stage.Templates.Create(template, parent);
        piece?.LocalScale = Vector3.One;
        return piece;
    }

    /// <param name="tab">Another tab was opened: the tree begins at its start.</param>
    void ChangeResearch(bool tab)
    {
        ResearchPool.Instance?.DespawnAll();
        dicuiiResearch.Clear();
        _ScrollView.Node.ClearChildren();
        _goResearchCheck = null;
        var edge = _ScrollView.Node.AddChild("edge").Add<UIWidget>();
        edge.SetSize(2, 2);
        edge.Node.LocalPosition = new(LeftEdge, 0, 0);

        var all = ScriptManager.GetResearch().Rows;
        var chosen = _tabs.Chosen<TABTYPE>();
        List<DesignRow> shown = [.. all.Where(row => TabOf(row) == chosen && row.Int("level") == 1)];
        // Rows from locc 1 to 5 give 3, so locc 3 lies at y 0 and locc 5 at 76. An empty tab keeps
        // the former value.
        if (shown.Count > 0) middle = (shown.Min(static row => row.Int("locc")) + shown.Max(static row => row.Int("locc"))) / 2f;
        foreach (var row in shown) AddResearch(row);
        if (tab) _ScrollView.ResetPosition();
        // All is learned: the last one stands for it.
        if (_DefaultCurData == null && _DefaultNextData == null && shown is [.., var last]) SetDefault(last);
        OnClickSelectSkill(_DefaultCurData, _DefaultNextData, _DefaultPacketData, _DefaultUIResearch, true);
    }

    void AddResearch(DesignRow row)
    {
        if (Piece("UIResearch", _ScrollView.Node)?.Get<UIResearch>() is not { } cell) return;
        int code = row.Int("code");
        var info = Learned(code);
        dicuiiResearch.TryAdd(code, cell);
        var (cur, next) = RowsOf(code, info);
        // When there is no next row, the level-one row stands in, as maxlevel is read from it.
        next ??= row;
        cell.SetResearchInfo(cur, next, info, SelectInPlace);
        // The cell must be in the dictionary by now, as SetDefault looks it up there.
        if (_DefaultCurData == null && _DefaultNextData == null && IsDefault(row, cur, info)) SetDefault(row);

        int w = cell.Node.Get<UIWidget>()!.Width;
        // locr 1 lies at -382 and each further column two cell widths on, which leaves one width
        // between cells for the lines.
        cell.Node.LocalPosition = new((2 * row.Int("locr") - 2) * w + FirstColumn, researchHeight * (row.Int("locc") - middle), 0);
        cell.SetSprite(row.Text("asset"), Join(cell.Node, row, w));
    }

    void SetDefault(DesignRow row)
    {
        int code = row.Int("code");
        var info = Learned(code);
        var (cur, next) = RowsOf(code, info);
        (_DefaultCurData, _DefaultNextData, _DefaultPacketData, _DefaultUIResearch) = (cur, next ?? row, info, dicuiiResearch.GetValueOrDefault(code));
    }

    /// <summary>The research that was asked for, else the first that is not complete.</summary>
    bool IsDefault(DesignRow row, DesignRow? cur, RESEARCH_INFO? info)
    {
        if (_QuestData == null) return info == null || info.research_level < row.Int("maxlevel");
        // A research asked for wins over the first incomplete one and is forgotten once found, so
        // later rebuilds choose as usual.
        if (_QuestData.Int("code") != cur?.Int("code")) return false;
        _QuestData = null;
        return true;
    }

    /// <summary>Draws the ways from what a research needs.</summary>
    /// <returns>Whether all of that is learned.</returns>
    bool Join(Node cell, DesignRow row, int w)
    {
        // Counts the filled slots, and the loop below takes slots from count down to 1, so a row
        // must fill them from 1 without gaps.
        int count = 0;
        for (int k = 1; k <= Prerequisites; k++) if (row.Int("pre_", k) != 0) count++;
        bool all = true, sameRow = false;
        for (int k = count; k >= 1; k--)
        {
            if (ScriptManager.GetResearch(row.Int("pre_", k), 1) is not { } pre) continue;
            int d = pre.Int("locc") - row.Int("locc");
            bool met = Learned(pre.Int("code"))?.research_level >= row.Int($"pre_{k}_level");
            // Covers the slots visited so far and is whole only after slot 1; that is why the
            // shared stretch for needs in the same row is drawn after the loop.
            all &= met;
            if (d == 0)
            {
                sameRow = true;
                Line(cell, met, -w, 0, w);
            }
            else JoinRows(cell, d, w, met, count == 1, testPool ? met : all);
        }
        if (sameRow) Line(cell, all, 0, 0, w);
        return all;
    }

    void JoinRows(Node cell, int d, int w, bool met, bool single, bool lastStretch)
    {
        float y = researchHeight * d;
        Line(cell, single ? met : lastStretch, 0, 0, single ? w : 3 * researchHeight);
        // The piece lies flat, so it is turned to run between rows, and its length must be
        // positive: d = -2 gives 76 at 90 degrees.
        Line(cell, met, -w, 0, researchHeight * Math.Abs(d), d > 0 ? -90 : 90);
        Line(cell, met, -w, y, single ? 3 * researchHeight : w);
        Corner(cell, met, -w, y);
        Corner(cell, met, -w, 0);
    }

    void Line(Node cell, bool met, float x, float y, int width, float angle = 0)
    {
        if (Piece(skill_line[met ? 1 : 0], cell) is not { } line) return;
        line.Get<UIWidget>()!.Width = width;
        line.LocalPosition = new(x, y, 0);
        line.LocalAngles = new(0, 0, angle);
    }

    void Corner(Node cell, bool met, float x, float y) => Piece(skill_line[met ? 3 : 2], cell)?.LocalPosition = new(x, y, 0);
}
