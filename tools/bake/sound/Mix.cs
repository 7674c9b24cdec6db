namespace Bake;

/// <summary>A stereo recording that players are mixed into. A looping one carries what rings on over its end to its start.</summary>
public sealed class Mix(double seconds, bool loops)
{
    private const int Rate = Engine.SoundFile.Rate;
    /// <summary>Nothing gets louder than the first; what would, is let at most so far over it.</summary>
    private const float Peak = 0.89f, MostOver = 2.5f;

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
                    for (int i = 0; i < dry.Length; i++)
                    {
                        float echo = line[at];
                        soft += (echo - soft) * 0.55f;
                        line[at] = dry[i] + soft * back;
                        if (pass == 1) channel[i] += echo * amount / lengths.Length;
                        if (++at == line.Length) at = 0;
                    }
            }
        }
    }

    /// <summary>What still rings at the end dies away over these seconds.</summary>
    public void FadeOut(double time)
    {
        int length = (int)(time * Rate), start = _left.Length - length;
        for (int i = 0; i < length; i++)
        {
            float rest = 1 - (i + 1f) / length;
            _left[start + i] *= rest;
            _right[start + i] *= rest;
        }
    }

    /// <summary>Brought to a loudness, without clipping; left and right take turns.</summary>
    public float[] Master(double loudness)
    {
        var (left, right) = (_left, _right);
        // Limiting takes some loudness, which the next round gives back; short knocks stay softer than they would have to be crushed for.
        float gain = 1, most = MostOver * Peak / Math.Max(1e-6f, Loudest());
        for (int round = 0; round < 4; round++)
        {
            gain = Math.Min(most, gain * (float)Math.Sqrt(loudness / (Loudness.Of(left, right) + 1e-12)));
            (left, right) = (Limited(_left, gain), Limited(_right, gain));
        }
        var s = new float[_left.Length * 2];
        for (int i = 0; i < _left.Length; i++) (s[2 * i], s[2 * i + 1]) = (left[i], right[i]);
        return s;
    }

    private float Loudest()
    {
        float most = 0;
        foreach (var channel in (float[][])[_left, _right])
            foreach (float v in channel) most = Math.Max(most, MathF.Abs(v));
        return most;
    }

    private static float[] Limited(float[] channel, float gain) => Array.ConvertAll(channel, v => Peak * MathF.Tanh(v * gain / Peak));
}
