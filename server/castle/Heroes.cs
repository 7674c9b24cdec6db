/*
 * Moves heroes in and out of a castle's party, fits and combines their equipment, and raises their
 * rank and level. Requests that name a hero find him by uid among the castle's own heroes, check
 * their conditions through turn.Require and then change his record in place. Party membership,
 * rank and experience change inside Abilities.Change. Experience from items and from duplicate
 * heroes meets in Learn, and Grow derives the level from it. Tell brings skills and hit points up
 * to date before it pushes a hero to the player.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Heroes: the party that marches and fights, what they learn and wear.</summary>
public static class Heroes
{
    public static SET_PARTY_ADD_RES Join(SET_PARTY_ADD_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var hero = Find(castle, request.hero_uid);
        turn.Require(Marches.HasHeroesAtHome(castle, turn), ERRCODE.FAIL_NO_HERO_PARTY_IN_DOMINION);
        // The party is a list, and Leave takes out one entry, so a uid may stand in it only once.
        turn.Require(!castle.Party.Contains(hero.hero_uid), ERRCODE.FAIL_ALREADY_PARTY);
        turn.Require(castle.Party.Count < PlayerRules.LargestParty, ERRCODE.FAIL_FULL_PARTY);
        turn.Require(hero.state != (int)HERO_STATE.HERO_STATE_PRISONER, ERRCODE.FAIL_PRISONER);
        Join(castle, hero, turn);
        return new() { party = PartyOf(castle), heroes = castle.Heroes };
    }

    /// <summary>
    /// The party list and the hero's state must change together. Nothing is checked here: both
    /// callers first make sure that there is room and that the heroes are at home.
    /// </summary>
    private static void Join(Castle castle, HERO_INFO hero, Turn turn) => Abilities.Change(castle, turn, () =>
    {
        castle.Party.Add(hero.hero_uid);
        hero.state = (int)HERO_STATE.HERO_STATE_PARTY;
    });

    /// <summary>A hero who was away takes his place again when there is one.</summary>
    internal static void Rejoin(Castle castle, HERO_INFO hero, Turn turn)
    {
        // With no place free, or the party away, he simply keeps his present state; nothing is
        // refused. The caller must not pass a hero who is in the party already, as that is not
        // checked here.
        if (castle.Party.Count >= PlayerRules.LargestParty || !Marches.HasHeroesAtHome(castle, turn)) return;
        Join(castle, hero, turn);
        Tell(castle, hero, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
        TellParty(castle, turn);
    }

    public static SET_PARTY_REMOVE_RES Leave(SET_PARTY_REMOVE_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var hero = Find(castle, request.hero_uid);
        turn.Require(Marches.HasHeroesAtHome(castle, turn), ERRCODE.FAIL_NO_HERO_PARTY_IN_DOMINION);
        // A hero the player owns but who is not in the party is answered like an unknown one.
        turn.Require(castle.Party.Contains(hero.hero_uid), ERRCODE.FAIL_NO_HERO);
        Abilities.Change(castle, turn, () =>
        {
            castle.Party.Remove(hero.hero_uid);
            hero.state = (int)HERO_STATE.HERO_STATE_LIST;
        });
        return new() { party = PartyOf(castle), heroes = castle.Heroes };
    }

    public static HERO_EQUIP_SET_RES Equip(HERO_EQUIP_SET_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var hero = Find(castle, request.hero_uid);
        // Slots count from 0 but the design columns from 1, so slot 0 takes the piece named in
        // equip_1.
        turn.Require(request.equip_slot >= 0 && request.equip_slot < hero.equips.Length, ERRCODE.FAIL_INVALID_SLOT);
        // 0 means an empty slot. A worn piece is not exchanged for another.
        turn.Require(hero.equips[request.equip_slot] == 0, ERRCODE.FAIL_ALREADY_EQUIP);
        // Code, rank and level together decide which piece fits. A missing row gives 0, which the
        // next check refuses.
        int piece = turn.Tables.Hero(hero.hero_code, hero.rank, hero.level)?.Int("equip_", request.equip_slot + 1) ?? 0;
        // The requested code must agree with the table, so the request cannot choose another
        // piece. Holding at least one keeps the count from falling below zero in the next step.
        turn.Require(piece != 0 && piece == request.equip_code && Inventory.CountPieces(castle, piece) >= 1, ERRCODE.FAIL_NO_EQUIPMENT);
        Inventory.Tell(castle, [], [Inventory.AddPiece(castle, piece, -1)], turn);
        hero.equips[request.equip_slot] = piece;
        // The answer does not reach the copy a player keeps of his party.
        Tell(castle, hero, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
        DailyQuests.Count(castle, DailyQuest.FitEquipment, 1, turn);
        return new() { hero = hero, equip_slot = request.equip_slot, equip_code = request.equip_code };
    }

    public static EQUIP_COMBINE_RES Combine(EQUIP_COMBINE_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        int piece = (int)request.equip_code;
        var row = turn.Tables.Equipment(piece) ?? throw new RefusedException(ERRCODE.FAIL_CANNOT_COMBINE);
        var changes = new List<EQUIP_INFO>();
        for (int n = 1; n <= 3; n++)
        {
            // A requirement column holding 0 is skipped; any other value becomes the part to take.
            if (row.Int("requirement_", n) is not (not 0 and var part)) continue;
            int amount = row.Int("amount_", n);
            // Parts are taken column by column, so a part named twice is counted anew: with 3 held
            // and 2 needed in each of two columns, the second finds 1 and refuses.
            turn.Require(Inventory.CountPieces(castle, part) >= amount, ERRCODE.FAIL_NEED_EQUIP_FOR_COMBINE);
            changes.Add(Inventory.AddPiece(castle, part, -amount));
        }
        // A piece without requirements cannot be made, otherwise it would cost no parts.
        turn.Require(changes.Count > 0, ERRCODE.FAIL_CANNOT_COMBINE);
        Stores.Pay(castle, new() { silver = row.Long("combine_silver"), gold = row.Long("combine_gold") }, turn);
        // The new piece joins the parts in one list, so a single message carries the parts as
        // negative changes and the piece as plus one.
        changes.Add(Inventory.AddPiece(castle, piece, 1));
        Inventory.Tell(castle, [], changes, turn);
        DailyQuests.Count(castle, DailyQuest.FitEquipment, 1, turn);
        return new();
    }

    public static HERO_RANK_UP_RES RankUp(HERO_RANK_UP_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var hero = Find(castle, request.hero_uid);
        turn.Require(hero.rank < (int)HERO_RANK.HERO_RANK_LEGENDARY, ERRCODE.FAIL_HERO_MAX_RANK);
        // Every slot must be filled, and the rank-up uses the pieces up.
        turn.Require(hero.equips.All(piece => piece != 0), ERRCODE.FAIL_NEED_EQUIP_FOR_RANK_UP);
        // The rank must rise before Grow runs, because the level is looked up by rank as well as
        // experience.
        Abilities.Change(castle, turn, () =>
        {
            hero.rank++;
            Array.Clear(hero.equips);
            // What he learnt at the last level of his old rank counts from now on.
            Grow(hero, turn);
        });
        // Wounds that only his pieces let him bear are gone with them.
        HeroHealth.Hurt(castle, hero, 0, turn);
        // This comes after the wounds are adjusted, since Tell works out the hit points from them.
        Tell(castle, hero, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
        return new() { hero = hero };
    }

    /// <summary>A new hero; every other of a kind the player has already brings experience instead.</summary>
    internal static void Recruit(Castle castle, int code, int amount, Turn turn)
    {
        // A castle holds one hero of a code. Three of a new code give one hero and two lessons of
        // LessonOfTwin experience; three of a known code give three lessons.
        var hero = castle.Heroes.Find(one => one.hero_code == code);
        if (hero == null)
        {
            hero = new() { hero_uid = turn.NewUid(), hero_code = code, dominion_uid = castle.Uid, level = 1, rank = 1, last_check_datetime = turn.Now };
            castle.Heroes.Add(hero);
            Tell(castle, hero, NOTI_TYPE.NOTI_TYPE_NEW, turn);
            amount--;
        }
        // Also when it raises no level before the next rank: whoever opens a chest gets what is in it.
        if (amount > 0) Learn(castle, hero, (long)amount * PlayerRules.LessonOfTwin, turn);
    }

    internal static void Teach(Castle castle, ulong uid, long xp, Turn turn)
    {
        var hero = Find(castle, uid);
        // Only the level before the lesson counts: a hero just below the limit may take any
        // amount. Recruit goes straight to Learn and so passes this check by.
        turn.Require(hero.level < PlayerRules.HeroMaxLevel(hero.rank), ERRCODE.FAIL_HERO_MAX_LEVEL);
        Learn(castle, hero, xp, turn);
    }

    /// <summary>More than fits his rank is kept for the next.</summary>
    internal static void Learn(Castle castle, HERO_INFO hero, long xp, Turn turn)
    {
        Abilities.Change(castle, turn, () =>
        {
            hero.exp += (ulong)xp;
            Grow(hero, turn);
        });
        Tell(castle, hero, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    /// <summary>His level follows what he has learnt; a skill at work grows with it and counts as such from here on.</summary>
    private static void Grow(HERO_INFO hero, Turn turn)
    {
        // Experience is a running total that a rank-up does not reset. It is capped before the
        // cast, because 3,000,000,000 would otherwise become a negative int.
        hero.level = turn.Tables.HeroLevelAt(hero.hero_code, hero.rank, (int)Math.Min(hero.exp, int.MaxValue));
        ActiveSkills.Learn(hero, turn);
    }

    /// <summary>
    /// Keeps the order of the party list. Each uid in it must belong to a hero in castle.Heroes, or
    /// the result holds a null.
    /// </summary>
    internal static List<HERO_INFO> PartyOf(Castle castle) => castle.Party.ConvertAll(uid => castle.Heroes.Find(hero => hero.hero_uid == uid)!);

    /// <summary>The hero as reports show him, as he is now.</summary>
    internal static HERO_BRIEF_INFO Card(HERO_INFO hero) =>
        new() { hero_uid = hero.hero_uid, hero_code = hero.hero_code, exp = hero.exp, level = hero.level, rank = hero.rank };

    /// <summary>
    /// Throws instead of returning null, so callers can use the result unchecked.
    /// </summary>
    internal static HERO_INFO Find(Castle castle, ulong uid) =>
        castle.Heroes.Find(hero => hero.hero_uid == uid) ?? throw new RefusedException(ERRCODE.FAIL_NO_HERO);

    internal static void TellParty(Castle castle, Turn turn) =>
        turn.Push(castle.Uid, new UPDATE_PARTY_NOTI { noti_type = (int)NOTI_TYPE.NOTI_TYPE_UPDATE, dominion_uid = castle.Uid, party = PartyOf(castle) });

    internal static void Tell(Castle castle, HERO_INFO hero, NOTI_TYPE change, Turn turn)
    {
        // Both calls write into the hero's record, so they must run before the push that carries
        // it.
        ActiveSkills.Learn(hero, turn);
        HeroHealth.Show(castle, [hero], turn);
        turn.Push(castle.Uid, new UPDATE_HERO_NOTI { noti_type = (int)change, dominion_uid = castle.Uid, hero_info = hero });
    }
}
