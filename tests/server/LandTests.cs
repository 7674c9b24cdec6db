using Server;

namespace Tests.ServerSide;

public class LandTests
{
    [Fact]
    public void Nothing_stands_on_woods_rock_or_water()
    {
        var land = new Land("0000000\n0000000\n0000000\n0006000\n0000000\n0000000\n0000000\n");
        Assert.False(land.IsOpen(3, 3));
        Assert.False(land.HasRoom(4, 5));
        Assert.True(land.HasRoom(5, 3));
        Assert.True(Land.Open.HasRoom(100, 100));
    }
}
