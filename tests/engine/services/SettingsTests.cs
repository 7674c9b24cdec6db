/*
 * Checks that settings survive on disk, through damage, half-finished writing and locks. Reading
 * back is done with a second Settings on the same path, since the first would answer from memory.
 * Each test has its own temporary folder, deleted at the end.
 */
namespace Tests;

public sealed class SettingsTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    /// <summary>
    /// The folder deeper doesn't exist yet, so Flush has to make it. The name hides System.IO.File,
    /// which is therefore written out in full below.
    /// </summary>
    private string File => Path.Combine(_folder, "deeper", "settings");

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void Values_come_back_after_a_flush_only()
    {
        var s = new Settings(File);
        Assert.Equal(-1, s.Get("OPTION_BGM", -1));
        s.Set("OPTION_BGM", 40);
        s.Set("Tavrin_Lang", "ко \"x\"\n");
        Assert.False(new Settings(File).Has("OPTION_BGM"));
        Assert.True(s.Flush());
        // Deleted after the flush and not flushed again, so the file still holds 40.
        s.Delete("OPTION_BGM");
        var again = new Settings(File);
        Assert.Equal(40, again.Get("OPTION_BGM", -1));
        Assert.Equal("ко \"x\"\n", again.Get("Tavrin_Lang"));
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, System.IO.File.GetUnixFileMode(File));
    }

    [Fact]
    public void A_crash_while_writing_leaves_the_old_values()
    {
        var s = new Settings(File);
        s.Set("a", 1);
        s.Flush();
        // A half-written new file lies beside the good one: loading must pass it over, and the
        // next flush must cope with it.
        System.IO.File.WriteAllText(File + ".new", "{\"a\":\"2");
        Assert.Equal(1, new Settings(File).Get("a", 0));
        s.Set("a", 3);
        Assert.True(s.Flush());
        Assert.Equal(3, new Settings(File).Get("a", 0));
    }

    /// <summary>
    /// One text breaks off, the other is valid JSON with null for a value; both count as damage. A
    /// single flush must already have left a spare, or the fallback 7 would come back instead of 5.
    /// </summary>
    [Theory, InlineData("{\"a\":"), InlineData("{\"key to the castle\":null}")]
    public void A_damaged_file_is_kept_and_its_spare_copy_used(string damaged)
    {
        var s = new Settings(File);
        s.Set("key to the castle", 5);
        s.Flush();
        System.IO.File.WriteAllText(File, damaged);
        var again = new Settings(File);
        Assert.Equal(5, again.Get("key to the castle", 7));
        Assert.Single(Directory.GetFiles(Path.GetDirectoryName(File)!, "*.damaged-*"));
        Assert.True(again.Flush());
        Assert.Equal(5, new Settings(File).Get("key to the castle", 7));
    }

    [Fact]
    public void A_file_that_a_backup_holds_is_waited_for()
    {
        var s = new Settings(File);
        s.Set("a", 5);
        s.Flush();
        var held = new FileStream(File, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        // Lets go of the file after 150 milliseconds from another thread, while the new Settings
        // is waiting for it here.
        using var later = new Timer(_ => held.Dispose(), null, 150, Timeout.Infinite);
        Assert.Equal(5, new Settings(File).Get("a", 7));
    }
}
