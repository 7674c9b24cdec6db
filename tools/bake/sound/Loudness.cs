namespace Bake;

/// <summary>How loud ears find a recording: low tones count less, high ones more, and only its loudest passages tell.</summary>
internal static class Loudness
{
    private const int Rate = Engine.SoundFile.Rate, Passage = Rate * 2 / 5, Step = Rate / 10;
    /// <summary>Passages with less than half the energy of the loudest one do not count.</summary>
    private const double Counted = 0.5;

    /// <summary>Mean energy of both channels together; four times as much is twice the amplitude.</summary>
    public static double Of(float[] left, float[] right)
    {
        var energy = new double[left.Length];
        foreach (var channel in (float[][])[left, right]) AddEnergy(channel, energy);
        var passages = new List<double>();
        // What is shorter than a passage is heard as one with silence behind it.
        for (int start = 0; start == 0 || start + Passage <= energy.Length; start += Step)
            passages.Add(energy.AsSpan(start, Math.Min(Passage, energy.Length - start)).ToArray().Sum() / Passage);
        double loudest = passages.Max();
        return passages.Where(p => p >= loudest * Counted).Average();
    }

    /// <summary>Two filters in a row: the head lifts what lies above 2 kHz, and ears lose what lies below 100 Hz.</summary>
    private static void AddEnergy(float[] channel, double[] energy)
    {
        double x1 = 0, x2 = 0, lifted1 = 0, lifted2 = 0, heard1 = 0, heard2 = 0;
        for (int i = 0; i < channel.Length; i++)
        {
            double x = channel[i];
            double lifted = 1.53512485958697 * x - 2.69169618940638 * x1 + 1.19839281085285 * x2 + 1.69065929318241 * lifted1 - 0.73248077421585 * lifted2;
            double heard = lifted - 2 * lifted1 + lifted2 + 1.99004745483398 * heard1 - 0.99007225036621 * heard2;
            (x2, x1, lifted2, lifted1, heard2, heard1) = (x1, x, lifted1, lifted, heard1, heard);
            energy[i] += heard * heard;
        }
    }
}
