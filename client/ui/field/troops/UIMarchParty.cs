/*
 * Shows the player's party in a fixed row of slots and marks whether it joins the march; the
 * caller owns that choice and passes it in on each Show.
 */
namespace Tavrin;

/// <summary>The hero party at a march: who is in it, and whether it goes along.</summary>
public sealed class UIMarchParty : Component
{
    /// <summary>
    /// Runs parallel to the hero nodes: index i is one slot in both. Slots beyond the party's size
    /// are hidden.
    /// </summary>
    [FromTemplate] UITexture[] _texHero = null!;
    [FromTemplate] Node[] hero = null!;
    [FromTemplate] UIWidget _faces = null!;
    [FromTemplate] UISprite _sprCheck = null!;
    [FromTemplate] UILabel _lblParty = null!;

    public void Show(bool included)
    {
        var party = DataManager.instance?.mMyParty ?? [];
        for (int i = 0; i < _texHero.Length; i++)
        {
            bool there = i < party.Count;
            hero[i].Active = there;
            if (there) _texHero[i].MainTexture = Common.GetHeroesTexture(party[i].hero_code);
        }
        Common.SetGrayWiget(_faces, !included);
        _sprCheck.SpriteName = included ? "ui_check_on" : "ui_check_off";
        // The empty party is tested first, which also covers a missing DataManager, so the "!"
        // after it holds.
        _lblParty.Text = Game.Text(party.Count == 0 ? "1632" : DataManager.instance!.isHeroInDominion ? "march_with_heroes" : "1513");
    }
}
