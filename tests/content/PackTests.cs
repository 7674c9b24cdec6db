/*
 * Checks that a Place, made for a target folder and filled from a prepared one, leaves files alone
 * that no pack has put there. Make prepares the source beside the target in a temporary folder,
 * and Dispose deletes both. The stages of the test share one target, so their order matters.
 */
using Pack;

namespace Tests.Content;

public sealed class PackTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("pack").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    private string Make(params string[] files)
    {
        // A second call gives the same folder and does not empty it, so a file that Fill left
        // behind here would be part of the next pack too.
        string made = Directory.CreateDirectory(Path.Combine(_folder, "made")).FullName;
        foreach (string file in files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(made, file))!);
            File.WriteAllText(Path.Combine(made, file), "new");
        }
        return made;
    }

    [Fact]
    public void A_pack_takes_away_only_what_an_earlier_one_has_put_there()
    {
        string games = Directory.CreateDirectory(Path.Combine(_folder, "games")).FullName, mine = Path.Combine(games, "save.txt");
        File.WriteAllText(mine, "mine");
        Assert.Throws<PackException>(() => new Place(games));
        // Nor is somebody else's list of that name taken for a pack's.
        string list = Path.Combine(games, "contents.txt");
        File.WriteAllText(list, "save.txt");
        Assert.Throws<PackException>(() => new Place(games));
        File.Delete(list);
        File.Delete(mine);

        new Place(games).Fill(Make("Tavrin", "old/part"));
        File.WriteAllText(mine, "mine");
        new Place(games).Fill(Make("Tavrin", "new/part"));
        // old/part was only in the first pack, so the second removes it with its folder; save.txt,
        // written between the two, stays.
        Assert.Equal((true, true, false), (File.Exists(mine), File.Exists(Path.Combine(games, "new/part")), Directory.Exists(Path.Combine(games, "old"))));

        // Refused because save.txt came from no pack. The refusal must also leave the earlier pack
        // standing, which Tavrin shows below.
        Assert.Throws<PackException>(() => new Place(games).Fill(Make("Tavrin", "save.txt")));
        Assert.Equal("mine", File.ReadAllText(mine));
        Assert.True(File.Exists(Path.Combine(games, "Tavrin")));
    }
}
