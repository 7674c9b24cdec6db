/*
 * Plays an exchange of guild help between the player's client and a second lord on the same
 * server, whom the test moves by requests. The mate founds a guild and the player joins it, then
 * each upgrades the guild hall and is helped by the other. The player's side is checked in the
 * static Me, the mate's side by the answers and news he receives.
 */
using Rules;
using Tavrin;
using Tavrin.Packet;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

[Collection(Journey.OneAtATime)]
public class GuildHelpTests
{
    [Fact]
    public void Guild_members_help_each_other_from_the_guild_hall()
    {
        using var journey = new Journey(Journey.HasViewer);
        // Raises the first building from 10 to 11, above the others, which SignInGrown leaves at
        // 10.
        journey.SignInGrown(castle => castle.Buildings[0].level++);
        using var mate = new OtherLord(journey, "Oswin", 100);
        mate.Change(castle =>
        {
            castle.Buildings[0].level++;
            castle.Wealth = new() { food = 2_000_000, wood = 2_000_000, stone = 1_000_000, iron = 1_000_000, silver = 500_000 };
        });
        ulong guild = mate.Ask<UPDATE_GUILD_NOTI>(new CREATE_GUILD_REQ { guild_name = "Ravens", guild_tag = "RAV", emblem_code = "010101",
            lang_code = "en" }).guild!.guild_uid;
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = guild });
        journey.WaitFor("the guild", () => Me.mMyGuild.guild_uid == guild);

        int hall = Town.PlotOf(BuildingCode.HallOfGuild);
        // The mate's work shows over the guild hall; one touch helps.
        Assert.Equal(0, mate.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = (uint)hall }).err);
        string sign = journey.ShowSign(BuildingCode.HallOfGuild, "_goHaveAllHelp");
        journey.TakePicture("guild help");
        journey.Robot.Tap(sign);
        journey.WaitFor("the sign to go", () => Me.mNumGuildInfo.num[0] == 0 && journey.Robot.Find(sign) == null);

        var helped = mate.WaitFor<UPDATE_HELP_NOTI>();
        Assert.Equal((Me.mUID, 1), (helped.from_uid, helped.help!.num_help));

        // And the other way round.
        Network.instance.Send(new UPGRADE_REQ { position_code = (uint)hall });
        var task = journey.WaitForTask(TASK_TYPE.TASK_TYPE_BUILD);
        // Kept as a number, because the help is expected to move the end forward.
        ulong end = task.task_finish_time;
        // Helping all others leaves the player's own work open, and him curious who helps.
        Network.instance.Send(new HELP_ALL_REQ());
        journey.Robot.Step(30);
        Assert.Equal(0, mate.Ask<HELP_RES>(new HELP_REQ { task_uid = task.task_uid }).err);
        // A missing task compares as false, so work that merely ended does not pass for help.
        journey.WaitFor("the help", () => Me.GetTaskType(TASK_TYPE.TASK_TYPE_BUILD)?.task_finish_time < end);
        journey.WaitFor("the count", () => Me.mMyHelps.Find(help => help.dominion_uid == Me.mUID)?.num_help == 1);
        // The player's own open work must not count among what the guild has waiting for him.
        Assert.Equal(0, Me.mNumGuildInfo.num.Sum());
        journey.Robot.Step(10);
        journey.TakePicture("guild helped");
    }
}
