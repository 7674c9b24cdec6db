/*
 * Lists each song and effect as an asset whose sound is made only when its delegate is called.
 * Song reads a Sheet, Effect splits a recipe into strokes; both have Instruments play the notes
 * into a Mix. The hall comes after the last note, as it works on what is already mixed, and Master
 * comes last, because it measures the finished sound.
 */
using System.Globalization;
using Engine;

namespace Bake;

/// <summary>All music and effects, played from content/sounds: a .song file for each piece, and one line for each effect.</summary>
public sealed class Sounds : IContent
{
    private const string Bundle = "sounds.bndl";
    private const double SongHall = 1.9, EffectTail = 0.9, EffectFade = 0.05;
    /// <summary>See <see cref="Loudness"/>; music lies below what happens.</summary>
    private const double SongLoudness = 0.035, EffectLoudness = 0.055;

    public IEnumerable<string> Sources => ["content/sounds", "tools/bake/sound", "engine/audio/SoundFile.cs"];

    public IEnumerable<Asset> Assets(string root)
    {
        string folder = Path.Combine(root, "content/sounds");
        // Sorted by ordinal value, so that the order of the assets depends on neither the file
        // system nor the culture.
        foreach (string file in Directory.GetFiles(folder, "*.song").Order(StringComparer.Ordinal))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            // The title plays before anything is downloaded.
            bool builtIn = IsOfTitle(name);
            yield return new(builtIn ? Repository.BuiltIn : Bundle, AssetKind.Sound, builtIn ? "sounds/BGM/" + name : name,
                () => SoundFile.Write(Song(file), 2, 0, 80000));
        }
        foreach (string line in File.ReadLines(Path.Combine(folder, "effects.txt")))
        {
            if (line.Length == 0 || line[0] == '#') continue;
            string[] halves = line.Split(" = ");
            // A slash in the name is what makes an effect built in; the name itself is kept whole.
            yield return new(halves[0].Contains('/') ? Repository.BuiltIn : Bundle, AssetKind.Sound, halves[0],
                () => SoundFile.Write(Effect(halves[1]), 2, null, 72000));
        }
    }

    public static float[] Song(string file)
    {
        var sheet = Sheet.Read(Path.GetFileName(file), File.ReadLines(file));
        // The chords set the length; a note that rings past it is carried to the start.
        var mix = new Mix(sheet.Seconds, loops: true);
        // Counted over all parts, so each note has its own seed, and the same sheet gives the same
        // seeds every time.
        int seed = 1;
        foreach (var part in sheet.Parts)
            foreach (var note in part.Notes) mix.Add(Instruments.Play(part.Instrument, note, seed++), note.At, part.Pan, part.Gain);
        mix.Hall(SongHall, 0.34f);
        // Two pieces play together on the title: each gets half.
        return mix.Master(IsOfTitle(Path.GetFileName(file)) ? SongLoudness / 2 : SongLoudness);
    }

    private static bool IsOfTitle(string song) => song.StartsWith("bgm_start", StringComparison.Ordinal);

    /// <summary>Strokes such as "anvil:g5@0.2*0.6~0.4": who, the tone, when, how loud, how long.</summary>
    public static float[] Effect(string recipe)
    {
        var strokes = recipe.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Stroke).ToArray();
        // Long enough for the stroke that ends last, not the one written last, plus room for the
        // hall.
        var mix = new Mix(strokes.Max(s => s.Note.At + s.Note.Length) + EffectTail, loops: false);
        int seed = 1;
        // The seed has already moved on when the pan is worked out: strokes go to 0.16, -0.16, 0
        // and round again.
        foreach (var (player, note) in strokes) mix.Add(Instruments.Play(player, note, seed++), note.At, seed % 3 * 0.16f - 0.16f, 1);
        mix.Hall(0.8, 0.22f);
        mix.FadeOut(EffectFade);
        return mix.Master(EffectLoudness);
    }

    private static (string Player, Note Note) Stroke(string text)
    {
        // Reads from its sign to the next sign or the end, so the three may stand in any order
        // after the tone.
        double Number(char sign, double absent)
        {
            int at = text.IndexOf(sign);
            if (at < 0) return absent;
            int end = text.IndexOfAny(['@', '*', '~'], at + 1);
            return double.Parse(text[(at + 1)..(end < 0 ? text.Length : end)], CultureInfo.InvariantCulture);
        }
        int colon = text.IndexOf(':'), stop = text.IndexOfAny(['@', '*', '~']);
        return (text[..colon], new(Number('@', 0), Number('~', 0.25),
            Sheet.Frequency(text[(colon + 1)..(stop < 0 ? text.Length : stop)]), (float)Number('*', 1)));
    }
}
