namespace Engine;

/// <summary>The rows of a table that shows items: which of them are there, how high they are, and what the player looks at.</summary>
internal abstract class UIRows(UITable table, string template)
{
    /// <summary>Marks and badges may reach this far out of a row.</summary>
    private const float Margin = 60;
    /// <summary>Rows that turn out lower than thought leave room for others, which have to be measured in their turn.</summary>
    private const int MostPasses = 10;

    protected sealed class Row(Node node)
    {
        public readonly Node Node = node;
        /// <summary>The place of its item in the list; below 0 once that is gone.</summary>
        public int Item;
        /// <summary>From the top of the list.</summary>
        public float Top;
        public Rect Size;
    }

    /// <summary>By item; 0 for one that was never in sight.</summary>
    private readonly List<float> _heights = [];
    /// <summary>By line, and where the next one would begin.</summary>
    private readonly List<float> _tops = [0];
    private readonly List<float> _widths = [];
    private readonly Dictionary<int, Row> _known = [];
    private readonly Stack<Row> _spare = [];
    /// <summary>How much of the list is to go out at the top of the view, and how much more that is than now.</summary>
    private float _scrolledOut, _shift;
    /// <summary>Every row has to be filled again.</summary>
    private protected bool Outdated;

    /// <summary>Those that are there, in the order of the list.</summary>
    protected readonly List<Row> Rows = [];

    private int Columns => table.Columns > 0 ? table.Columns : Math.Max(1, _heights.Count);

    public string Template => template;
    public Vector2 Size { get; private set; }

    protected abstract void Fill(Row row);

    /// <param name="places">Where each of the items from there on has gone; -1 for nowhere.</param>
    protected void Move(int from, ReadOnlySpan<int> places, int come)
    {
        var heights = new float[come];
        for (int i = 0; i < places.Length; i++) if (places[i] >= 0) heights[places[i] - from] = _heights[from + i];
        _heights.RemoveRange(from, places.Length);
        _heights.InsertRange(from, heights);
        foreach (var row in Rows)
        {
            if (row.Item >= from + places.Length) row.Item += come - places.Length;
            else if (row.Item >= from) row.Item = places[row.Item - from];
        }
    }

    /// <summary>The scroll view that hides some of the rows; without one all are there.</summary>
    private UIScrollView? View => table.Columns > 0 && table.Node.Parent?.GetInParents<UIScrollView>() is { CanMoveVertically: true } view ? view : null;

    /// <summary>How much of the list has gone out at the top of the view. Scales do not count: a screen that pops in has none yet.</summary>
    private float ScrolledOut(UIScrollView view)
    {
        float top = table.Node.Get<UIWidget>()?.LocalRect.Top ?? 0;
        for (var n = table.Node; n != null && n != view.Node; n = n.Parent) top += n.LocalPosition.Y;
        return top - view.Panel.LocalRect.Top;
    }

    public bool HasOthersInSight => View is { } view && InSight(ScrolledOut(view) + _shift, view) != (Rows.Count > 0 ? Rows[0].Item : 0, Rows.Count);

    private (int First, int Count) InSight(float from, UIScrollView? view)
    {
        if (view == null) return (0, _heights.Count);
        int first = Math.Max(0, LineAt(from - Margin)), last = LineAt(from + view.Panel.LocalRect.Height + Margin);
        int item = Math.Min(first * Columns, _heights.Count);
        return (item, Math.Clamp((last + 1) * Columns - item, 0, _heights.Count - item));
    }

    /// <summary>The line that covers a height; -1 above the first.</summary>
    private int LineAt(float y)
    {
        int i = _tops.BinarySearch(y);
        return i >= 0 ? i : ~i - 1;
    }

    /// <summary>Rows that were never in sight are taken to be as high as the others are on average.</summary>
    private void LineUp()
    {
        float sum = 0, top = 0;
        int seen = 0;
        foreach (float height in _heights)
        {
            sum += height;
            if (height > 0) seen++;
        }
        float usual = seen > 0 ? sum / seen : Margin;
        _tops.Clear();
        for (int i = 0; i < _heights.Count; i += Columns)
        {
            _tops.Add(top);
            float height = 0;
            for (int j = i; j < _heights.Count && j < i + Columns; j++) height = MathF.Max(height, _heights[j] > 0 ? _heights[j] : usual);
            top += height + table.Gap.Y;
        }
        _tops.Add(top);
    }

