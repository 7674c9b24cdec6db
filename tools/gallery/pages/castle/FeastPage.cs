/*
 * Shows the castle just as it rises from level 12 to 13. TownPages.Settle lays out the full town
 * at 12; the page then swaps the castle's record, moves the recommended quest along and refreshes
 * the stage.
 */
using Tavrin;

namespace Gallery;

/// <summary>The moment in which the castle has grown.</summary>
public sealed class FeastPage : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        new GamePage("castle_feast", "dominion", static r =>
        {
            var castle = r.Stage.FindAll<BuildingObject>().First(static b => b.GetBuildingCode() == Rules.BuildingCode.Castle);
            var grown = DataManager.instance!.mMyBuildings!.Find(static b => b.building_code == Rules.BuildingCode.Castle)!;
            // A new record takes the old one's index, so whoever holds the old object still sees
            // its old level.
            DataManager.instance.mMyBuildings[DataManager.instance.mMyBuildings.IndexOf(grown)] =
                new() { building_code = grown.building_code, position_code = grown.position_code, level = 13, state = 1 };
            DataManager.instance.mRecommendQuest!.quest_code = SampleGame.CastleQuest(13);
            r.Stage.Refresh();
            r.Step(108);
        }, static me => TownPages.Settle(me, 12, true)),
    ];
}
