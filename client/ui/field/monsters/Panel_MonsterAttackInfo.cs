/*
 * Draws the figures that Panel_Monster works out and passes in at each refresh; it keeps no state
 * of its own.
 */
namespace Tavrin;

/// <summary>A monster in its clearing, with what it can do and what hunting it costs.</summary>
public sealed class Panel_MonsterAttackInfo : Component
{
    [FromTemplate] UILabel _lblName = null!, _lblPos = null!, _lblHP = null!, _lblAttack = null!, _lblDefence = null!, _lblEnergyCost = null!;
    [FromTemplate] UITexture _texMonster = null!;
    [FromTemplate] UIProgressBar _sliderHP = null!;

    public void SetMonsterInfo(int code, int level, string name, int hp, int maxhp, int atk, int def, LOCATION_INFO place)
    {
        _lblName.Text = $"{Common.ConvertLevel(level)} {name}";
        // Full health is a single number; a wounded monster shows both, such as 700/1000 with the
        // 700 in red.
        _lblHP.Text = Common.OnDark(hp == maxhp ? Common.ConvertCommaNumber(hp)
            : $"{Common.COLOR_RED}{Common.ConvertCommaNumber(hp)}{Common.COLOR_END}/{Common.ConvertCommaNumber(maxhp)}");
        // A maximum of 0 empties the bar instead of dividing by zero.
        _sliderHP.Value = maxhp > 0 ? (float)hp / maxhp : 0;
        _lblAttack.Text = Common.ConvertCommaNumber(atk);
        _lblDefence.Text = Common.ConvertCommaNumber(def);
        _lblPos.Text = Common.ConvertLocation(place);
        // The cost equals the level: a level 4 monster costs 4, in red if the player has 3.
        _lblEnergyCost.Text = Common.OnDark(DataManager.instance?.mEnergy < level ? $"{Common.COLOR_RED}{level}{Common.COLOR_END}" : $"{level}");
        _texMonster.MainTexture = Common.GetMonsterTexture(code);
    }
}
