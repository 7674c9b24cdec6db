using Rules;

namespace Tavrin;

/// <summary>Follows the marches of the continent and draws those that are under way.</summary>
public sealed partial class GameFieldManager
{
    /// <summary>How long troops strike before they turn home.</summary>
    public const float AttackSeconds = 6;

    static readonly Colour own = new(50 / 255f, 167 / 255f, 83 / 255f), enemy = new(1, 0, 0);

    public Dictionary<ulong, MarchInfomation> mDicMarchInfo { get; } = [];

    /// <summary>Whether troops of the player's are out; his castle cannot move then.</summary>
    public bool isMyTroopsMarch() => Me.mMyMarchTasks.Count > 0;

    public static void SendGetMyMarchList() => Network.instance?.Send(new GET_MY_MARCH_LIST_REQ());

    /// <summary>Of the marches of a rally only one is drawn on its way to the target; the others are known all the same.</summary>
    bool FindDuplicatedRallyMarch(MARCH_INFO march) =>
        march.rally_uid != 0 && march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET && FindTroops(march) != null;

    /// <summary>Where a march is drawn: by itself, or as a part of its rally.</summary>
    MarchTroops? FindTroops(MARCH_INFO march)
    {
        if (mDicMarchInfo.GetValueOrDefault(march.march_uid)?.Troops is { } own) return own;
        if (march.rally_uid == 0) return null;
        foreach (var known in mDicMarchInfo.Values)
            if (known.marchInfo.rally_uid == march.rally_uid && known is { State: MARCH_STATE.MARCH_STATE_TO_TARGET, Troops: { } troops }) return troops;
        return null;
    }

    void OnUpdateMarchNoti(UPDATE_MARCH_NOTI m)
    {
        if (m.march is not { } march || !ToLocal(march)) return;
        bool over = march.march_state == (int)MARCH_STATE.MARCH_STATE_FINISHED;
        if (!mDicMarchInfo.TryGetValue(march.march_uid, out var known))
        {
            if (over) return;
            Draw(march);
            if (march.start_dominion_info?.uid == Me.mUID && march.march_state != (int)MARCH_STATE.MARCH_STATE_RETURN)
                GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_march);
        }
        else if (known.Delay == null && !Strikes(known, march)) Redraw(known, march);
        else
        {
            known.Outcome = march;
            if (known.Delay != null) return;
            known.PeaceAt = Stage.Clock.Time + AttackSeconds;
            known.Delay = StartRoutine(coDelayUpdate(known));
        }
    }

    /// <summary>How many seconds longer the troops of a march are seen fighting, though they have been told to turn home; 0 when none do.</summary>
    public float FightLeft(ulong march) =>
        mDicMarchInfo.GetValueOrDefault(march) is { Delay: not null, PeaceAt: var end } ? MathF.Max(0, (float)(end - Stage.Clock.Time)) : 0;

    /// <summary>The troops have just reached somebody they can fight: that is shown before what came of it.</summary>
    bool Strikes(MarchInfomation known, MARCH_INFO next) =>
        known is { State: MARCH_STATE.MARCH_STATE_TO_TARGET, marchInfo.march_type: (int)MARCH_TYPE.MARCH_TYPE_ATTACK or (int)MARCH_TYPE.MARCH_TYPE_MONSTER }
        && next.march_state != known.marchInfo.march_state && (next.start_offset == 0 || next.march_state == (int)MARCH_STATE.MARCH_STATE_FINISHED)
        && CanStrike(known);

    /// <summary>
    /// Nobody strikes at what is protected, nor at a monster that others have slain. What stands far from the view, or where it has
    /// just come to, is not known here yet: there they fight, and are seen at it by whoever comes to look.
    /// </summary>
    internal bool CanStrike(MarchInfomation march) => GetFieldObject(march.marchInfo.target_field_object_uid) is { } target
        ? target.FieldTile.is_protected == 0 && (!target.Dying || target.AttackTroops == march)
        : AwaitsView || !IsNear(march.marchInfo.target_loc!);

    /// <summary>Whose blow has just killed a monster. Others may be on their way to it for an hour yet; of the slayer nothing has been said since.</summary>
    MarchInfomation? SlayerOf(ulong monster)
    {
        const ulong ClocksDiffer = 2;
        ulong now = Me.GetDBTimestamp() + ClocksDiffer;
        return mDicMarchInfo.Values.Where(march => march is { State: MARCH_STATE.MARCH_STATE_TO_TARGET, Delay: null, Troops: not null }
            && march.marchInfo.target_field_object_uid == monster && march.marchInfo.end_datetime <= now).MinBy(static march => march.marchInfo.end_datetime);
    }

    IEnumerator<Wait> coDelayUpdate(MarchInfomation known)
    {
        yield return Wait.Seconds(AttackSeconds);
        Redraw(known, known.Outcome!);
        Stage.Refresh();
    }

    void Redraw(MarchInfomation known, MARCH_INFO march)
    {
        Forget(known);
        if (march.march_state != (int)MARCH_STATE.MARCH_STATE_FINISHED) Draw(march);
    }

    void Forget(MarchInfomation known)
    {
        // A routine that ends by itself goes on to its end.
        known.Delay?.Stop();
        known.Dispose();
        mDicMarchInfo.Remove(known.marchInfo.march_uid);
    }

    /// <summary>After a lost connection nobody tells what ended meanwhile.</summary>
    void ForgetMarches()
    {
        foreach (var known in mDicMarchInfo.Values.ToArray()) Forget(known);
    }

    /// <summary>What an answer of the map says of a march: news for one that is drawn, else its place on the way.</summary>
    void TakeMarch(MARCH_INFO march)
    {
        if (!ToLocal(march)) return;
        if (!mDicMarchInfo.TryGetValue(march.march_uid, out var known)) Draw(march);
        else if (known.Delay != null) known.Outcome = march;
        else if (known.Troops != null) known.marchInfo = march;
        else Redraw(known, march);
    }

    void Draw(MARCH_INFO march)
    {
        var known = mDicMarchInfo[march.march_uid] = new() { marchInfo = march };
        // Those who gather, stand guard or wait for others have nowhere to walk.
        if (known.State is not (MARCH_STATE.MARCH_STATE_TO_TARGET or MARCH_STATE.MARCH_STATE_RETURN or MARCH_STATE.MARCH_STATE_TO_RALLY)
            || FindDuplicatedRallyMarch(march))
            return;
        known.Troops = Stage.Templates.Create<MarchTroops>("Troops", mTileMap.Node);
        known.Troops?.Go(known);
        Lead(known);
    }

    static bool IsFriend(DOMINION_BRIEF_INFO? lord) => FieldKingdomObject.RelationOf(lord) != FieldKingdomObject.Relation.other;

    static Colour ColourOf(MARCH_INFO march) => IsFriend(march.start_dominion_info) ? own : IsFriend(march.target_dominion_info) ? enemy : Colour.White;

    /// <summary>Whose banner goes before a march, and whose before those who stand against it: in the colours of their trails.</summary>
    internal static string SideOf(MARCH_INFO march) => IsFriend(march.start_dominion_info) ? "Own" : IsFriend(march.target_dominion_info) ? "Enemy" : "Other";

    /// <inheritdoc cref="SideOf"/>
    internal static string SideAgainst(MARCH_INFO march) =>
        IsFriend(march.target_dominion_info) ? "Own" : IsFriend(march.start_dominion_info) ? "Enemy" : "Other";
}
