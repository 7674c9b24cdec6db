/*
 * Checks sound files from writing to playing: that a tone survives SoundFile and SoundReader
 * nearly unchanged, that a loop joins smoothly, that a source keeps time without a device and that
 * cut-off files are refused. The tests make their own material with Tone, a sine at half volume.
 */
namespace Tests;

public class SoundTests
{
    private static float[] Tone(int samples, int channels, double pitch = 440)
    {
        var s = new float[samples * channels];
        // The whole division gives the channels of one moment the same value: with two channels, 6
        // and 7 both belong to moment 3.
        for (int i = 0; i < s.Length; i++) s[i] = (float)Math.Sin(i / channels * pitch * 2 * Math.PI / SoundFile.Rate) * 0.5f;
        return s;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_sound_comes_back_as_it_was(int channels)
    {
        var tone = Tone(50_001, channels);
        var bytes = SoundFile.Write(tone, channels);
        Assert.Equal(bytes, SoundFile.Write(tone, channels));
        // Fewer than two bits for each value, so the sound must really be compressed.
        Assert.True(bytes.Length < tone.Length / 4);

        var file = SoundFile.Read(bytes);
        Assert.Equal((channels, 50_001), (file.Channels, file.Samples));
        // Longer than the sound, to show that Read reports how many values it had and not the size
        // of the buffer.
        var back = new float[tone.Length + 999];
        Assert.Equal(tone.Length, new SoundReader(file).Read(back));
        double error = 0;
        // The coding loses a little, so values are compared within a limit, and 5000 at either end
        // are left out.
        for (int i = 5000; i < tone.Length - 5000; i++) error = Math.Max(error, Math.Abs(tone[i] - back[i]));
        Assert.True(error < 0.05, $"off by {error}");
    }

    [Fact]
    public void A_loop_goes_on_from_its_start_without_a_jump()
    {
        // 48 samples a turn: the loop joins a whole turn to another.
        var file = SoundFile.Read(SoundFile.Write(Tone(48 * 800, 1, 1000), 1, 48 * 300));
        var reader = new SoundReader(file) { Loops = true };
        // 96,000 samples from a sound of 38,400, so the end is passed more than once. Without a
        // jump each sample resembles the one a turn earlier.
        var s = new float[48 * 2000];
        Assert.Equal(s.Length, reader.Read(s));
        for (int i = 2000; i < s.Length; i++) Assert.True(Math.Abs(s[i] - s[i - 48]) < 0.06, $"a jump at {i}");
    }

    [Fact]
    public void Without_a_device_lengths_hold_and_playing_ends()
    {
        var stage = new Stage();
        var source = stage.NewNode("speaker").Add<AudioSource>();
        source.Play();
        Assert.False(source.IsPlaying);
        source.Clip = SoundFile.Read(SoundFile.Write(Tone(24_000, 1), 1));
        Assert.Equal(0.5f, source.Length);
        stage.Step(0.02f);
        source.Play();
        // 20 steps are 0.4 seconds of a sound that lasts 0.5; the 10 after them bring it to 0.6,
        // past its end.
        for (int i = 0; i < 20; i++) stage.Step(0.02f);
        Assert.True(source.IsPlaying);
        for (int i = 0; i < 10; i++) stage.Step(0.02f);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Damaged_bytes_are_refused()
    {
        var bytes = SoundFile.Write(Tone(5000, 1), 1);
        for (int cut = 0; cut < bytes.Length; cut += 7) Assert.Throws<InvalidDataException>(() => SoundFile.Read(bytes.AsMemory(0, cut)));
    }
}
