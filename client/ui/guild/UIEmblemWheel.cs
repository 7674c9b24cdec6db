using System.Globalization;

namespace Tavrin;

/// <summary>The pictures of one layer of an emblem. The one that comes to rest in the middle is chosen.</summary>
public sealed class UIEmblemWheel : Component
{
    [FromTemplate] UIScrollView _view = null!;
    [FromTemplate] UITable _wrapContent = null!;

    UICentreOnChild centring = null!;
    bool turning;

    /// <summary>Two digits.</summary>
    public string EmblemCode { get; private set; } = "01";

    public void SetEmblems(int layer, string chosen)
    {
        EmblemCode = chosen;
        centring = _wrapContent.Node.Get<UICentreOnChild>()!;
        int choices = GuildEmblem.Choices[layer], first = int.Parse(chosen, CultureInfo.InvariantCulture) - 1 + choices - choices / 2;
        for (int i = 0; i < choices; i++)
        {
            // As many to either side of the chosen one.
            string code = $"{(first + i) % choices + 1:00}";
            Stage.Templates.Create<UIGuildEmblemCreate>("UIGuildEmblemCreate", _wrapContent.Node)
                ?.SetEmblem(UIGuildEmblem.SpriteOf(layer, code), code, layer, row => centring.CentreOn(row));
        }
        StartRoutine(coFireCenter());
    }

    /// <summary>The pictures have their places only after they were laid out.</summary>
    IEnumerator<Wait> coFireCenter()
    {
        yield return Wait.FrameEnd;
        yield return Wait.FrameEnd;
        if (_wrapContent.Rows.Find(row => row.Get<UIGuildEmblemCreate>()?.EmblemCode == EmblemCode) is { } chosen) centring.CentreOn(chosen, atOnce: true);
        centring.Centred += row =>
        {
            EmblemCode = row.Get<UIGuildEmblemCreate>()!.EmblemCode;
            Stage.Refresh();
        };
    }

    /// <summary>The mouse's wheel lets go nowhere.</summary>
    protected override void OnFrame()
    {
        bool turns = _view.WheelAmount != 0;
        if (turning && !turns) centring.CentreNearest();
        turning = turns;
    }
}

/// <summary>One picture of a layer.</summary>
public sealed class UIGuildEmblemCreate : Component
{
    const float ChargeScale = 1.4f;

    [FromTemplate] UISprite _sprEmblem = null!;
    [FromTemplate] Node _goShield = null!;

    Action<Node>? eventClick;

    public string EmblemCode { get; private set; } = "";

    public void SetEmblem(string sprite, string code, int layer, Action<Node> eventClick)
    {
        (_sprEmblem.SpriteName, EmblemCode, _goShield.Active, this.eventClick) = (sprite, code, layer > 1, eventClick);
        // A charge is painted as small as it lies on its shield.
        if (layer == 1) _sprEmblem.Node.LocalScale = new(ChargeScale, ChargeScale, 1);
    }

    public void OnClick() => eventClick?.Invoke(Node);
}
