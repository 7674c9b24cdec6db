namespace Server;

/// <summary>What happens once in a world, also in one that an earlier build began.</summary>
internal static class Milestones
{
    public static bool IsPassed(string name, Turn turn) => turn.Database.Value<long>($"SELECT count(*) FROM counter WHERE name = {name}") > 0;

    public static void Pass(string name, Turn turn) => turn.Database.Execute($"INSERT INTO counter VALUES ({name}, 1)");
}
