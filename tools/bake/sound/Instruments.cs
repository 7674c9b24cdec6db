/*
 * Synthesizes single notes as arrays of samples. Play picks a generator by instrument name and
 * gives it the numbers that set its character; generators that need noise share the one random
 * source made for that call. Each generator chooses its own number of samples, often more than the
 * note's length so that the sound can die away, and scales its output by n.Force. Those whose
 * envelope doesn't bring both ends to silence pass through Faded last.
 */
namespace Bake;

/// <summary>Instruments made of sums, noise and vibrating strings. Each gives one note, at the rate of all sounds.</summary>
public static class Instruments
{
    private const int Rate = Engine.SoundFile.Rate;

    /// <param name="seed">Noise starts from it, so that every bake gives the same bytes.</param>
    public static float[] Play(string instrument, in Note n, int seed)
    {
        var noise = new Random(seed);
        // Strings and choir differ only in attack and release. Drum and tom have fixed pitches and
        // ignore n.Pitch, while wood passes it on. An unknown name throws.
        return instrument switch
        {
            "lute" => String(n, noise, 0.5, 0.9955, 2.4),
            "harp" => String(n, noise, 0.28, 0.9978, 4),
            "bass" => String(n, noise, 0.16, 0.9970, 2.5),
            "flute" => Wind(n, noise, [1, 0.28, 0.1, 0.04], 0.05, 0.06, 0.018),
            "oboe" => Wind(n, noise, [0.7, 1, 0.62, 0.4, 0.2, 0.12], 0.04, 0.05, 0.006),
            "horn" => Wind(n, noise, [1, 0.75, 0.5, 0.3, 0.18, 0.1, 0.05], 0.07, 0.09, 0.004),
            "strings" => Bowed(n, 0.28, 0.4),
            "choir" => Bowed(n, 0.6, 0.9),
            "bell" => Struck(n, [1, 2.0, 2.76, 5.4, 8.9], 2.6),
            "anvil" => Struck(n, [1, 1.51, 2.32, 3.79, 6.1], 0.5),
            "drum" => Drum(n, noise, 78, 0.35, 0.25f),
            "tom" => Drum(n, noise, 120, 0.22, 0.2f),
            "shaker" => Hiss(n, noise, 0.05),
            "wood" => Drum(n with { Force = n.Force * 0.8f }, noise, n.Pitch, 0.05, 0.5f),
            "coin" => Struck(n, [1, 1.41, 2.13, 2.9], 0.16),
            "wind" => Breeze(n, noise, 0.02, 0.2),
            "swish" => Breeze(n, noise, 0.12, 0.9),
            "rubble" => Grains(n, noise, 90, 0.02),
            "fire" => Grains(n, noise, 28, 0.006),
            "water" => Drops(n, noise),
            _ => throw new FormatException($"nobody plays the {instrument}"),
        };
    }

    /// <summary>A plucked string: a burst of noise that runs round and is softened each time.</summary>
    private static float[] String(in Note n, Random noise, double bright, double hold, double longest)
    {
        // Averaging with the previous value further down delays the wave by half a sample, which
        // is taken off here. n.Pitch must not be zero.
        double period = Rate / n.Pitch - 0.5;
        int size = (int)period;
        double part = period - size;
        var ring = new double[size + 1];
        double soft = 0;
        // Each value moves from the last toward fresh noise by the share bright, so a low share
        // gives a duller pluck: 0.16 for the bass against 0.5 for the lute.
        for (int i = 0; i <= size; i++) ring[i] = soft += (noise.NextDouble() * 2 - 1 - soft) * bright;
        double mean = ring.Average();
        // Rings on for 1.6 seconds but stops at longest: on the lute, a note of 0.5 seconds gets
        // 2.1 and a note of 1 second gets 2.4.
        var s = new float[(int)(Math.Min(longest, n.Length + 1.6) * Rate)];
        double last = 0;
        for (int i = 0, at = 0; i < s.Length; i++)
        {
            int next = at == size ? 0 : at + 1;
            double v = ring[at] * (1 - part) + ring[next] * part;
            // The mean of two neighbouring values wears down high partials faster than low ones,
            // and hold, being below 1, makes the whole ring lose strength with each round.
            ring[at] = hold * 0.5 * (v + last);
            last = v;
            // Let go when the note is over.
            double end = i / (double)Rate - n.Length;
            s[i] = (float)((v - mean) * n.Force * (end > 0 ? Math.Exp(-end * 5) : 1));
            at = next;
        }
        return Faded(s, 0.002, 0.05);
    }

