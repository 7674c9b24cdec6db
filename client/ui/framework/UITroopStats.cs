/*
 * Looks the troop code up among the units and writes one column to each label, six as numbers
 * through ConvertCommaNumber and the upkeep as plain text.
 */
namespace Tavrin;

/// <summary>What one soldier of a kind can do, carries and eats.</summary>
public sealed class UITroopStats : Component
{
    [FromTemplate] UILabel _lblHp = null!;
    [FromTemplate] UILabel _lblAtk = null!;
    [FromTemplate] UILabel _lblCarry = null!;
    [FromTemplate] UILabel _lblDef = null!;
    [FromTemplate] UILabel _lblPower = null!;
    [FromTemplate] UILabel _lblSpd = null!;
    [FromTemplate] UILabel _lblUpkeep = null!;

    public void Show(int troopCode)
    {
        // A code without a unit leaves the labels as they were, with the previous troop's values
        // if there was one.
        if (ScriptManager.GetUnit(troopCode) is not { } unit) return;
        void Set(UILabel label, string column) => label.Text = Common.ConvertCommaNumber(unit.Int(column));
        Set(_lblHp, "hp");
        Set(_lblAtk, "attack");
        Set(_lblCarry, "storage");
        Set(_lblDef, "defence");
        Set(_lblPower, "power");
        Set(_lblSpd, "speed");
        _lblUpkeep.Text = unit.Text("upkeep");
    }
}
