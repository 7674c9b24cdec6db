/*
 * Turns the text of a piece into timed notes that carry seconds and hertz. Read passes each line
 * to Line, which sets the tempo or meter, lays out chords, opens a part or hands a note line to
 * Notes. Everything is worked out at once from what has been read so far, so tempo and meter have
 * to stand before the chords, and the chords before a part with "play=", whose notes Accompany
 * makes from them. Seconds grows with the chords alone; written notes do not lengthen the piece.
 */
using System.Globalization;

namespace Bake;

/// <summary>One note: when and how long in seconds, its frequency, and how hard it is played (0 to 1).</summary>
public readonly record struct Note(double At, double Length, double Pitch, float Force);

/// <summary>One player of a piece and what he plays.</summary>
public sealed record Voice(string Instrument, float Pan, float Gain, List<Note> Notes);

/// <summary>
/// A piece of music as text. "tempo 96", "meter 3" and "chords D | Bm G | …" (a bar between bars, chords share it evenly)
/// come first. A line "flute pan=0.2 gain=0.8" begins a part, and its next lines hold its notes: letter, accidental,
/// octave, then ":" and the beats when it is not one; "-" rests. "play=arpeggio" and the like let a part follow the chords.
/// </summary>
public sealed class Sheet
{
    /// <summary>
    /// Semitones above c, because octaves are counted from c: a is 9 and b is 11 of the same
    /// octave.
    /// </summary>
    private static readonly int[] s_steps = [9, 11, 0, 2, 4, 5, 7]; // from a to g

    private double _beat = 0.6;
    private int _meter = 4;
    /// <summary>
    /// At and Length are in seconds; Root is in semitones above c and may leave 0 to 11, as "Cb"
    /// gives -1.
    /// </summary>
    private readonly List<(double At, double Length, int Root, bool Minor)> _chords = [];

    public List<Voice> Parts { get; } = [];
    public double Seconds { get; private set; }

    public static Sheet Read(string name, IEnumerable<string> lines)
    {
        var sheet = new Sheet();
        int number = 0;
        (Voice Voice, double At)? open = null;
        foreach (string raw in lines)
        {
            // Counted before empty lines are skipped, so that an error names the line as an editor
            // shows it.
            number++;
            string line = raw.Split("//")[0].Trim();
            if (line.Length == 0) continue;
            try { open = sheet.Line(line, open); }
            catch (FormatException e) { throw new InvalidDataException($"{name}:{number}: {e.Message}", e); }
        }
        return sheet;
    }

