using System.Globalization;

namespace Engine;

/// <summary>
/// A jointed figure as written in a .fig text asset. One statement a line; "#" begins a comment; names with blanks stand in
/// quotes. Lengths are picture pixels (100 to a world unit), x right and y up, angles degrees anticlockwise.
/// <code>
/// bone body y=60
/// bone head parent=body x=4 y=38 angle=5
/// part wolf_tail bone=body x=-30          # parts draw in the order written, the first one at the back
/// part wolf_body bone=body
/// part "wolf head" bone=head scale=0.9
///
/// clip idle 1.6                           # seconds
///   body y 0:0 0.8:3 1.6:0                # bone, what changes, then time:value
///   head angle 0:0 0.8:-4 1.6:0
/// clip die 0.8
///   body alpha linear 0.4:1 0.8:0
/// </code>
/// A bone stands on its parent (written before it) and hands down place, turn, size and alpha. A clip changes x, y, angle,
/// scale, scalex, scaley or alpha: the first three are added to the bone's own, the others multiplied. Values run smoothly
/// from key to key; "linear" after the property runs evenly, "step" jumps. A bone without keys keeps still.
/// </summary>
public sealed class FigureFile
{
    internal sealed record Bone(string Name, int Parent, Vector2 Place, float Angle, Vector2 Scale);
    internal sealed record Part(string Picture, int Bone, Matrix3x2 Place);
    internal enum Change { X, Y, Angle, Scale, ScaleX, ScaleY, Alpha }
    internal sealed record Track(int Bone, Change What, Easing Ease, (float Time, float Value)[] Keys);
    internal sealed record Clip(string Name, float Length, List<Track> Tracks);

    internal List<Bone> Bones { get; } = [];
    internal List<Part> Parts { get; } = [];
    internal Dictionary<string, Clip> Clips { get; } = [];

    public IEnumerable<string> ClipNames => Clips.Keys;
    public IEnumerable<string> PictureNames => Parts.Select(p => p.Picture);

    private static readonly Easing s_step = static t => t < 1 ? 0 : 1;

    /// <exception cref="FormatException">Names the line that is wrong.</exception>
    public static FigureFile Parse(string text)
    {
        var file = new FigureFile();
        Clip? clip = null;
        int number = 0;
        foreach (string line in text.Split('\n'))
        {
            number++;
            var words = Words(line);
            if (words.Count == 0) continue;
            try
            {
                switch (words[0])
                {
                    case "bone": file.AddBone(words); break;
                    case "part": file.AddPart(words); break;
                    case "clip": file.Clips[words[1]] = clip = new(words[1], Number(words[2]), []); break;
                    default: (clip ?? throw new FormatException("no clip has begun")).Tracks.Add(file.ReadTrack(words)); break;
                }
            }
            catch (Exception e) when (e is FormatException or ArgumentException)
            {
                throw new FormatException($"line {number}: {e.Message}", e);
            }
        }
        return file;
    }

    private void AddBone(List<string> words)
    {
        var (place, angle, scale, on) = Pose(words, "parent");
        Bones.Add(new(words[1], on == null ? -1 : BoneNumber(on), place, angle, scale));
    }

    private void AddPart(List<string> words)
    {
        var (place, angle, scale, on) = Pose(words, "bone");
        Parts.Add(new(words[1], on == null ? throw new FormatException("a part needs bone=") : BoneNumber(on), Placed(place, angle, scale)));
    }

    internal static Matrix3x2 Placed(Vector2 place, float angle, Vector2 scale)
    {
        var m = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(angle * MathF.PI / 180);
        m.Translation = place / 100;
        return m;
    }

    private static (Vector2 Place, float Angle, Vector2 Scale, string? On) Pose(List<string> words, string link)
    {
        Vector2 place = default, scale = Vector2.One;
        float angle = 0;
        string? on = null;
        foreach (string word in words.Skip(2))
        {
            int eq = word.IndexOf('=');
            string key = eq < 0 ? word : word[..eq], value = word[(eq + 1)..];
            if (key == link) on = value;
            else if (key == "x") place.X = Number(value);
            else if (key == "y") place.Y = Number(value);
            else if (key == "angle") angle = Number(value);
            else if (key == "scale") scale *= Number(value);
            else if (key == "scalex") scale.X *= Number(value);
            else if (key == "scaley") scale.Y *= Number(value);
            else throw new FormatException($"\"{key}\" means nothing here");
        }
        return (place, angle, scale, on);
    }

    private Track ReadTrack(List<string> words)
    {
        if (words.Count < 3 || !Enum.TryParse<Change>(words[1], true, out var what))
            throw new FormatException("a bone, what changes, and time:value were expected");
        int from = words[2] is "linear" or "step" ? 3 : 2;
        var ease = from == 2 ? Ease.InOut : words[2] == "step" ? s_step : Ease.Linear;
        var keys = words.Skip(from).Select(static w => w.Split(':')).Select(static p => p.Length == 2
            ? (Time: Number(p[0]), Value: Number(p[1])) : throw new FormatException("a key is written time:value")).OrderBy(static k => k.Time).ToArray();
        return keys.Length == 0 ? throw new FormatException("a change needs keys") : new(BoneNumber(words[0]), what, ease, keys);
    }

    private int BoneNumber(string name)
    {
        int i = Bones.FindIndex(b => b.Name == name);
        return i >= 0 ? i : throw new FormatException($"no bone is called {name} yet");
    }

    private static float Number(string word) => float.Parse(word, NumberStyles.Float, CultureInfo.InvariantCulture);

    private static List<string> Words(string line)
    {
        var words = new List<string>();
        var word = new System.Text.StringBuilder();
        bool quoted = false, any = false;
        foreach (char c in line + " ")
        {
            if (c == '"') (quoted, any) = (!quoted, true);
            else if (quoted || !char.IsWhiteSpace(c) && c != '#') word.Append(c);
            else
            {
                if (any || word.Length > 0) words.Add(word.ToString());
                word.Clear();
                any = false;
                if (c == '#') break;
            }
        }
        return words;
    }
}