    private static float[] Wind(in Note n, Random noise, double[] partials, double attack, double release, double breath)
    {
        var s = new float[(int)((n.Length + release) * Rate)];
        double phase = 0, air = 0;
        for (int i = 0; i < s.Length; i++)
        {
            double t = i / (double)Rate;
            // A sway of 0.4 percent, about five times a second, which sets in at 0.25 seconds and
            // is full at 0.5.
            double vibrato = 1 + 0.004 * Math.Sin(t * 33) * Math.Clamp((t - 0.25) * 4, 0, 1);
            // Counts periods by adding them up, because the pitch sways and a product with t would
            // make the phase jump about.
            phase += n.Pitch * vibrato / Rate;
            double v = 0, swell = Math.Min(1, t / attack);
            // Higher partials come in later than the ground tone. Halfway through the attack the
            // third stands at 0.5 to the power 1.4, about 0.38, before swell scales the sum once
            // more.
            for (int k = 0; k < partials.Length; k++) v += partials[k] * (swell < 1 ? Math.Pow(swell, k * 0.7) : 1) * Math.Sin(phase * 2 * Math.PI * (k + 1));
            air += (noise.NextDouble() * 2 - 1 - air) * 0.25;
            // The last factor stays at 1 up to n.Length and then falls to zero over release. As
            // swell starts from zero too, no further fading is needed.
            s[i] = (float)((v * 0.32 + air * breath * 6) * swell * Math.Min(1, (n.Length + release - t) / release) * n.Force);
        }
        return s;
    }

    /// <summary>Several players who are never quite together.</summary>
    private static float[] Bowed(in Note n, double attack, double release)
    {
        ReadOnlySpan<double> detune = [0.997, 0.9992, 1.0007, 1.0034];
        var s = new float[(int)((n.Length + release) * Rate)];
        double low = 0, lower = 0;
        for (int i = 0; i < s.Length; i++)
        {
            double t = i / (double)Rate, v = 0;
            foreach (double d in detune)
            {
                // p counts periods, and its fraction makes a sawtooth from -1 to 1. The added d *
                // 7 gives each player a slightly different start. No noise is used, so the seed
                // has no effect here.
                double p = n.Pitch * d * t + d * 7;
                v += 2 * (p - Math.Floor(p)) - 1;
            }
            // The filter opens from 0.035 to 0.085 during the attack, so the tone brightens as it
            // swells.
            double cut = 0.035 + 0.05 * Math.Min(1, t / attack);
            low += (v - low) * cut;
            lower += (low - lower) * cut;
            s[i] = (float)(lower * 0.34 * Math.Min(1, t / attack) * Math.Min(1, (n.Length + release - t) / release) * n.Force);
        }
        return s;
    }

    private static float[] Struck(in Note n, double[] partials, double decay)
    {
        // The length depends on decay alone, not on n.Length. At the end the lowest partial is
        // down to exp(-5.4), under half a percent.
        var s = new float[(int)(decay * 1.8 * Rate)];
        for (int k = 0; k < partials.Length; k++)
        {
            double f = n.Pitch * partials[k];
            // Stops at the first partial above 16000, so the lists must ascend. A bell at 2000
            // loses its last one, 8.9 * 2000 = 17800.
            if (f > 16000) break;
            for (int i = 0; i < s.Length; i++)
            {
                double t = i / (double)Rate;
                s[i] += (float)(Math.Sin(t * f * 2 * Math.PI) * Math.Exp(-t * (3 + 2 * k) / decay) * 0.4 / (1 + k) * n.Force);
            }
        }
        return Faded(s, 0.001, 0.05);
    }

    private static float[] Drum(in Note n, Random noise, double pitch, double decay, float skin)
    {
        var s = new float[(int)(decay * 4 * Rate)];
        double phase = 0, hit = 0;
        for (int i = 0; i < s.Length; i++)
        {
            double t = i / (double)Rate;
            // The pitch starts 1.8 times too high and drops quickly, which gives the thump: 78
            // begins near 140.
            phase += pitch * (1 + 0.8 * Math.Exp(-t * 40)) / Rate;
            hit += (noise.NextDouble() * 2 - 1 - hit) * 0.3;
            // The noise of the stroke fades far faster than the tone; after 0.05 seconds 5 percent
            // of it is left.
            s[i] = (float)((Math.Sin(phase * 2 * Math.PI) * Math.Exp(-t / decay * 2) + hit * skin * 4 * Math.Exp(-t * 60)) * 0.8 * n.Force);
        }
        return Faded(s, 0.001, 0.05);
    }

