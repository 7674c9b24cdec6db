/*
 * Builds the tutorial table from a fixed script, one row a step. The small helpers after the
 * script make the steps for gestures that recur, and Table numbers the steps by their place and
 * links each one to the next. The order in the script is therefore the order of play, and a step
 * put in the middle shifts the codes of those after it.
 */
using Rules;

namespace Bake.Tables;

/// <summary>
/// The first minutes: the castle grows, a barrack is built, soldiers are trained and something is learnt. Then the map: a first hunt,
/// its loot, and a first gathering.
/// </summary>
internal static class Tutorial
{
    private const int First = 101;
    private const int Talk = 1, NewHero = 2, Press = 3, Monster = 4, Touch = 5, Loot = 6, Site = 7, Answer = 8, End = 99;
    private const string Home = "dominion", Map = "field", TileRing = "Panel_popUpEmptyTile(Clone)";

    /// <summary>
    /// Object, Part and WaitFor end up in param_1 to param_3. A step plays in the Home scene unless
    /// it is made by OnMap.
    /// </summary>
    private sealed record Step(int Type, string Object = "", string Part = "", string WaitFor = "", string Scene = Home);

    /// <summary>
    /// The barrack is built on Town.FirstFreePlot and the training steps touch that same plot
    /// again, so these places must change together.
    /// </summary>
    private static readonly Step[] s_steps =
    [
        new(Talk, "tutorial_welcome"), new(NewHero, $"{Town.FirstHero}"), new(Answer, "tutorial_hero"),
        // Raise the castle and finish it free.
        new(Talk, "tutorial_castle"), Plot(Town.PlotOf(BuildingCode.Castle)), Ring(Town.PlotOf(BuildingCode.Castle), "btnUpgrade"), Build, Free,
        // A barrack on the first free plot.
        new(Answer, "tutorial_barrack"), Plot(Town.FirstFreePlot), new(Press, "UIPopUpGround(Clone)", "btnSelect"), Build, Free,
        new(Talk, "tutorial_train"), Plot(Town.FirstFreePlot), Ring(Town.FirstFreePlot, "btnTrain"),
        new(Press, "UIPopUpTrainTroops(Clone)", "_btnTrain", "TRAIN_TROOP_RES"),
        new(Answer, "tutorial_research"), Plot(Town.PlotOf(BuildingCode.Academy)), Ring(Town.PlotOf(BuildingCode.Academy), "btnResearch"),
        new(Press, "Panel_Academy(Clone)", "_btnLearn"),
        new(Answer, "tutorial_world"), new(Press, "UIMenuBar(Clone)", "btnField"),
        OnMap(Answer, "tutorial_monster"), OnMap(Monster), OnMap(Touch, TileRing, "slot1"),
        OnMap(Press, "Panel_MonsterAttack(Clone)", "_btnAttack", "START_MARCH_RES"),
        OnMap(Loot, $"{Field.FirstPiece}"),
        OnMap(Talk, "tutorial_site"), OnMap(Site), OnMap(Touch, TileRing, "slot0"), OnMap(Press, "Panel_March(Clone)", "_btnMarch", "START_MARCH_RES"),
        OnMap(Answer, "tutorial_home"), OnMap(Press, "UIMenuBar(Clone)", "btnDomi"),
        new(Talk, "tutorial_quests"), new(End),
    ];

    /// <summary>
    /// A property rather than a static field: fields are initialised from top to bottom, so one
    /// declared here would still be null while s_steps is being filled.
    /// </summary>
    private static Step Build => new(Press, "UIPopUpBuildOrUpgrade(Clone)", "btnUpgrade");
    private static Step Free => new(Press, "UITask1", "gageBg");
    private static Step OnMap(int type, string what = "", string part = "", string waitFor = "") => new(type, what, part, waitFor, Map);
    private static Step Plot(int plot) => new(Touch, $"bd_{plot}", "imgBuilding");
    private static Step Ring(int plot, string button) => new(Touch, $"bd_{plot}", button);

    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.Tutorial);
        for (int i = 0; i < s_steps.Length; i++)
        {
            var step = s_steps[i];
            // The step at index 0 gets code 101 and next 102; the last one gets next 0, which ends
            // the chain. A message name is stored as the number from KeyOf, which starts at 5381
            // and for each letter multiplies by 33 and adds the letter's code: a lone "A" would
            // give 5381 * 33 + 65 = 177638. A step that waits for no message has 0.
            table.Add().Set("code", First + i).Set("type", step.Type).Set("param_1", step.Object).Set("param_2", step.Part)
                .Set("param_3", step.WaitFor == "" ? 0L : KeyOf(step.WaitFor)).Set("scene", step.Scene).Set("next", i + 1 < s_steps.Length ? First + i + 1 : 0);
        }
        return table;
    }

    /// <summary>Messages are known on the wire by a hash of their name.</summary>
    private static uint KeyOf(string message) => message.Aggregate(5381u, (key, letter) => key * 33 + letter);
}
