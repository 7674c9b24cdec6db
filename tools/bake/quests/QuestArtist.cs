/*
 * Lists the quest pictures as named drawings: one per entry of Grades, then the closed and the
 * open gift. Drawings only pairs names with drawing actions; the shapes are made when a Drawing
 * runs its callback, which hands the action to Still.Life.
 */
namespace Bake;

/// <summary>The five grades of bonus quests, and the day's gifts before and after they are opened.</summary>
public sealed class QuestArtist : IArtist
{
    private static readonly Material Wood = Palette.Wood, Gold = Palette.Gold;

    /// <summary>
    /// The position decides the file name: entry 0 becomes bonus_1 and entry 4 bonus_5, so
    /// reordering entries swaps pictures.
    /// </summary>
    private static readonly Action<Mesh>[] Grades =
    [
        m => Vessels.Letter(m, Palette.Iron), m => Vessels.Scroll(m, Palette.ClothGreen), m => Vessels.Book(m, Palette.ClothBlue),
        m => Vessels.Chart(m, x => x.Token(Stencils.Star(5, 0.26f, 0.12f), 0.06f, Palette.ClothPurple, 0.8f, 0.25f)),
        m => Tools.Crown(m, Gold, Palette.ClothRed),
    ];

    public IEnumerable<string> Sources => ["quests", "icons/Vessels.cs", "icons/Tools.cs", "icons/Still.cs", "icons/Stencils.cs"];

    public IEnumerable<Drawing> Drawings()
    {
        for (int i = 0; i < Grades.Length; i++)
        {
            var draw = Grades[i];
            yield return Sign($"bonus_{i + 1}", draw);
        }
        yield return Sign("gift_closed", static m => Vessels.Chest(m, Wood, Gold));
        yield return Sign("gift_open", static m => Vessels.Chest(m, Wood, Gold, true));
    }

    private static Drawing Sign(string name, Action<Mesh> draw) => new("resources", "quests", name, () => Still.Life(draw, 192)) { Density = 200 };
}
