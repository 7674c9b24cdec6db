namespace Tavrin;

/// <summary>One of the heroes who serve in every castle and say what a sheet tells or asks.</summary>
[TemplateNumbers]
public sealed class Speaker : Component
{
    public const int Steward = 50200001, Scribe = 50200002, Mage = 50200003, Scout = 50200005, Captain = 50200014, Treasurer = 50200024, Herald = 50200029,
        Smith = 50200035;

    [FromTemplate] UISprite _figure = null!;
    [FromTemplate] UILabel _lblName = null!;

    public int Hero
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    protected override void OnWake() => Show();

    void Show()
    {
        if (_figure == null) return;
        _figure.SpriteName = $"speaker_{Hero}";
        _lblName.Text = Game.Text($"hero_{Hero}");
    }
}
