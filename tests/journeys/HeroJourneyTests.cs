/*
 * Plays the hero features of the game from end to end: newcomers, party, lessons, equipment,
 * ranks, skills and captivity. Each test signs in to a grown town, in most cases after a callback
 * has prepared the castle on the server. It then acts through the robot's taps or by sending
 * requests itself, and waits until the client's data in Me shows the answer. Readings such as
 * strength, gold or a promised value have to be taken before the step that changes them, because
 * the checks compare before with after. The client lives in static managers, so the class belongs
 * to the collection that runs one journey at a time.
 */
using Server;
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>Heroes from the chest to the party, through ranks, skills and captivity.</summary>
[Collection(Journey.OneAtATime)]
public class HeroJourneyTests
{
    /// <summary>
    /// Lesson has a neighbour that is used as well: Lesson - 1 is the item that improves a hero's
    /// skill, so changing this number changes two tests.
    /// </summary>
    private const int Chest = 10101103, Lesson = 10101072, Veteran = 50200029;

    /// <summary>
    /// Looks in the server's castle, so it belongs in a sign-in callback or a server turn. Find
    /// returns null for a castle without this hero, and the failure then appears at the first use
    /// of the result.
    /// </summary>
    private static HERO_INFO First(Castle castle) => castle.Heroes.Find(static hero => hero.hero_code == Town.FirstHero)!;

    /// <summary>
    /// The client's view of the same hero. It is searched again on every use, so a wait condition
    /// reads the list as it stands in that frame.
    /// </summary>
    private static HERO_INFO Mine => Me.mMyHeroes.Find(static hero => hero.hero_code == Town.FirstHero)!;

    /// <summary>The mark for new items is taken away in the bag, which nobody opens here.</summary>
    private static void Matches(Journey journey)
    {
        // The counter and the flags on the items both have to be cleared before the comparison.
        // They are changed in the client alone, and no request goes out for them.
        Me.mNumInventoryInfo.num[0] = 0;
        Me.mMyInventory.ForEach(static item => item.item_state = 0);
        journey.MatchesServer();
    }

    /// <summary>
    /// Adds up every ability value the client holds, counting an empty slot as 0. The sum mixes
    /// different kinds of values, so it has no meaning of its own and only serves to tell more from
    /// less.
    /// </summary>
    private static double Strength() => Me.mMyAbilities.Sum(static type => type?.Values.Sum(static a => (double)a.value) ?? 0);