    /// <summary>Sees to it that the rows in sight are there and filled, and finds out how high they are.</summary>
    public void Make()
    {
        table.Stage.UI.SettleFlows();
        var view = View;
        float from = view == null ? 0 : ScrolledOut(view) + _shift, to = from;
        // At its beginning the list shows what is new there; further on the player goes on looking at the same row.
        var first = from < 1 ? null : Rows.Find(r => r.Item >= 0 && r.Top + r.Size.Height > from);
        float into = first == null ? 0 : from - first.Top;
        int held = first?.Item ?? 0;
        for (int i = 0; i < MostPasses; i++)
        {
            LineUp();
            if (first != null) to = _tops[held / Columns] + into;
            Bind(InSight(to, view));
            table.Stage.UI.SettleFlows();
            table.Stage.UI.RunGroupsBelow(table);
            table.Stage.UI.SettleFlows();
            if (!Measure()) break;
        }
        (_scrolledOut, _shift) = (to, _shift + to - from);
        foreach (var row in Rows) row.Top = _tops[row.Item / Columns];
        Size = new(UITable.Total(_widths, table.Gap.X), MathF.Max(0, _tops[^1] - table.Gap.Y));
    }

    /// <summary>Rows keep their items; those out of sight serve the items that came into it.</summary>
    private void Bind((int First, int Count) wanted)
    {
        bool same = Rows.Count == wanted.Count;
        for (int i = 0; i < Rows.Count && same; i++) same = Rows[i].Item == wanted.First + i;
        if (same && !Outdated) return;
        foreach (var row in Rows) if (row.Item < 0 || !_known.TryAdd(row.Item, row)) _spare.Push(row);
        Rows.Clear();
        for (int i = wanted.First; i < wanted.First + wanted.Count; i++) Rows.Add(_known.Remove(i, out var row) ? row : null!);
        foreach (var row in _known.Values) _spare.Push(row);
        _known.Clear();
        for (int i = 0; i < Rows.Count; i++)
        {
            bool kept = Rows[i] != null;
            if (!kept && (Rows[i] = Take()!) == null)
            {
                Rows.Clear();
                break;
            }
            Rows[i].Item = wanted.First + i;
            if (Rows[i].Node.Index != i) Rows[i].Node.Index = i;
            if (!kept || Outdated) Fill(Rows[i]);
        }
        Outdated = false;
        foreach (var row in _spare) row.Node.Active = false;
        while (_spare.Count > 0 && Rows.Count + _spare.Count > _heights.Count) _spare.Pop().Node.Destroy();
    }

    private Row? Take()
    {
        if (!_spare.TryPop(out var row)) return table.Stage.Templates.Create(template, table.Node) is { } made ? new(made) : null;
        row.Node.Active = true;
        return row;
    }

    private bool Measure()
    {
        bool changed = false;
        _widths.Clear();
        foreach (var row in Rows)
        {
            row.Size = UILayoutGroup.SizeOf(row.Node);
            int column = row.Item % Columns;
            while (_widths.Count <= column) _widths.Add(0);
            _widths[column] = MathF.Max(_widths[column], row.Size.Width);
            if (_heights[row.Item] == row.Size.Height) continue;
            _heights[row.Item] = row.Size.Height;
            changed = true;
        }
        return changed;
    }

    public void Arrange(Vector2 corner)
    {
        foreach (var row in Rows)
        {
            float x = corner.X;
            for (int i = row.Item % Columns; i > 0; i--) x += _widths[i - 1] + table.Gap.X;
            UILayoutGroup.Put(row.Node, row.Size, x, corner.Y - row.Top);
        }
        _shift = 0;
        if (View is { } view) view.MoveRelative(new(0, _scrolledOut - ScrolledOut(view), 0));
    }
}

/// <summary>The same for one kind of item.</summary>
internal sealed class UIRows<TItem, TKey, TRow>(UITable table, string template) : UIRows(table, template) where TKey : notnull where TRow : class
{
    private readonly List<TKey> _keys = [];
    private readonly Dictionary<TKey, int> _found = [];
    private IReadOnlyList<TItem> _items = [];
    private Action<TRow, TItem> _fill = null!;

    public void Show(IReadOnlyList<TItem> items, Func<TItem, TKey> key, Action<TRow, TItem> fill)
    {
        (_items, _fill) = (items, fill);
        Outdated = true;
        // Lists change at one place as a rule; what lies before and after it is as it was.
        int before = 0, after = 0, shorter = Math.Min(_keys.Count, items.Count);
        while (before < shorter && IsSame(_keys[before], key(items[before]))) before++;
        while (after < shorter - before && IsSame(_keys[^(after + 1)], key(items[items.Count - after - 1]))) after++;
        int gone = _keys.Count - before - after, come = items.Count - before - after;
        if (gone == 0 && come == 0) return;
        var fresh = new TKey[come];
        _found.Clear();
        for (int i = 0; i < come; i++) _found.TryAdd(fresh[i] = key(items[before + i]), before + i);
        var places = new int[gone];
        for (int i = 0; i < gone; i++) places[i] = _found.GetValueOrDefault(_keys[before + i], -1);
        Move(before, places, come);
        _keys.RemoveRange(before, gone);
        _keys.InsertRange(before, fresh);
    }

    private static bool IsSame(TKey a, TKey b) => EqualityComparer<TKey>.Default.Equals(a, b);

    protected override void Fill(Row row)
    {
        if (row.Node.GetInChildren<TRow>(true) is { } shown) _fill(shown, _items[row.Item]);
    }
}
