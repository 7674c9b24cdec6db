namespace Tavrin;

/// <summary>A number and, when something is about to change it, what it will be.</summary>
public sealed class UIStatChange : Component
{
    static readonly Colour more = Colour.Parse("2f7a2c"), less = Colour.Parse("b5261e");

    [FromTemplate] UILabel lblNow = null!, lblThen = null!;
    [FromTemplate] Node arrow = null!;

    public void Set(long now, long then)
    {
        lblNow.Text = Common.ConvertCommaNumber(now);
        lblThen.Text = Common.ConvertCommaNumber(then);
        lblThen.Colour = then < now ? less : more;
        arrow.Active = lblThen.Node.Active = now != then;
    }
}

/// <summary>A hero's hit points, attack and defence, and what they are about to become.</summary>
public sealed class UIHeroStats : Component
{
    [FromTemplate] UIStatChange _lblHeroHp = null!, _lblHeroAtt = null!, _lblHeroDef = null!;

    public void Set(HeroStats now, HeroStats then)
    {
        _lblHeroHp.Set(now.MaxHp, then.MaxHp);
        _lblHeroAtt.Set(now.Attack, then.Attack);
        _lblHeroDef.Set(now.Defense, then.Defense);
    }
}
