/*
 * Keeps each captivity on two sides: the captor's castle holds a Captive, and the hero in his
 * lord's castle carries a record with the same uid. Capture creates both and SetFree removes both;
 * the captor's release and the lord's claim meet there once Find has refused captives at work.
 * HeroOf leads from captive to hero, while the claim goes the other way, through from_dominion.
 * The state shown to clients is worked out from the stored times by StateOf.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Heroes caught in battle: held, set free, or got back by their lord once they were held long enough.</summary>
public static class Prisoners
{
    /// <summary>Seconds until a new prisoner may be put to work; less than any prison holds him for sure.</summary>
    private const ulong Rest = 4 * 3600;

    /// <summary>
    /// Captives at work are left out, so the length of this list matches num_prisoners on entering
    /// and not Captives.Count.
    /// </summary>
    public static GET_MY_PRISONER_LIST_RES List(GET_MY_PRISONER_LIST_REQ request, Turn turn) =>
        new() { prisoners = [.. turn.Castle.Captives.Where(one => !one.Works).Select(one => Show(one, turn))] };

    public static RELEASE_PRISONER_RES Release(RELEASE_PRISONER_REQ request, Turn turn)
    {
        // No time is checked here: the captor may let a prisoner go at any moment, as long as he
        // does not work.
        SetFree(turn.Castle, Find(turn.Castle, request.prisoner_uid, turn), turn);
        return new();
    }

    /// <summary>His lord asks for him, not the one who holds him.</summary>
    public static GET_BACK_PRISONER_RES GetBack(GET_BACK_PRISONER_REQ request, Turn turn)
    {
        // Only the caller's own heroes are searched, so nobody can claim another lord's hero. Free
        // heroes give null and are passed over.
        var captivity = turn.Castle.Heroes.Select(CaptivityOf).FirstOrDefault(one => one?.prisoner_uid == request.prisoner_uid)
            ?? throw new RefusedException(ERRCODE.FAIL_NO_PRISONER);
        // This reads the lord's copy of FreeAt, which TellOwner writes; after a change of FreeAt
        // it must be called again, or the claim goes by the old time.
        turn.Require(turn.Now >= captivity.release_able_datetime, ERRCODE.FAIL_NOT_COMPLETED_YET);
        GetBack(captivity, turn);
        return new();
    }

    /// <summary>
    /// Does not look at the release time, so the caller must have settled that. A captive at work
    /// is still refused by Find.
    /// </summary>
    internal static void GetBack(PRISONER_BRIEF_INFO captivity, Turn turn)
    {
        var captor = turn.CastleOf(captivity.from_dominion!.uid);
        SetFree(captor, Find(captor, captivity.prisoner_uid, turn), turn);
    }

    /// <summary>
    /// The hero must be among the owner's Heroes, because HeroOf looks for him there.
    /// </summary>
    public static void Capture(Castle captor, Castle owner, HERO_INFO hero, Turn turn)
    {
        // The longer span decides, so FreeAt never falls before WorkableAt. A holding time of 3600
        // puts both 14400 seconds from now; one of 28800 leaves the captor 14400 seconds in which
        // the prisoner can work but not yet be claimed.
        var captive = new Captive
        {
            Uid = turn.NewUid(), Owner = owner.Uid, CaughtAt = turn.Now, WorkableAt = turn.Now + Rest,
            FreeAt = turn.Now + Math.Max(Rest, (ulong)turn.RulesOf(captor).Ability(AbilityCode.HoldingTime)),
        };
        captor.Captives.Add(captive);
        // Nobody is there to be asked for him.
        if (captor.IsNeighbour) turn.Schedule(captive.FreeAt, new LabourDue(captor.Uid, captive.Uid));
        captor.HeroesCaught++;
        // Passive skills of party heroes count for the castle, so what it produced with him is
        // settled before he leaves the party.
        Abilities.Change(owner, turn, () =>
        {
            owner.Party.Remove(hero.hero_uid);
            hero.state = (int)HERO_STATE.HERO_STATE_PRISONER;
        });
        // Must be set before TellOwner, which finds the hero by this uid and then fills in the
        // captor and the release time.
        hero.prisoners = [new() { prisoner_uid = captive.Uid, prison_start_datetime = captive.CaughtAt }];
        TellOwner(captor, captive, turn);
        Heroes.TellParty(owner, turn);
        Tell(captor, captive, NOTI_TYPE.NOTI_TYPE_NEW, PRISONER_STATE.PRISONER_STATE_PRISONER, turn);
    }

    /// <summary>Ends a captivity of either kind; the hero is home at once.</summary>
    internal static void SetFree(Castle captor, Captive captive, Turn turn)
    {
        void End() => captor.Captives.Remove(captive);
        // A captive at work gives his captor a boost, so his removal has to settle production
        // first. One who only sits in prison gives none and is simply taken off the list.
        if (captive.Works) Abilities.Change(captor, turn, End);
        else End();
        Tell(captor, captive, captive.Works ? NOTI_TYPE.NOTI_TYPE_FINISH : NOTI_TYPE.NOTI_TYPE_CANCEL, PRISONER_STATE.PRISONER_STATE_RELEASED, turn);
        // HeroOf needs the captivity record, so it has to run before prisoners is emptied below.
        var (owner, hero) = HeroOf(captive, turn);
        hero.state = (int)HERO_STATE.HERO_STATE_LIST;
        hero.prisoners = [];
        Heroes.Tell(owner, hero, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    /// <exception cref="RefusedException">There is no such prisoner, or he works.</exception>
    internal static Captive Find(Castle captor, ulong uid, Turn turn)
    {
        var captive = captor.Captives.Find(one => one.Uid == uid) ?? throw new RefusedException(ERRCODE.FAIL_NO_PRISONER);
        // SetFree would end work as well; this check is what keeps working captives out of release
        // and claim.
        turn.Require(!captive.Works, ERRCODE.FAIL_WORKING);
        return captive;
    }

    public static void Show(Entering entering, Turn turn)
    {
        var captives = entering.Castle.Captives;
        // Prisoners are the remainder: 5 captives with 2 at work give 2 slaves and 3 prisoners.
        entering.Answer.num_slaves = captives.Count(one => one.Works);
        entering.Answer.num_prisoners = captives.Count - entering.Answer.num_slaves;
        // Whoever holds a hero may have moved or taken another name.
        foreach (var captivity in entering.Castle.Heroes.Select(CaptivityOf).OfType<PRISONER_BRIEF_INFO>())
            ShowCaptor(captivity, turn.CastleOf(captivity.from_dominion!.uid));
    }

    internal static PRISONER_INFO Show(Captive captive, Turn turn)
    {
        var (owner, hero) = HeroOf(captive, turn);
        // A working captive shows the boost stored with him; for the others Labour.Gain reckons it
        // anew for the castle whose turn it is.
        var (boost, value) = captive.Works ? (captive.BoostCode, captive.BoostValue) : Labour.Gain(turn.Castle, hero, turn);
        return new()
        {
            prisoner_uid = captive.Uid, prisoner = hero, dominion_brief = owner.Card(), state = (int)StateOf(captive, turn.Now),
            prison_start_datetime = captive.CaughtAt, release_able_datetime = captive.FreeAt, labor_able_datetime = captive.WorkableAt,
            labor_start_datetime = captive.WorkStart, labor_end_datetime = captive.WorkEnd,
            boost_code = boost, boost_type = AbilityType.Percent, boost_value = value,
        };
    }

    /// <summary>Tells a captured hero's lord who holds him and until when.</summary>
    internal static void TellOwner(Castle captor, Captive captive, Turn turn)
    {
        var (owner, hero) = HeroOf(captive, turn);
        // Cannot be null, since HeroOf has just found the hero by this very record.
        var captivity = CaptivityOf(hero)!;
        captivity.release_able_datetime = captive.FreeAt;
        ShowCaptor(captivity, captor);
        Heroes.Tell(owner, hero, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    /// <summary>
    /// The caller passes the state because StateOf has no answer for a captive already released.
    /// </summary>
    internal static void Tell(Castle captor, Captive captive, NOTI_TYPE change, PRISONER_STATE state, Turn turn) =>
        turn.Push(captor.Uid, new UPDATE_PRISONER_NOTI
        { noti_type = (int)change, uid = captor.Uid, prisoner_uid = captive.Uid, prisoner_state = (int)state });

    /// <summary>
    /// First throws when no hero of the owner carries the uid, so captive and record must be added
    /// and removed together.
    /// </summary>
    internal static (Castle Owner, HERO_INFO Hero) HeroOf(Captive captive, Turn turn)
    {
        var owner = turn.CastleOf(captive.Owner);
        return (owner, owner.Heroes.First(hero => CaptivityOf(hero)?.prisoner_uid == captive.Uid));
    }

    /// <summary>
    /// Only the first record counts; a null or empty list means the hero is free.
    /// </summary>
    private static PRISONER_BRIEF_INFO? CaptivityOf(HERO_INFO hero) => hero.prisoners?.FirstOrDefault();

    private static void ShowCaptor(PRISONER_BRIEF_INFO captivity, Castle captor) =>
        (captivity.from_dominion, captivity.from_location) = (captor.Card(), captor.Dominion.location);

    /// <summary>
    /// FreeAt is tested before WorkableAt because it is the later one, and in the other order
    /// RELEASE_ABLE would never show. Caught at 0 with a holding time of 28800, he is LABOR_ABLE at
    /// 20000 and RELEASE_ABLE from 28800 on.
    /// </summary>
    private static PRISONER_STATE StateOf(Captive captive, ulong now) =>
        captive.Works ? PRISONER_STATE.PRISONER_STATE_LABOR
        : now >= captive.FreeAt ? PRISONER_STATE.PRISONER_STATE_RELEASE_ABLE
        : now >= captive.WorkableAt ? PRISONER_STATE.PRISONER_STATE_LABOR_ABLE
        : PRISONER_STATE.PRISONER_STATE_PRISONER;
}