    private (Voice, double)? Line(string line, (Voice Voice, double At)? open)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        switch (words[0])
        {
            case "tempo": _beat = 60 / double.Parse(words[1], CultureInfo.InvariantCulture); return null;
            case "meter": _meter = int.Parse(words[1], CultureInfo.InvariantCulture); return null;
            case "chords": ReadChords(line["chords".Length..]); return null;
            // Note lines begin with "|" and go on where the part's last one stopped. Tempo, meter
            // and chords return null and so close the part; a note line right after them is an
            // error.
            case "|": return open is { } part ? (part.Voice, Notes(part.Voice, words, part.At)) : throw new FormatException("notes without a part");
        }
        var keys = words.Skip(1).Select(w => w.Split('=')).ToDictionary(w => w[0], w => w[1]);
        float Number(string key, float absent) => keys.TryGetValue(key, out var v) ? float.Parse(v, CultureInfo.InvariantCulture) : absent;
        var made = new Voice(words[0], Number("pan", 0), Number("gain", 1), []);
        Parts.Add(made);
        if (keys.TryGetValue("play", out string? way)) Accompany(made, way, (int)Number("octave", 3));
        // Written notes start at 0 even when the part also follows the chords, so both sound
        // together.
        return (made, 0);
    }

    private void ReadChords(string text)
    {
        // With tempo 96 and meter 3 a beat is 0.625 s and a bar 1.875 s, so "Bm G" gives each
        // chord 0.9375 s. A further chords line goes on after the last.
        double bar = _meter * _beat;
        foreach (string part in text.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            string[] chords = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            foreach (string chord in chords)
            {
                bool minor = chord.EndsWith('m');
                _chords.Add((Seconds, bar / chords.Length, Step(chord.TrimEnd('m').ToLowerInvariant()), minor));
                Seconds += bar / chords.Length;
            }
        }
    }

    private double Notes(Voice part, string[] words, double at)
    {
        // Beats still missing in the bar. At a "|" the full meter means that no bar was begun, as
        // at the start of a line; a bar too long leaves it below zero and fails too. The tolerance
        // lets 0.3333 three times pass for one beat.
        double left = _meter;
        foreach (string word in words)
        {
            if (word == "|")
            {
                if (Math.Abs(left) > 0.001 && left < _meter) throw new FormatException($"a bar has {_meter - left} beats instead of {_meter}");
                left = _meter;
                continue;
            }
            string[] halves = word.Split(':');
            double beats = halves.Length > 1 ? double.Parse(halves[1], CultureInfo.InvariantCulture) : 1;
            // The first beat of a bar carries the weight.
            float force = left == _meter ? 1 : (_meter - left) % 1 == 0 ? 0.85f : 0.72f;
            // A rest adds no note but still moves the time. In 4 beats "c5:1.5 d5:0.5 e5" gets the
            // forces 1, 0.72 (off the beat) and 0.85 (on it).
            if (halves[0] != "-") part.Notes.Add(new(at, beats * _beat, Frequency(halves[0]), force));
            at += beats * _beat;
            left -= beats;
        }
        return at;
    }

    private void Accompany(Voice part, string way, int octave)
    {
        foreach (var (at, length, root, minor) in _chords)
        {
            int beats = (int)Math.Round(length / _beat);
            // Semitones over the root: the root, a minor or major third, the fifth and the octave.
            // The patterns below pick from these by index.
            int[] tones = [0, minor ? 3 : 4, 7, 12];
            double Tone(int i, int up = 0) => Frequency(root + tones[i], octave + up);
            switch (way)
            {
                case "pad": foreach (int i in (int[])[0, 1, 2]) part.Notes.Add(new(at, length, Tone(i), 0.7f)); break;
                case "bass": part.Notes.Add(new(at, length * 0.9, Tone(0, -1), 1)); break;
                // b % 2 * 2 goes 0, 2, 0, 2: root and fifth in turn, an octave below the part's
                // own.
                case "walk": for (int b = 0; b < beats; b++) part.Notes.Add(new(at + b * _beat, _beat, Tone(b % 2 * 2, -1), b == 0 ? 1 : 0.75f)); break;
                case "arpeggio":
                    // Indexes into tones, one for each half beat, so 4 beats take the row once.
                    // Each note lasts 1.6 beats and rings into the next ones.
                    int[] order = [0, 2, 3, 1, 3, 2, 1, 2];
                    for (int k = 0; k < beats * 2; k++) part.Notes.Add(new(at + k * _beat / 2, _beat * 1.6, Tone(order[k % 8]), k == 0 ? 0.9f : 0.6f));
                    break;
                case "waltz":
                    part.Notes.Add(new(at, _beat * 2, Tone(0, -1), 1));
                    // The bass has the first beat; the others get the upper three tones, 12 ms
                    // apart, as fingers never land quite together.
                    for (int b = 1; b < beats; b++) foreach (int i in (int[])[1, 2, 3]) part.Notes.Add(new(at + b * _beat + i * 0.012, _beat, Tone(i), 0.55f));
                    break;
                case "strum":
                    for (int b = 0; b < beats; b++)
                        for (int i = 0; i < 4; i++) part.Notes.Add(new(at + b * _beat + i * 0.014, _beat, Tone(i), b % 2 == 0 ? 0.7f : 0.5f));
                    break;
                // Whatever is no name above is itself the pattern and repeats: "x-o" over two
                // beats plays x, -, o, x.
                default:
                    // A rhythm: one sign for each half beat, "x" loud, "o" soft.
                    for (int k = 0; k < beats * 2; k++)
                        if (way[k % way.Length] != '-') part.Notes.Add(new(at + k * _beat / 2, _beat / 2, Tone(0), way[k % way.Length] == 'x' ? 1 : 0.5f));
                    break;
            }
        }
    }

    private static int Step(string name)
    {
        if (name.Length == 0 || name[0] is < 'a' or > 'g') throw new FormatException($"{name} is no note");
        // The first letter is left out when flats are counted, or the note b would lower itself:
        // "bb" is 11 - 1 = 10.
        return s_steps[name[0] - 'a'] + name.Count(c => c == '#') - name.Skip(1).Count(c => c == 'b');
    }

    /// <summary>Of a tone such as "f#5".</summary>
    public static double Frequency(string tone) => Frequency(Step(tone[..^1]), tone[^1] - '0');

    /// <summary>
    /// Step 9 in octave 4 is a at 440 Hz, and 12 steps double it. "f#5" is step 6, so 9 semitones
    /// higher: about 740 Hz.
    /// </summary>
    private static double Frequency(int step, int octave) => 440 * Math.Pow(2, (step - 9 + (octave - 4) * 12) / 12.0);
}
