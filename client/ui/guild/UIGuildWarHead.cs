/*
 * Draws the head of one guild war from a GuildWar. SetWarInfo fills it in one pass: both sides,
 * the troops, the time, and the button or note that suits the player. It also keeps the two
 * callbacks that the click methods call. Nothing here counts down by itself, so the time left
 * stands still until SetWarInfo is called again.
 */
namespace Tavrin;

/// <summary>The two sides of a war, how far it is, and what the player can do about it.</summary>
public sealed class UIGuildWarHead : Component
{
    [FromTemplate] UITexture _texLeaderPortrait = null!, _texEnemyPortrait = null!;
    [FromTemplate] UISprite leader = null!, enemy = null!;
    [FromTemplate]
    UILabel _lblLeaderName = null!, _lblLeaderLoaction = null!, _lblEnemyName = null!, _lblEnemyLocation = null!, _lblState = null!,
        _lblTime = null!, _lblTotalTroops = null!, _lblIng = null!;
    [FromTemplate] UIProgressBar _barTime = null!;
    [FromTemplate] Node _goInstantGo = null!, _goJoinRally = null!, _goIng = null!;

    Action? eventEnter, eventInstantGo;

    internal void SetWarInfo(GuildWar war, Action eventEnter, Action eventInstantGo)
    {
        (this.eventEnter, this.eventInstantGo) = (eventEnter, eventInstantGo);
        _texLeaderPortrait.MainTexture = Common.GetHeroesTexture(war.Leader.face_code);
        _texEnemyPortrait.MainTexture = Common.GetHeroesTexture(war.Enemy.face_code);
        (leader.SpriteName, enemy.SpriteName) = (Common.GetLordFrameName(!war.IsRally), Common.GetLordFrameName(war.IsRally));
        (_lblLeaderName.Text, _lblEnemyName.Text) = (Common.GetDominionName(war.Leader), Common.GetDominionName(war.Enemy));
        Common.LinklableLoaction(_lblLeaderLoaction, war.LeaderPlace);
        Common.LinklableLoaction(_lblEnemyLocation, war.EnemyPlace);
        _lblTotalTroops.Text = Common.ConvertCommaNumber(war.Troops);
        // Time is read once and taken apart, so that the state, the seconds left and the bar
        // belong to the same moment.
        var (state, left, part) = war.Time;
        (_lblState.Text, _lblTime.Text, _barTime.Value) = (Game.Text(state), Common.ConvertSecToTimeString(left), part);
        // At most one of the three nodes shows, and a marker with any other value hides them all.
        var marker = war.Marker;
        (_goInstantGo.Active, _goJoinRally.Active, _goIng.Active) =
            (marker == GuildWar.MARKER.InstantGo, marker == GuildWar.MARKER.Join, marker == GuildWar.MARKER.Ing);
        // The order decides when several hold: being at home wins over taking part, and taking
        // part over being abroad.
        _lblIng.Text = Game.Text(war.IsAtHome ? "guild_war_home" : war.TakesPart ? "guild_war_on" : war.IsAbroad ? "guild_war_abroad" : "guild_war_off");
    }

    public void OnClickEnter() => eventEnter?.Invoke();
    public void OnClickInstantRallyGo() => eventInstantGo?.Invoke();
}
