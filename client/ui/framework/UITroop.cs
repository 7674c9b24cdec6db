/*
 * Fills one troop cell from a code and a count: the tier found for the code picks the rank frame's
 * sprite, the code itself the picture.
 */
namespace Tavrin;

/// <summary>One kind of troops and how many there are.</summary>
public sealed class UITroop : Component
{
    [FromTemplate] UISprite _sprFrameRank = null!;
    [FromTemplate] UITexture _texTroopIcon = null!;
    [FromTemplate] UILabel _lblAmount = null!;

    public void setTroopInfo(int troopCode, ulong amount)
    {
        _sprFrameRank.SpriteName = Common.GetItemRankSpriteFrameName(Common.GetTroopTier(troopCode));
        _texTroopIcon.MainTexture = Common.GetTroopTexture(troopCode);
        _lblAmount.Text = Common.ConvertCommaNumber(amount);
    }
}
