/*
 * Writes a monster's figure as text: bones first, then the pictures hung on them, then the clips.
 * Write asks its caller where joints lie and leaves the idle movement to Idle, which picks it by
 * role. Part names link the lines, so they must match the drawings' names.
 */
using System.Text;

namespace Bake;

/// <summary>Writes the jointed figure of a monster: its bones and the clips idle, hit and die.</summary>
public static class Motions
{
    /// <param name="at">Where a joint lies on the picture, in pixels from the monster's place, y up.</param>
    public static string Write(Beast beast, string name, Func<Vector3, Vector2> at)
    {
        var s = new StringBuilder($"bone ground y={FieldPlace.CellMiddle * 100}\n");
        // Sorting covers one level: a parent that has a parent itself must precede its children in
        // Parts.
        foreach (var p in Ordered(beast))
        {
            // An empty or unknown parent finds nothing and falls back to the ground.
            var parent = beast.Parts.FirstOrDefault(q => q.Name == p.Parent);
            var place = at(p.Joint) - (parent == null ? default : at(parent.Joint));
            s.Append($"bone \"{p.Name}\" parent=\"{(parent == null ? "ground" : parent.Name)}\" x={place.X:0.#} y={place.Y:0.#}\n");
        }
        s.Append($"part \"{name} shadow\" bone=ground\n");
        foreach (var p in beast.Parts) s.Append($"part \"{name} {p.Name}\" bone=\"{p.Name}\"\n");

        s.Append("clip idle 2.4\n");
        int n = 0;
        // Shifts the phase by 0, 0.35 or 0.7 radians in turn, so neighbours don't move in step.
        foreach (var p in beast.Parts) Idle(s, p, n++ % 3 * 0.35f);
        s.Append("clip hit 0.6\n  ground x 0:0 0.08:7 0.2:-5 0.34:3 0.6:0\n  ground angle 0:0 0.1:-4 0.3:2 0.6:0\n");
        foreach (var p in beast.Parts.Where(p => p.Role is Role.Head or Role.Limb or Role.Wing))
            s.Append($"  \"{p.Name}\" angle 0:0 0.1:{(p.Role == Role.Head ? 12 : -9)} 0.6:0\n");
        s.Append("clip die 1.2\n");
        foreach (var p in beast.Parts)
        {
            // Parts on the ground collapse; heads, limbs and wings with a parent follow it and
            // droop further.
            if (p.Parent == "" && p.Role != Role.Ground) s.Append($"  \"{p.Name}\" angle 0:0 0.15:6 0.7:-14\n  \"{p.Name}\" scaley 0:1 0.15:1.06 0.7:0.55\n");
            else if (p.Role is Role.Head or Role.Limb or Role.Wing) s.Append($"  \"{p.Name}\" angle 0:0 0.6:-26\n");
        }
        s.Append("  ground alpha linear 0.7:1 1.2:0\n");
        return s.ToString();
    }

    private static void Idle(StringBuilder s, Part p, float late)
    {
        // Every value returns to where it began, so that the clip closes.
        void Sway(string what, float by, int turns = 1)
        {
            s.Append($"  \"{p.Name}\" {what}");
            float rest = what.StartsWith("scale") ? 1 : 0;
            // Four keys a turn and one to close. A head at phase 0 gets 0, 3, 0, -3, 0; whole
            // turns make the ends equal.
            for (int i = 0; i <= 4 * turns; i++)
            {
                float t = i * 2.4f / (4 * turns);
                s.Append($" {t:0.###}:{rest + by * MathF.Sin(t / 2.4f * turns * MathF.Tau + late):0.####}");
            }
            s.Append('\n');
        }
        switch (p.Role)
        {
            case Role.Body: Sway("scaley", 0.022f); break;
            case Role.Head: Sway("angle", 3); Sway("y", 1.5f); break;
            case Role.Limb: Sway("angle", 2.6f); break;
            case Role.Tail: Sway("angle", 4.5f); break;
            // The sign makes left and right wings beat as mirror images.
            case Role.Wing: Sway("scaley", 0.12f); Sway("angle", p.Joint.Y > 0 ? 3 : -3); break;
            case Role.Flame: Sway("scaley", 0.14f, 3); Sway("scalex", 0.06f, 2); break;
        }
    }

    /// <summary>Parents before their parts, as figures are written.</summary>
    private static IEnumerable<Part> Ordered(Beast beast) => beast.Parts.Where(p => p.Parent == "").Concat(beast.Parts.Where(p => p.Parent != ""));
}
