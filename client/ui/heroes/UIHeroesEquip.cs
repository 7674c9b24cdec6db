namespace Tavrin;

/// <summary>A piece of equipment: as it lies in the store, or in its place on a hero.</summary>
public sealed class UIHeroesEquip : Component
{
    [FromTemplate] UISprite _sprRankFrame = null!, _sprRankBG = null!;
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UILabel _lblAmount = null!;
    [FromTemplate] Node _goWrapAmount = null!, _goCombineGreen = null!, _goComineYellow = null!;

    Action? eventClick;

    /// <summary>The piece as such, with how many the player has when he has any.</summary>
    public void SetHeroesEquipItem(int item_code, Action? eventClick)
    {
        Show(item_code, true, eventClick);
        int owned = DataManager.instance!.GetEquipmentAmount(item_code);
        _goWrapAmount.Active = owned > 0;
        _goCombineGreen.Active = _goComineYellow.Active = false;
    }

    /// <summary>A hero's place for the piece: grey while it is empty, with a mark when the piece can be had.</summary>
    public void SetHeroesEquipItem(HERO_INFO hero, int equipSlot, int item_code, Action? eventClick)
    {
        bool worn = hero.equips[equipSlot] != 0;
        Show(item_code, worn, eventClick);
        bool owned = DataManager.instance!.GetEquipmentAmount(item_code) > 0;
        _goWrapAmount.Active = false;
        _goCombineGreen.Active = !worn && owned;
        _goComineYellow.Active = !worn && !owned && DataManager.instance.CanCombineEquip(item_code, 1);
    }

    void Show(int code, bool bright, Action? click)
    {
        eventClick = click;
        int grade = bright ? ScriptManager.GetEquipment(code)?.Int("grade") ?? 1 : 1;
        _texIcon.MainTexture = Common.GetItemTexture(code);
        Common.SetGray(_texIcon.Material, !bright);
        _sprRankFrame.SpriteName = Common.GetHeroRankSpriteSmallFrameName(grade);
        _sprRankBG.SpriteName = Common.GetHeroRankSpriteSmallBGName(grade);
        _sprRankBG.Enabled = bright;
        _lblAmount.Text = Common.ConvertCommaNumber((long)DataManager.instance!.GetEquipmentAmount(code));
    }

    public void OnClickSelect() => eventClick?.Invoke();
}
