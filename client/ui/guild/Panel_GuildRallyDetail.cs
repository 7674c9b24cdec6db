/*
 * Lists the lords in one war with their troops and marches, and passes entering, going at once and
 * dismissing on to callbacks. SetWarInfo keeps only the war's key; each refresh looks the war up
 * again in DataManager, so the rows follow its current records. Once the key is no longer found,
 * the next refresh closes the panel.
 */
namespace Tavrin;

/// <summary>Everybody who takes part in a war, with his troops. It closes when the war is over.</summary>
public sealed class Panel_GuildRallyDetail : Panel_Base
{
    [FromTemplate] UIGuildWarHead _head = null!;
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] Node _btnDismiss = null!;

    (int, ulong) shown;
    Action<GuildWar>? eventEnter, eventInstantGo, eventDismiss;

    /// <summary>
    /// Wraps the records one by one until a key matches; null means that the war is gone. Every
    /// read repeats the search and makes new objects, so callers take the result into a local once.
    /// </summary>
    GuildWar? War => DataManager.instance!.mGuildWar.Select(static w => new GuildWar(w)).FirstOrDefault(w => w.Key == shown);

    internal void SetWarInfo((int, ulong) war, Action<GuildWar> eventEnter, Action<GuildWar> eventInstantGo, Action<GuildWar> eventDismiss) =>
        (shown, this.eventEnter, this.eventInstantGo, this.eventDismiss) = (war, eventEnter, eventInstantGo, eventDismiss);

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
    }

    protected override void OnRefresh()
    {
        if (War is not { } war)
        {
            OnClose();
            return;
        }
        // Both callbacks keep the war found in this refresh, whereas OnClickDismiss searches again
        // at the moment of the click.
        _head.SetWarInfo(war, () => Enter(war), () => eventInstantGo?.Invoke(war));
        _btnDismiss.Active = war.CanCancel;
        _wrapTable.Show("UIGuildRallyDetailMember", war.Members.ToList(), static m => m.Lord.uid,
            static (UIGuildRallyDetailMember row, (DOMINION_BRIEF_INFO Lord, List<TROOP_INFO> Troops, MARCH_INFO? Coming) m) =>
                row.SetMarch(m.Lord, m.Troops, m.Coming));
    }

    /// <summary>Its backdrop would cover the screen on which the troops are chosen.</summary>
    void Enter(GuildWar war)
    {
        OnClose();
        eventEnter?.Invoke(war);
    }

    public void OnClickDismiss()
    {
        // The war may have ended since the last refresh. Then nothing is dismissed and the panel
        // just closes.
        if (War is { } war) eventDismiss?.Invoke(war);
        OnClose();
    }
}

/// <summary>One lord's troops in a war, and when they arrive.</summary>
public sealed class UIGuildRallyDetailMember : Component
{
    [FromTemplate] UITexture _texUserPortrait = null!;
    [FromTemplate] UILabel _lblUserName = null!, _lblTroopsAmount = null!, _lblTime = null!;
    [FromTemplate] UIProgressBar _barTime = null!;
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] Node _goMarch = null!, _goArrived = null!;

    /// <param name="coming">The march while it is still on its way to the others.</param>
    public void SetMarch(DOMINION_BRIEF_INFO lord, List<TROOP_INFO> troops, MARCH_INFO? coming)
    {
        _texUserPortrait.MainTexture = Common.GetHeroesTexture(lord.face_code);
        _lblUserName.Text = Common.GetDominionName(lord);
        // Adds up all kinds of troops: 300 of one and 200 of another show as 500 here and as two
        // cells in the table. An empty list gives 0.
        _lblTroopsAmount.Text = Common.ConvertCommaNumber(troops.Sum(static t => t.amount));
        _wrapTable.Show("UITroop", troops, static t => t.troop_code,
            static (UITroop cell, TROOP_INFO troop) => cell.setTroopInfo((int)troop.troop_code, (ulong)troop.amount));
        (_goMarch.Active, _goArrived.Active) = (coming != null, coming == null);
        // Without a march the troops have arrived and there is no end time to read. The time label
        // and the bar keep their former values.
        if (coming == null) return;
        _lblTime.Text = Common.ConvertSecToTimeString(GuildWar.Left(coming.end_datetime));
        _barTime.Value = GuildWar.Gone(coming.last_update_datetime, coming.end_datetime);
    }
}
