/*
 * Shows heroes as cards, as cut-ins, in the hall's tabs and with their skills and equipment. Most
 * pages go through Page, which grants abilities, runs the action and lets 60 steps pass. Hall
 * opens the hall on a tab, and Piece lays the equipment window over it, so Hall has to come first.
 * Gallery_Heroes is a component of its own that fills a template with cards of different kinds
 * from the player's heroes.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>Heroes on cards, in the hall and face to face.</summary>
public sealed class HeroPages : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        Page("hero_cards", _ =>
        {
            // Clears the game's own controls and the task panel away, so that the cards have the
            // screen to themselves.
            UIManager.instance!.HideUIManage();
            Panel_Task.Instance!.Node.Active = false;
            Game.Stage.Templates.Create<Gallery_Heroes>("Gallery_Heroes", SceneBase.FindInstantPanel());
        }),
        Page("hero_cut_in", _ => CutIn(50200039, true)),
        Page("hero_cut_in_gallery", _ => CutIn(50200012, false)),
        Page("hero_hall", r => Hall(r, 0)),
        Page("hero_hall_skills", r => { Hall(r, 0); r.Tap("skills"); }),
        Page("hero_hall_skill", r => { Hall(r, 0); r.Tap("skills"); r.Tap("_SkillInfo0"); }),
        Page("hero_hall_captive", r =>
        {
            Hall(r, 0);
            // Called directly on the last of the entries that Hall has just brought up; with none
            // there the index would throw.
            r.Stage.FindAll<UIHeroesPartyBotInfo>()[^1].OnClickSelect();
        }),
        Page("hero_hall_rank_up", r => { Hall(r, 0); r.Stage.FindAll<UIHeroesPartyInfo>().Find(static p => p.Node.Index == 2)!.OnClickSelect(); }),
        Page("hero_hall_boosts", r => Hall(r, 1)),
        Page("hero_hall_equipment", r => Hall(r, 2)),
        Page("hero_hall_gallery", r => Hall(r, 3)),
        new GamePage("hero_hall_empty", "dominion", r => { Hall(r, 0); r.Step(40); }, SampleHeroes.Clear),
        Page("hero_skills", _ => Game.Stage.Templates.Create("Panel_Skills", SceneBase.FindInstantPanel())),
        Page("hero_skills_resting", r =>
        {
            Game.Stage.Templates.Create("Panel_Skills", SceneBase.FindInstantPanel());
            // The skills need a few steps to appear before the second of them can be found and
            // selected.
            r.Step(5);
            r.Stage.FindAll<UIHeroesActiveSkill>()[1].OnClickSelect();
        }),
        new GamePage("hero_skills_none", "dominion", r =>
        {
            // Built without Page because Clear has to go in as preparation, which Page does not
            // take. Abilities are therefore not granted here.
            Game.Stage.Templates.Create("Panel_Skills", SceneBase.FindInstantPanel());
            r.Step(40);
        }, SampleHeroes.Clear),
        Page("hero_equip_combine", r => { Hall(r, 0); Piece(60100205, 109, 1); }),
        Page("hero_equip_fit", r => { Hall(r, 0); Piece(60100101, 105, 0); }),
        Page("hero_equip_find", r => { Hall(r, 2); Piece(60100103, 0, 0); }),
    ];

    /// <summary>
    /// The abilities come before the action, so panels opened by it find them already granted.
    /// </summary>
    private static GamePage Page(string name, Action<Robot> open) => new(name, "dominion", r =>
    {
        SampleGame.GrantAbilities();
        open(r);
        r.Step(60);
    });

    /// <summary>
    /// The number is cast straight to TABTYPE, so the 0 to 3 used above depend on the order of that
    /// enum. The 5 steps let the tab fill before a caller looks for things in it.
    /// </summary>
    private static void Hall(Robot robot, int tab)
    {
        PopUpManager.CreatePopUp<Panel_HallOfheroes>("Panel_HallOfheroes", true, 1)!.SetTabType((Panel_HallOfheroes.TABTYPE)tab);
        robot.Step(5);
    }

    /// <summary>
    /// The pages that combine and fit name a hero and a slot, while the one that finds a piece
    /// passes 0 for both.
    /// </summary>
    private static void Piece(int code, ulong hero, int slot) =>
        Game.Stage.Templates.Create<Panel_HeroeEquipSelectInfo>("Panel_HeroeEquipSelectInfo", SceneBase.FindInstantPanel())!
            .SetHeroEquipSelectInfo(code, hero, slot);

    /// <summary>
    /// Both ways show the same panel and differ in the setter: one for a hero just won, the other
    /// for a look from the gallery.
    /// </summary>
    private static void CutIn(int code, bool won)
    {
        var cutIn = Game.Stage.Templates.Create<Panel_HeroCutIn>("Panel_HeroCutIn", SceneBase.FindInstantPanel())!;
        if (won) cutIn.SetData(code, null);
        else cutIn.SetDataGallery(code, null);
    }
}

/// <summary>Every kind of hero card beside the others.</summary>
public sealed class Gallery_Heroes : Component
{
    /// <summary>
    /// The four places for cards are filled from the template, which is why they start as null! and
    /// must match it by name.
    /// </summary>
    [FromTemplate] private readonly Node _large = null!, _cards = null!, _faces = null!, _skills = null!;

    protected override void OnStart()
    {
        var me = DataManager.instance!;
        // Five places: the first four take heroes 0 to 3, so at least four are needed, and the
        // fifth gets null to show a place without a hero. Place 0 alone has the second argument
        // true, and place 1 alone shows the minus and the selection.
        for (int i = 0; i < 5; i++)
        {
            var place = Stage.Templates.Create<UIHeroesPartyInfo>("UIHeroesPartyInfo", _large)!;
            place.SetheroesPartyinfo(i == 4 ? null : me.mMyHeroes[i], i == 0, null, null);
            place.ActiveMinus(i == 1);
            place.ActiveSelected(i == 1);
        }
        // Goes on after the four heroes used above, with up to nine more; a shorter list gives
        // fewer cards and no error.
        foreach (var hero in me.mMyHeroes.Skip(4).Take(9))
        {
            var card = Stage.Templates.Create<UIHeroesInfo>("UIHeroesInfo", _cards)!;
            card.SetHeroesInfo(hero, null, null, null);
            // Even levels get the plus, so cards with and without it can stand side by side.
            card.ActivePlus(hero.level % 2 == 0);
        }
        // The index is kept for the last argument, which is true for the third and sixth portrait.
        foreach (var (hero, i) in me.mMyHeroes.Take(8).Select((h, i) => (h, i)))
            Stage.Templates.Create<UIHeroesPortrait>("UIHeroesPortrait", _faces)!.SetHeroesPortrait(hero.hero_code, 50, i % 3 == 2);
        // Skills belong to the first hero's row, so this part needs at least one hero and a row
        // for his code.
        var row = ScriptManager.GetHeroes(me.mMyHeroes[0].hero_code, 1, 6)!;
        // Skill and level are read with the same number n, so that they stay a pair. Numbers start
        // at 1, as in the column names.
        for (int n = 1; n <= 3; n++)
            Stage.Templates.Create<SKILLINFO>("Gallery_SkillBox", _skills)!
                .SetInfo(ScriptManager.GetHeroSkill(row.Int("skill_", n), 1)!, row.Int("skill_level_", n), row.Int("code"));
    }
}
