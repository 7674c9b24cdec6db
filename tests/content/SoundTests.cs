/*
 * Renders the songs and effects of content/sounds to samples and measures them. Songs are checked
 * for peak, mean loudness, length and the join from end to start, effects for silence in their
 * last hundred samples.
 */
using Bake;

namespace Tests.Content;

public class SoundTests
{
    private static readonly string s_folder = Path.Combine(new Repository().Root, "content/sounds");

    public static TheoryData<string> Songs => [.. Directory.GetFiles(s_folder, "*.song").Select(f => Path.GetFileNameWithoutExtension(f)).Order()];

    /// <summary>Every bar is full, nothing clips, all are equally loud, and the end leads into the start without a jump.</summary>
    [Theory]
    [MemberData(nameof(Songs))]
    public void Music_is_even_and_loops_without_a_seam(string name)
    {
        float[] s = Sounds.Song(Path.Combine(s_folder, name + ".song"));
        Assert.InRange(s.Max(Math.Abs), 0.2f, 0.9f);
        Assert.InRange(Math.Sqrt(s.Average(v => (double)v * v)), 0.06, 0.14);
        // The samples of two channels alternate, so neighbours in one channel are two apart. The
        // largest step inside the song is the measure for the seam: a jump no larger than that
        // does not stand out.
        double step = 0;
        for (int i = 2; i < s.Length; i += 2) step = Math.Max(step, Math.Abs(s[i] - s[i - 2]));
        Assert.True(Math.Abs(s[0] - s[^2]) <= step, "the loop clicks");
        Assert.InRange(s.Length / 2 / SoundFile.Rate, 15, 180);
    }

    [Fact]
    public void No_effect_is_cut_off_while_it_rings()
    {
        // The pattern skips empty lines as well as those that start with a number sign.
        foreach (string line in File.ReadLines(Path.Combine(s_folder, "effects.txt")).Where(static line => line is [not '#', ..]))
            Assert.True(Sounds.Effect(line.Split(" = ")[1])[^100..].Max(Math.Abs) < 0.001f, line);
    }
}
