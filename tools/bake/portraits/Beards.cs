/*
 * Models a hero's facial hair on the face it is given. Inside says how deep a point lies in the
 * bearded area, Mass swells the face by that measure, Ends hangs loose locks below, and Moustache
 * lays three locks on each side. Look None gives nothing, and a moustache alone skips mass and
 * ends.
 */
namespace Bake;

using static Sculpt;

/// <summary>A beard is a swelling of the face with the comb's marks in it; large locks end it, and the moustache lies on top.</summary>
public sealed class Beards(HeroLook look, Face face)
{
    private readonly bool _small = look.Beard == Beard.Goatee;
    private readonly float _length = look.Beard switch { Beard.Long => 0.62f, Beard.Goatee => 0.12f, _ => 0.16f };

    public void Draw(Mesh m)
    {
        if (look.Beard == Beard.None) return;
        if (look.Beard != Beard.Moustache) { Mass(m); Ends(m); }
        Solids.Sides(s => Moustache(m, s));
    }

    /// <summary>How far inside the beard a point of the face lies: below the cheeks and around the mouth.</summary>
    private float Inside(Vector3 p)
    {
        // A round patch on the chin, seen from the front: 0.16 at its middle, zero at a radius of
        // 0.17, negative beyond.
        if (_small) return (1 - new Vector2(p.X / 0.17f, (p.Z + 0.7f) / 0.17f).Length()) * 0.16f;
        float x = MathF.Abs(p.X), aside = Math.Max(0, x - 0.25f) / 0.37f;
        // The upper edge is lowest in front, at -0.37, and climbs to 0.09 where x is 0.62, with a
        // slight ragged wave. Inside the oval of the mouth lips is negative, which keeps it bare.
        float top = -0.37f + 0.46f * aside * aside + 0.02f * MathF.Sin(x * 55), lips = (new Vector2(x / 0.25f, (p.Z + 0.42f) / 0.115f).Length() - 1) * 0.12f;
        // Neither behind the jaw nor down the neck.
        return Math.Min(Math.Min(top - p.Z, lips), Math.Min(p.Y + 0.12f, p.Z + 0.6f + p.Y));
    }

    private void Mass(Mesh m) => m.Skin(p =>
    {
        float t = Math.Clamp(Inside(p) / (_small ? 0.1f : 0.16f), 0, 1), thick = (_small ? 0.08f : 0.13f) * t * (2 - t);
        // Toward the ears it thins out into the hair.
        if (!_small) thick *= 1 - 0.65f * Math.Clamp((p.Z + 0.3f) * 2.5f, 0, 1);
        // Sinks the surface just under the skin where there is no beard, so that it comes out of
        // the face gradually instead of lying level with it.
        thick -= 0.03f;
        float d = face.Shape(p) - thick, low = _small ? 0.13f : 0.36f;
        // The hanging part grows with the length: a long beard reaches down to about -1.49, and
        // the box below ends at -1.6, so a much longer one needs a larger box.
        d = Melt(d, Egg(p, new(0, 0.5f, -0.74f - _length * 0.45f), new(low, low * 0.62f, 0.16f + _length * 0.5f)), 0.14f);
        // Comb marks run round the face, bent by the inner sine, and fade with t toward the edge.
        return d + 0.015f * t * MathF.Sin(MathF.Atan2(p.X, p.Y + 0.15f) * (30 - 8 * p.Z) + 2 * MathF.Sin(p.Z * 7));
    }, new(-0.8f, -0.25f, -1.6f), new(0.8f, 1.15f, 0.2f), 72, look.HairColour, even: true);

    private void Ends(Mesh m)
    {
        int half = _small ? 1 : 4;
        for (int row = 0; row < 2; row++)
            for (int i = -half; i <= half; i++)
            {
                // The second row is shifted by half a step, so its locks cover the gaps of the
                // first. Toward the sides, as u nears 1, they hang up to 45 percent shorter.
                float u = (i + row * 0.5f) / (half + 0.5f), x = u * (_small ? 0.1f : 0.42f), top = -0.62f - 0.3f * _length + u * u * 0.12f,
                    drop = (0.3f + _length * 0.85f) * (1 - 0.45f * u * u) * m.Rng.Range(0.9f, 1.1f);
                float y = 0.62f - u * u * 0.26f + row * 0.04f, wave = m.Rng.Jitter(0.03f);
                m.Lock([new(x, y, top), new(x * 1.04f, y + 0.06f, top - drop * 0.35f), new(x * 0.86f + wave, y + 0.05f, top - drop * 0.7f),
                    new(x * 0.5f + wave, y, top - drop)],
                    _small ? 0.07f : 0.1f, look.HairColour, m.Rng.Range(0.4f, 0.6f), 0.4f, 0.35f, 0.5f);
            }
    }

    private void Moustache(Mesh m, int s)
    {
        // Alone, the moustache turns its tips up; over a goatee it stays nearly level unless the
        // hero is calm; otherwise it droops into the beard.
        float tip = look.Beard == Beard.Moustache ? 0.07f : look is { Beard: Beard.Goatee, Mood: not Mood.Calm } ? 0.015f : -0.1f;
        for (int i = 0; i < 3; i++)
        {
            float low = i * 0.018f;
            m.Lock([face.On(s * 0.005f, -0.285f - low, 0.01f), face.On(s * 0.1f, -0.3f - low, 0.035f), face.On(s * 0.21f, -0.355f - low, 0.035f),
                face.On(s * (0.32f - i * 0.03f), -0.37f + tip - low, 0.02f)],
                0.05f, look.HairColour, 0.65f - i * 0.15f, 0.35f, 0.3f, 0.6f);
        }
    }
}
