namespace Tavrin;

/// <summary>A resource that something costs: the stock and the need, red when it falls short, with a way to get more.</summary>
public sealed class UICostRow : Component
{
    /// <summary>The colour of whatever falls short, on the dark ground of cost rows where the plain red is hard to read.</summary>
    internal static readonly Colour Lacking = Colour.Parse("FF7A6AFF");

    internal const string LackingOnDark = "[ff7a6a]";

    /// <summary>How strong a resource looks that nothing is needed of.</summary>
    const float Unneeded = 0.45f;

    [FromTemplate] UILabel lblValue = null!;
    [FromTemplate] UISprite sprDone = null!;
    [FromTemplate] Node btnGet = null!;

    (long Have, long Need, bool Lacks)? shown;

    /// <summary>0 to 4 for food, wood, stone, iron and silver.</summary>
    public int Resource { get; set; }

    /// <summary>Leads to items that give the resource when it falls short.</summary>
    public bool Offers { get; set; } = true;

    /// <summary>What the player has, then what is needed: in this order on every screen.</summary>
    internal static string HaveOf(string have, string need, bool lacks) => $"{(lacks ? LackingOnDark : Common.COLOR_YELLOW)}{have}{Common.COLOR_END}/{need}";

    public void Show(long need, bool lacks)
    {
        long have = DataManager.instance?.GetResource(Resource) ?? 0;
        if (shown == (have, need, lacks)) return;
        shown = (have, need, lacks);
        lblValue.Text = HaveOf(Common.ConvertResource(have), Common.ConvertResource(need), lacks);
        sprDone.SpriteName = lacks ? "Icon_NotDone" : "Icon_Done";
        sprDone.Node.Active = need > 0 && !(lacks && Offers);
        btnGet.Active = lacks && Offers;
        Node.Get<UIWidget>()?.Alpha = need > 0 ? 1 : Unneeded;
    }

    public void OnClickGet() => TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.ResourceBuyOpenMessage(Node, Resource, shown?.Need ?? 0));
}
