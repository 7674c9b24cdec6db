/*
 * Draws the map twice and checks its size, its sameness from call to call, and the shares of its
 * signs.
 */
using Bake;

namespace Tests.Content;

public class ContinentTests
{
    [Fact]
    public void The_land_has_room_water_woods_and_mountains()
    {
        string map = Continent.Draw();
        Assert.Equal(Continent.Height * (Continent.Width + 1), map.Count(c => c != '\n'));
        Assert.Equal(map, Continent.Draw());
        // Half of the tiles can hold something.
        double Share(string signs) => map.Count(signs.Contains) * 2.0 / (Continent.Width * Continent.Height);
        // Shares are counted against half the tiles: 100 signs on 1000 tiles make 0.2.
        Assert.InRange(Share("12345"), 0.06, 0.25);
        Assert.InRange(Share("678"), 0.03, 0.15);
        Assert.InRange(Share("9a"), 0.03, 0.15);
    }
}
