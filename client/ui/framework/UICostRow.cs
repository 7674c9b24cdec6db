namespace Tavrin;

/// <summary>A resource that something costs: the stock and the need, red when it falls short, with a way to get more.</summary>
public sealed class UICostRow : Component
{
    /// <summary>The colour of whatever falls short, on the dark ground of cost rows where the plain red is hard to read.</summary>
    internal static readonly Colour Lacking = Colour.Parse("FF7A6AFF");

    internal const string LackingOnDark = "[ff7a6a]";

    [FromTemplate] UILabel lblValue = null!;
    [FromTemplate] UISprite sprDone = null!;
    [FromTemplate] Node btnGet = null!;

    (long Have, long Need, bool Lacks)? shown;

    /// <summary>0 to 4 for food, wood, stone, iron and silver.</summary>
    public int Resource { get; set; }

    /// <summary>What the player has, then what is needed: in this order on every screen.</summary>
    internal static string HaveOf(string have, string need, bool lacks) => $"{(lacks ? LackingOnDark : Common.COLOR_YELLOW)}{have}{Common.COLOR_END}/{need}";

    internal void Show(long need, bool lacks)
    {
        long have = DataManager.instance?.GetResource(Resource) ?? 0;
        if (shown == (have, need, lacks)) return;
        shown = (have, need, lacks);
        lblValue.Text = HaveOf(Common.ConvertResource(have), Common.ConvertResource(need), lacks);
        (sprDone.Node.Active, btnGet.Active) = (!lacks, lacks);
    }

    public void OnClickGet() => TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.ResourceBuyOpenMessage(Resource, shown?.Need ?? 0));
}

/// <summary>What work costs of each resource. It shows only what is needed, so nothing should stand below it that would jump.</summary>
public sealed class UICostList : Component
{
    [FromTemplate] UICostRow[] _cost = null!;

    /// <summary>Whether the stores pay for it.</summary>
    /// <param name="each">What one of them takes of each resource.</param>
    public bool Show(IReadOnlyList<float> each, long amount = 1)
    {
        bool payable = true, any = false;
        for (int i = 0; i < _cost.Length; i++)
        {
            float need = each[i] * amount;
            bool lacks = DataManager.instance!.GetResource(i) < need;
            if (need > 0) _cost[i].Show((long)MathF.Ceiling(need), lacks);
            _cost[i].Node.Active = need > 0;
            payable &= !lacks;
            any |= need > 0;
        }
        Node.Active = any;
        return payable;
    }
}
