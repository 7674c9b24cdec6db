namespace Tavrin;

/// <summary>
/// The tabs below its object. The screen knows them by their names, which may be those of an enumeration, never by their number.
/// </summary>
public sealed class UITabs : Component
{
    UITab[]? _all;
    UITab? _chosen;

    /// <summary>Runs when the player has chosen another tab.</summary>
    public UIHandlers Change { get; } = new();

    /// <summary>What the chosen tab says, or what it names as the title of its pane.</summary>
    public string Title => Current.Title;

    UITab[] All => _all ??= [.. Node.GetAllInChildren<UITab>(true)];
    UITab Current => _chosen ??= All[0];

    /// <summary>The chosen tab, the first until another one is. One that the enumeration doesn't know is none of its values.</summary>
    public T Chosen<T>() where T : struct, Enum => Enum.TryParse(Current.Node.Name, out T tab) ? tab : (T)Enum.ToObject(typeof(T), -1);

    /// <summary>Chooses a tab for the player, without a call. Where there is none of that name, all stays.</summary>
    public void Choose<T>(T name) where T : struct, Enum
    {
        if (Find(name.ToString()) is { } tab) Choose(tab);
    }

    /// <summary>Shows only the tabs that are offered now.</summary>
    public void Offer<T>(Func<T, bool> isOffered) where T : struct, Enum
    {
        foreach (T name in Enum.GetValues<T>()) Find(name.ToString())?.Node.Active = isOffered(name);
    }

    internal void Press(UITab tab)
    {
        if (tab == Current) return;
        Choose(tab);
        Change.Run(Node);
    }

    protected override void OnStart() => Show();

    UITab? Find(string name) => Array.Find(All, tab => tab.Node.Name == name);

    void Choose(UITab tab)
    {
        _chosen = tab;
        if (Started) Show();
    }

    void Show()
    {
        foreach (var tab in All) tab.Show(tab == Current);
    }
}

/// <summary>A button that looks chosen while its pane is shown.</summary>
public sealed class UITab : Component
{
    static readonly Colour chosen = new(240 / 255f, 240 / 255f, 179 / 255f), other = Colour.Parse("fff4d8");

    [FromTemplate] UILabel Label = null!;

    string? _title;

    /// <summary>Active while the tab is chosen. A screen can also show by itself what belongs to a tab.</summary>
    public Node? Shows { get; set; }

    public string Title
    {
        get => _title ?? Label.Text;
        set => _title = value;
    }

    public void Press() => Node.GetInParents<UITabs>()!.Press(this);

    internal void Show(bool on)
    {
        Node.Get<UIButton>()!.NormalSprite = on ? "tab_click" : "tab_unclick";
        Label.Colour = on ? chosen : other;
        Shows?.Active = on;
    }
}
