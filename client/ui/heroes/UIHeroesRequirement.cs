namespace Tavrin;

/// <summary>One of the pieces that another is made of; a touch leads to it.</summary>
public sealed class UIHeroesRequirement : Component
{
    [FromTemplate] UIHeroesEquip _equip = null!;
    [FromTemplate] UILabel _lblName = null!, _lblNeed = null!;
    [FromTemplate] Node _sprCheck = null!, _btnLink = null!;

    Action? link;

    /// <returns>Whether the player has enough of it.</returns>
    public bool Set(int requireCode, int requireAmount, Action link)
    {
        this.link = link;
        int have = DataManager.instance!.GetEquipmentAmount(requireCode);
        bool enough = have >= requireAmount;
        _equip.SetHeroesEquipItem(requireCode, link);
        _lblName.Text = Common.GetItemName(requireCode);
        _lblNeed.Text = enough ? $"{have}/{requireAmount}" : $"{UICostRow.LackingOnDark}{have}/{requireAmount}{Common.COLOR_END}";
        (_sprCheck.Active, _btnLink.Active) = (enough, !enough);
        return enough;
    }

    public void Link() => link?.Invoke();
}
