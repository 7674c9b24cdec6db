using Rules;
using Server;
using Tavrin.Packet;

namespace Tests.ServerSide;

/// <summary>What becomes of castles when the disk refuses or their file is damaged.</summary>
public class StorageTests
{
    [Fact]
    public async Task Work_that_ends_while_nothing_can_be_stored_ends_afterwards()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        await player.Ask<BUILD_RES>(new BUILD_REQ { position_code = 110, building_code = BuildingCode.Farm });
        Database disk = null!;
        await town.Server.Do(turn =>
        {
            disk = turn.Database;
            disk.Execute($"PRAGMA query_only = 1");
        });
        town.Server.Clock.Advance(TimeSpan.FromHours(1));
        Assert.Equal((int)ERRCODE.FAIL_NOT_STORED, (await player.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = 1 })).err);
        disk.Execute($"PRAGMA query_only = 0");
        Assert.Contains((await player.Enter()).buildings!, static one => one is { position_code: 110, level: 1 });
    }

    [Fact]
    public async Task A_damaged_file_is_replaced_by_its_spare_copy()
    {
        using var town = new TestServer();
        using (var player = await town.Enter("device-1")) await player.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = 1 });
        string file = town.Options.File;
        File.Delete(file + ".spare");
        town.KillAndRestart();
        await town.Server.Do(static _ => { });
        town.Server.Stop();
        File.Delete(file + "-wal");
        File.WriteAllText(file, "no castles in here, only a letter that is long enough to be looked at as a file");
        Assert.Equal(UnusableFileException.Damaged, Assert.Throws<UnusableFileException>(() => new GameServer(town.Options)).Reason);
        town.Options = town.Options with { Restore = true };
        town.StartAgain();
        using var again = await Player.SignIn(town.Server, "device-1");
        Assert.Single((await again.Enter()).tasks!);
        Assert.Equal(UnusableFileException.InUse, Assert.Throws<UnusableFileException>(() => new GameServer(town.Options with { Restore = false })).Reason);
    }
}