    private static float[] Hiss(in Note n, Random noise, double decay)
    {
        var s = new float[(int)(decay * 5 * Rate)];
        double before = 0;
        for (int i = 0; i < s.Length; i++)
        {
            double v = noise.NextDouble() * 2 - 1, t = i / (double)Rate;
            // The difference of neighbouring noise values drops the slow part and leaves the sharp
            // one. Neither pitch nor length of the note matters here.
            s[i] = (float)((v - before) * 0.22 * Math.Exp(-t / decay) * n.Force);
            before = v;
        }
        return Faded(s, 0.004, 0.02);
    }

    /// <summary>Air that swells and sinks; the higher the opening, the sharper.</summary>
    private static float[] Breeze(in Note n, Random noise, double open, double move)
    {
        var s = new float[(int)(n.Length * Rate)];
        double low = 0, lower = 0;
        for (int i = 0; i < s.Length; i++)
        {
            double part = i / (double)s.Length, swell = Math.Sin(part * Math.PI);
            // Moves between open * (1 - move) and open * (1 + move): for the swish from 0.012 up
            // to 0.228 in the middle and back.
            double cut = open * (1 - move + move * 2 * swell);
            low += (noise.NextDouble() * 2 - 1 - low) * cut;
            lower += (low - lower) * cut;
            // The difference of the two filters keeps a band of the noise. swell is zero at the
            // start and almost zero at the end, so nothing clicks.
            s[i] = (float)((low - lower) * swell * 2.2 * n.Force);
        }
        return s;
    }

    /// <summary>Many small knocks, thinning out: stones, embers, steps.</summary>
    private static float[] Grains(in Note n, Random noise, int perSecond, double size)
    {
        var s = new float[(int)((n.Length + 0.1) * Rate)];
        for (int k = 0; k < perSecond * n.Length; k++)
        {
            // The product of two random numbers averages a quarter, which crowds the knocks toward
            // the start; the factor 1 - part below also makes late ones weaker.
            double part = noise.NextDouble() * noise.NextDouble();
            int at = (int)(part * n.Length * Rate);
            double f = n.Pitch * (0.5 + noise.NextDouble() * 1.5), force = (0.3 + noise.NextDouble()) * (1 - part) * n.Force;
            // A grain lasts six times size, when exp(-6) is left of it, and is cut where the array
            // ends.
            for (int i = 0; i < size * 6 * Rate && at + i < s.Length; i++)
            {
                double t = i / (double)Rate;
                s[at + i] += (float)((Math.Sin(t * f * 2 * Math.PI) * 0.5 + (noise.NextDouble() - 0.5) * 0.6) * Math.Exp(-t / size) * force * 0.5);
            }
        }
        return Faded(s, 0.002, 0.03);
    }

    private static float[] Drops(in Note n, Random noise)
    {
        var s = new float[(int)((n.Length + 0.1) * Rate)];
        for (int k = 0; k < 26 * n.Length; k++)
        {
            int at = (int)(noise.NextDouble() * n.Length * Rate);
            double f = n.Pitch * (0.6 + noise.NextDouble() * 1.6), phase = 0;
            for (int i = 0; i < 0.05 * Rate && at + i < s.Length; i++)
            {
                double t = i / (double)Rate;
                // The pitch climbs by 70 percent within the 0.05 seconds of a drop. Unlike the
                // grains, drops are spread evenly over the note.
                phase += f * (1 + t * 14) / Rate;
                s[at + i] += (float)(Math.Sin(phase * 2 * Math.PI) * Math.Exp(-t * 70) * 0.3 * n.Force);
            }
        }
        return Faded(s, 0.002, 0.03);
    }

    /// <summary>
    /// Ramps both ends in a straight line, in the given array, and returns that same array. Ramps
    /// longer than the sound are cut to its length, and where they overlap both apply.
    /// </summary>
    private static float[] Faded(float[] s, double start, double end)
    {
        int a = (int)(start * Rate), b = Math.Min((int)(end * Rate), s.Length);
        for (int i = 0; i < a && i < s.Length; i++) s[i] *= i / (float)a;
        for (int i = 0; i < b; i++) s[^(i + 1)] *= i / (float)b;
        return s;
    }
}
