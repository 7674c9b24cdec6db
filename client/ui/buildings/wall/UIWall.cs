/*
 * Draws one row of the wall list and keeps the raw values behind it. SetWallData stores the values
 * and the callback, sets icon and name by the code, then has UpdateData write text and bar.
 * Panel_Wall reads Amount and MaxAmount back to work out what is missing, and switches the
 * highlight through Select.
 */
using System.Globalization;

namespace Tavrin;

/// <summary>One strength of the wall: what is left of it.</summary>
public sealed class UIWall : Component
{
    [FromTemplate] UISprite _sprIcon = null!;
    [FromTemplate] UILabel _lblName = null!;
    [FromTemplate] UILabel _lblAmount = null!;
    [FromTemplate] UIProgressBar _barAmount = null!;
    [FromTemplate] Node _goSelect = null!;

    Action<int>? eventClickSelectWall;

    public int WallCode { get; private set; }
    public float Amount { get; private set; }
    public float MaxAmount { get; private set; }

    public void SetWallData(float amount, float maxamount, int wallCode, Action<int>? select)
    {
        (Amount, MaxAmount, WallCode, eventClickSelectWall) = (amount, maxamount, wallCode, select);
        // An unknown code gives a pair of nulls, which the string patterns don't match, so icon
        // and name stay as they were.
        if (wallCode switch
        {
            AbilityCode.WallDurability => ("wall_hp", "wall_durability"),
            AbilityCode.WallAttack => ("wall_atk", "wall_attack"),
            AbilityCode.WallDefense => ("wall_def", "wall_defence"),
            _ => default,
        } is (string icon, string name)) (_sprIcon.SpriteName, _lblName.Text) = (icon, Game.Text(name));
        UpdateData();
    }

    void UpdateData()
    {
        // Durability shows whole points, rounded down. The others are percentages already: the
        // sign stands outside the format, so 12.34 becomes 12.3% and isn't multiplied by 100.
        _lblAmount.Text = WallCode == AbilityCode.WallDurability
            ? $"{Common.ConvertCommaNumber((long)MathF.Floor(Amount))}/{Common.ConvertCommaNumber((long)MathF.Floor(MaxAmount))}"
            : string.Create(CultureInfo.InvariantCulture, $"{Amount:0.0}% / {MaxAmount:0.0}%");
        // A share of the maximum: 750 of 1000 fills the bar to 0.75.
        _barAmount.Value = Amount / MaxAmount;
    }

    public void Select(bool select) => _goSelect.Active = select;

    public void OnClickSelectTroop() => eventClickSelectWall?.Invoke(WallCode);
}