    /// <summary>
    /// Follows newcomers from their greeting, then a waiting hero into the party, and checks after
    /// a restart that he is still there.
    /// </summary>
    [Fact]
    public void New_heroes_greet_their_lord_and_make_his_party_stronger()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            // The fixed uid 90 lets the test find his card and his place in the party without
            // depending on his code.
            castle.Heroes.Add(new() { hero_uid = 90, hero_code = Veteran, dominion_uid = castle.Uid, level = 10, rank = 1, exp = 9000 });
            castle.Items.Add(new() { item_uid = 91, item_code = Chest, item_amount = 2 });
        }).Robot;
        // Counted after sign-in, so the veteran is already included and the difference later on is
        // the newcomers alone.
        int before = Me.mMyHeroes.Count;
        Network.instance!.Send(new USE_ITEM_REQ { item_code = Chest, item_amount = 2 });
        robot.WaitFor("Panel_HeroCutIn(Clone)");
        robot.Step(60);
        journey.TakePicture("heroes 1 greeting");
        // The number is worked out once, when the first greeting is up. With three newcomers, left
        // runs 3, 2, 1, and each round must find exactly one panel before closing it.
        for (int left = Me.mMyHeroes.Count - before; left > 0; left--)
        {
            // One at a time, however many came.
            Assert.Single(journey.Stage.FindAll<Panel_HeroCutIn>());
            robot.Tap("Panel_HeroCutIn(Clone)/btnClose");
            robot.Step(40);
        }
        Assert.Empty(journey.Stage.FindAll<Panel_HeroCutIn>());

        journey.Open<Panel_HallOfheroes>("Panel_HallOfheroes");
        // Has to be read before he joins, because the wait below needs the lower value to compare
        // with.
        double alone = Strength();
        // The card is selected first, and the plus button on it is tapped after that.
        journey.Stage.FindAll<UIHeroesPartyBotInfo>().Find(static card => card.HeroUid == 90)!.OnClickSelect();
        robot.Tap("UIHeroesPartyBotInfo(Clone)/_btnPlus");
        journey.WaitFor("him in the party", () => Me.mMyParty.Exists(static hero => hero.hero_uid == 90));
        // The party list and the ability values are separate data in the client, so one being up
        // to date doesn't prove the other.
        journey.WaitFor("his skills at work", () => Strength() > alone);
        robot.Step(10);
        journey.TakePicture("heroes 2 party");
        Matches(journey);
        // The town's server runs on through a restart, so the party seen after signing in again
        // has outlived the program.
        journey.Restart();
        journey.SignIn();
        Assert.Contains(Me.mMyParty, static hero => hero.hero_uid == 90);
    }

    /// <summary>
    /// Takes a hero of rank 2 from level 19 to the last level of his rank, makes and puts on his
    /// equipment, and raises him to rank 3. The supplies are counted so that nothing of the
    /// equipment may be left at the end.
    /// </summary>
    [Fact]
    public void A_hero_learns_is_fitted_out_and_rises_in_rank()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            // Experience comes from the table row for rank 2, level 19, so it agrees with the
            // level. One lesson must then carry him to level 20.
            var hero = First(castle);
            (hero.rank, hero.level, hero.exp) = (2, 19, (ulong)TestServer.Tables.Hero(hero.hero_code, 2, 19)!.Long("xp"));
            // One lesson is used and the next is refused, which leaves the two that are checked
            // below.
            castle.Items.Add(new() { item_uid = 91, item_code = Lesson, item_amount = 3 });
            // All but the sword, and what it is made of.
            foreach (uint piece in (uint[])[60100205, 60100207, 60100209, 60100210, 60100211]) castle.Equips.Add(new() { equip_code = piece, amount = 1 });
            // Both of these go into the sword, as the count of 0 after combining shows.
            castle.Equips.Add(new() { equip_code = 60100101, amount = 2 });
            // The amount is read from the sword's own table row, so the material is just enough
            // and none remains in the bag.
            castle.Equips.Add(new() { equip_code = 60100901, amount = TestServer.Tables.Equipment(60100201)!.Int("amount_2") });
        }).Robot;
        long silver = Me.mMyWealth.silver;
        journey.Open<Panel_HallOfheroes>("Panel_HallOfheroes");
        robot.Tap("plusXP");
        robot.Step(30);
        journey.Stage.FindFirst<Panel_HeroesItemUse>()!.SelectItem(Lesson);
        robot.Tap("Panel_HeroesItemUse(Clone)/_goBtnUse");
        journey.WaitFor("the last level of his rank", () => Mine.level == 20);
        robot.Step(30);
        robot.Tap("Panel_HeroesItemUse(Clone)/_goBtnUse");
        // Refused, and the item kept.
        robot.Tap("_btnOK");
        Assert.Equal(2, Me.GetItemAmount(Lesson));
        robot.Tap("Panel_HeroesItemUse(Clone)/btnClose");

        // Slot 0 is the sword's, the one piece he doesn't own yet, so the panel offers to make it.
        robot.Tap("_equips0");
        robot.Step(30);
        journey.TakePicture("heroes 3 recipe");
        robot.Tap("_btnCombine");
        journey.WaitFor("the sword", () => Me.GetEquipmentAmount(60100201) == 1);
        // Combining may cost from 1400 to 1500 silver. Starting with 10000, anything from 8500 to
        // 8600 would pass.
        Assert.InRange(Me.mMyWealth.silver, silver - 1500, silver - 1400);
        Assert.Equal(0, Me.GetEquipmentAmount(60100101));
        // Slot 0 is still open from combining, so only slots 1 to 5 are tapped before equipping.
        for (int slot = 0; slot < 6; slot++)
        {
            // A for loop has one variable for all its rounds. The copy gives the condition below a
            // value that stays fixed.
            int at = slot;
            if (slot > 0) robot.Tap($"_equips{slot}");
            robot.Tap("_btnEquip");
            // The button must be gone as well, or the next round could tap the one left over from
            // this slot.
            journey.WaitFor("the piece on him", () => Mine.equips[at] != 0 && robot.Find("_btnEquip") == null);
        }
        // Five pieces were given and one was made, and six are now worn. Anything left would mean
        // that a count went wrong on the way.
        Assert.Empty(Me.mMyEquipment);
        robot.Step(10);
        journey.TakePicture("heroes 4 ready to rise");
        // The old attack and the promised one must both be read now, since rising in rank changes
        // them.
        int attack = Me.GetHeroStat(Mine).Attack;
        string promised = robot.Read("_nextStats/_lblHeroAtt/lblThen");
        robot.Tap("_btnRankup");
        journey.WaitFor("the higher rank", () => Mine.rank == 3);
        // Level 20 is the limit of rank 2, but the lesson brought more experience than that level
        // needs. The surplus shows as soon as the rank allows higher levels.
        Assert.True(Mine.level > 20, "what he learnt beyond the last level counts now");
        // The promise is the text of a label, so the new value is formatted the same way instead
        // of parsing the label.
        Assert.Equal(promised, Common.ConvertCommaNumber((long)Me.GetHeroStat(Mine).Attack));
        // Without this, a rise that changes nothing would agree with a label that merely repeats
        // the old value.
        Assert.NotEqual(attack, Me.GetHeroStat(Mine).Attack);
        robot.Step(10);
        journey.TakePicture("heroes 5 risen");
        Matches(journey);
    }

    /// <summary>
    /// Runs once for attack and once for defence, each time with a hero whose own skill raises that
    /// value. His bonus has to be part of the promise, or the label and the later value differ.
    /// </summary>
    [Theory]
    [InlineData(AbilityCode.HeroAttack, "_lblHeroAtt"), InlineData(AbilityCode.HeroDefense, "_lblHeroDef")]
    public void The_next_rank_keeps_its_promise_also_to_whom_his_own_skill_strengthens(int ability, string promise)
    {
        // Compares only the first ability of the skill, as it is at skill level 1.
        bool Strengthens(DesignRow hero, string skill) => TestServer.Tables.HeroSkill(hero.Int(skill), 1)!.Int("ability_1") == ability;
        // First throws when no hero has such a skill, so the test can't pass without having tried
        // one. Only the code is taken from the row, not its rank or level.
        int code = TestServer.Tables[TableNames.HeroesLevel].Rows.First(row => Strengthens(row, "skill_2") || Strengthens(row, "skill_3")).Int("code");
        using var journey = new Journey();
        var robot = journey.SignInGrown(castle =>
        {
            // With the others gone he is the only hero, which is why the checks below can use
            // mMyHeroes[0].
            castle.Heroes.Clear();
            // He stands at the last level of rank 2 with six pieces on, ready to rise. His
            // experience is that of rank 3, level 29, so his level jumps with the rank and the
            // promise has to allow for it.
            castle.Heroes.Add(new()
            {
                hero_uid = 90, hero_code = code, dominion_uid = castle.Uid, rank = 2, level = 20, equips = [1, 1, 1, 1, 1, 1],
                exp = (ulong)TestServer.Tables.Hero(code, 3, 29)!.Long("xp"), state = (int)HERO_STATE.HERO_STATE_PARTY
            });
            // Membership is held twice, in this list and in the hero's state, and both are set to
            // agree.
            castle.Party = [90];
        }).Robot;
        journey.Open<Panel_HallOfheroes>("Panel_HallOfheroes");
        robot.Step(10);
        string promised = robot.Read($"_nextStats/{promise}/lblThen");
        robot.Tap("_btnRankup");
        journey.WaitFor("the higher rank", () => Me.mMyHeroes[0].rank == 3);
        robot.Step(10);
        var stats = Me.GetHeroStat(Me.mMyHeroes[0]);
        Assert.Equal(promised, Common.ConvertCommaNumber((long)(ability == AbilityCode.HeroAttack ? stats.Attack : stats.Defense)));
    }

    /// <summary>
    /// The gold is measured for one reset: the first takes 1000 of the 1500, and the second finds
    /// only 500 and must not touch it.
    /// </summary>
    [Fact]
    public void A_skill_is_set_off_rests_and_is_made_ready_for_gold()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Wealth.gold = 1500).Robot;
        double calm = Strength();
        // Where the hero is.
        journey.Open<Panel_HallOfheroes>("Panel_HallOfheroes");
        robot.Tap("skills");
        robot.Tap("_SkillInfo0");
        // The resting time shown beforehand includes the time the skill works. If it said 10 hours
        // and the skill lasted 2, the cooldown would start at 8.
        var promised = TimeSpan.Parse(robot.WaitFor("_lblRests").Get<UILabel>()!.Text) - TimeSpan.Parse(robot.Read("_lblLasts"));
        robot.Tap("Panel_HeroSkill(Clone)/_btnUse");
        robot.WaitFor("_boxInUse");
        journey.WaitFor("its effect", () => Strength() > calm);
        // The panel is closed and reached again by another button, so the box must also appear in
        // a panel opened while the skill is working.
        robot.Back();
        PopUpManager.CloseAllPopUp();
        robot.Step(30);
        robot.Tap("skills/press");
        robot.WaitFor("_boxInUse");
        robot.Step(30);
        journey.TakePicture("heroes 6 skill at work");
        // One second past the end, so that the effect is over and the cooldown has begun.
        journey.PassUntil(Mine.active_skill!.end_datetime + 1);
        robot.WaitFor("_boxInCooldown");
        // Some time passes before the label is read, so up to a minute less is accepted, but not
        // more than was promised.
        Assert.InRange(TimeSpan.Parse(robot.Read("_lblCooldownCost")), promised - TimeSpan.FromMinutes(1), promised);
        robot.Tap("reset");
        robot.Tap("_btnYes");
        robot.WaitFor("_btnUse");
        Assert.Equal(500, Me.mMyWealth.gold);
        robot.Tap("Panel_Skills(Clone)/_btnUse");
        robot.WaitFor("_boxInUse");
        // The second use has an end of its own, so the time is read again here.
        journey.PassUntil(Mine.active_skill!.end_datetime + 1);
        robot.WaitFor("_boxInCooldown");
        robot.Tap("reset");
        robot.Tap("_btnYes");
        // Too little gold leads to the gold shop.
        robot.WaitFor("Panel_GoldPackage(Clone)");
        Assert.Equal(500, Me.mMyWealth.gold);
    }

    /// <summary>
    /// Opens eight chests at once and sends the newcomers away with the back key instead of the
    /// close button. The number of greetings must equal the number of new heroes.
    /// </summary>
    [Fact]
    public void Everybody_greets_his_lord_who_leaves_by_the_back_key()
    {
        using var journey = new Journey();
        var robot = journey.SignInGrown(castle => castle.Items.Add(new() { item_uid = 91, item_code = Chest, item_amount = 8 })).Robot;
        int before = Me.mMyHeroes.Count, greeted = 0;
        Network.instance!.Send(new USE_ITEM_REQ { item_code = Chest, item_amount = 8 });
        robot.WaitFor("Panel_HeroCutIn(Clone)");
        // The limit of 9 ends the loop even if the back key closes nothing.
        for (; journey.Stage.FindAll<Panel_HeroCutIn>().Count > 0 && greeted < 9; greeted++)
        {
            robot.Back();
            robot.Step(40);
        }
        // A single greeting would say nothing about how one follows another.
        Assert.True(greeted > 1);
        Assert.Equal(Me.mMyHeroes.Count - before, greeted);
    }

    /// <summary>
    /// Works by requests alone, without panels, and checks that the client's values follow and
    /// agree with the server's.
    /// </summary>
    [Fact]
    public void A_skill_at_work_grows_and_a_higher_hall_gives_room_for_energy_on_both_sides()
    {
        const ulong Farmer = 90;
        using var journey = new Journey();
        journey.SignInGrown(castle =>
        {
            // Picks the first hero whose first skill, at rank 1 and level 1, has food production
            // as its first ability. The test then needs no fixed hero code.
            int code = TestServer.Tables[TableNames.HeroesList].Rows.Select(static row => row.Int("code"))
                .First(static hero => TestServer.Tables.HeroSkill(TestServer.Tables.Hero(hero, 1, 1)!.Int("skill_1"),
                    1)!.Int("ability_1") == AbilityCode.FoodProduction);
            castle.Heroes.Add(new() { hero_uid = Farmer, hero_code = code, dominion_uid = castle.Uid, level = 1, rank = 1 });
            castle.Items.Add(new() { item_uid = 91, item_code = Lesson - 1, item_amount = 5 });
            castle.Buildings.Find(static one => one.building_code == BuildingCode.HallOfHeroes)!.level = 3;
            castle.Wealth.gold = 1_000_000;
        });
        Network.instance!.Send(new USE_HERO_ACTIVE_SKILL_REQ { hero_uid = Farmer });
        journey.WaitFor("the skill to work", () => Me.GetHeroInfo(Farmer)!.active_skill!.end_datetime > Me.GetDBTimestamp());
        journey.Robot.Step(5);
        // Read while the skill already works, so the rise awaited below comes from the better
        // skill and not from its start.
        float food = Me.GetAbilityValue(AbilityCode.FoodProduction, out _);
        // The hero's uid travels in param_value, which tells the server whose skill to improve.
        Network.instance!.Send(new USE_ITEM_REQ { item_code = Lesson - 1, item_amount = 5, param_value = Farmer });
        journey.WaitFor("a better skill", () => Me.GetAbilityValue(AbilityCode.FoodProduction, out _) > food);
        // The counter is already 0, so the comparison at the end needs no clearing as in Matches.
        Assert.Equal(0, Me.mNumInventoryInfo.num[0]);

        int most = Me.mMaxEnergy;
        Network.instance!.Send(new UPGRADE_REQ { position_code = (uint)Town.PlotOf(BuildingCode.HallOfHeroes), type = (int)BUILD_TYPE.BUILD_TYPE_NOW });
        journey.WaitFor("more room for energy", () => Me.mMaxEnergy > most);
        journey.MatchesServer();
    }

    /// <summary>
    /// The panel is opened before the capture, so it has to show the loss while it is on screen.
    /// </summary>
    [Fact]
    public void A_captured_hero_comes_home_into_the_party()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        journey.Open<Panel_HallOfheroes>("Panel_HallOfheroes");
        LoseFirst(journey);
        robot.WaitFor("_goRescue");
        Assert.Contains("Grimwald", robot.Read("_prisonInfo/_lblName"), StringComparison.Ordinal);
        // He was the only one in the party, so losing him leaves it empty.
        journey.WaitFor("his place to be empty", () => Me.mMyParty.Count == 0);
        robot.Step(10);
        journey.TakePicture("heroes 7 captive");
        // The time of release comes from the client's own record of his captivity, plus one second
        // to be past it.
        journey.PassUntil(Mine.prisoners![0].release_able_datetime + 1);
        robot.Tap("_goGetBack");
        robot.Tap("UIHeroesPartyBotInfo(Clone)/_btnPlus");
        journey.WaitFor("him in his old place", () => Me.mMyParty.Exists(static hero => hero.hero_code == Town.FirstHero));
        robot.WaitFor("_boxFree");
        Matches(journey);
    }

    /// <summary>Another lord catches the player's first hero.</summary>
    private static void LoseFirst(Journey journey)
    {
        // The second player is signed in so that the server has a castle for the captor. Only the
        // uid of the session is used, and the connection closes when the method returns.
        using var other = Player.SignIn(journey.Town.Server, "grimwald").Result;
        journey.Serve(turn =>
        {
            var captor = turn.CastleOf(other.Session.uid);
            captor.Dominion.name = "Grimwald";
            // Both castles are looked up within the same turn, so the hero changes hands in one
            // step.
            Prisoners.Capture(captor, turn.CastleOf(Me.mUID), First(turn.CastleOf(Me.mUID)), turn);
        });
    }
}
