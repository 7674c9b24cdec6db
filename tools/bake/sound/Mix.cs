namespace Bake;

/// <summary>A stereo recording that players are mixed into. A looping one carries what rings on over its end to its start.</summary>
public sealed class Mix(double seconds, bool loops)
{
    private const int Rate = Engine.SoundFile.Rate;
    /// <summary>Every piece is brought to the same loudness, with room for its peaks.</summary>
    private const double Loudness = 0.11, Peak = 0.89;

    private readonly float[] _left = new float[(int)(seconds * Rate)], _right = new float[(int)(seconds * Rate)];

    public void Add(float[] sound, double at, float pan, float gain)
    {
        float left = gain * MathF.Cos((pan + 1) * MathF.PI / 4), right = gain * MathF.Sin((pan + 1) * MathF.PI / 4);
        int start = (int)(at * Rate);
        for (int i = 0; i < sound.Length; i++)
        {
            int k = start + i;
            if (k >= _left.Length)
            {
                if (!loops) break;
                k %= _left.Length;
            }
            _left[k] += sound[i] * left;
            _right[k] += sound[i] * right;
        }
    }

    /// <summary>A hall around the players: delays of odd lengths that feed each other.</summary>
    public void Hall(double time, float amount)
    {
        int[] lengths = [1557, 1617, 1491, 1422, 1277, 1356, 1188, 1116];
        foreach (var (channel, spread) in ((float[], int)[])[(_left, 0), (_right, 23)])
        {
            var dry = (float[])channel.Clone();
            foreach (int length in lengths)
            {
                var line = new float[(length + spread) * Rate / 44100];
                float back = MathF.Pow(0.001f, (float)(line.Length / (time * Rate))), soft = 0;
                int at = 0;
                // A loop is heard twice, so that its hall is already filled at the start.
                for (int pass = loops ? 0 : 1; pass < 2; pass++)
                    for (int i = 0; i < dry.Length; i++, at = (at + 1) % line.Length)
                    {
                        float echo = line[at];
                        soft += (echo - soft) * 0.55f;
                        line[at] = dry[i] + soft * back;
                        if (pass == 1) channel[i] += echo * amount / lengths.Length;
                    }
            }
        }
    }

    /// <summary>Even loudness, no clipping; left and right take turns.</summary>
    public float[] Master(double level = 1)
    {
        double sum = 0;
        int loud = 0;
        for (int i = 0; i < _left.Length; i++)
        {
            double v = (_left[i] * _left[i] + _right[i] * _right[i]) / 2;
            if (v < 1e-6) continue;
            sum += v;
            loud++;
        }
        float gain = (float)(Loudness * level / Math.Sqrt(sum / Math.Max(loud, 1) + 1e-12));
        var s = new float[_left.Length * 2];
        for (int i = 0; i < _left.Length; i++) (s[2 * i], s[2 * i + 1]) = (Limit(_left[i] * gain), Limit(_right[i] * gain));
        return s;
    }

    private static float Limit(float v) => (float)(Peak * Math.Tanh(v / Peak));
}
