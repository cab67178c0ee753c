namespace Stage.Sounds;

/// <summary>
/// Measures perceived loudness in LUFS: decibels relative to full scale, with low frequencies weighted less and high ones more. A sound with 10 LUFS
/// more seems twice as loud.
/// </summary>
public sealed class LoudnessMeter
{
    public const float Silence = -70;

    private const int Slice = Synthesizer.SampleRate / 10 * 2; // a tenth of a second, stereo

    /// <summary>Slices per moment, the period over which the ear averages loudness.</summary>
    private const int Moment = 4;

    private readonly Filter[] headFilters = [CreateHead(), CreateHead()], highpassFilters = [CreateDepth(), CreateDepth()];
    private readonly List<double> slices = [];
    private double power;
    private int count;

    /// <summary>The loudness of each period of 0.4 seconds. They overlap: a new one starts every tenth of a second.</summary>
    public IEnumerable<float> moments
    {
        get
        {
            for (var i = 0; i < slices.Count; i++)
            {
                var first = int.Max(0, i - Moment + 1);
                yield return ToLoudness(slices.Skip(first).Take(i - first + 1).Sum() / Moment);
            }
        }
    }

    /// <summary>The loudness of the loudest moment.</summary>
    public float loudest => moments.DefaultIfEmpty(Silence).Max();

    /// <summary>The average loudness without pauses and parts that are much quieter than the rest.</summary>
    public float average
    {
        get
        {
            var heard = Average(Silence);
            return heard <= Silence ? heard : Average(heard - 10);
        }
    }

    /// <param name="samples">Interleaved stereo samples.</param>
    public void Add(ReadOnlySpan<float> samples)
    {
        for (var i = 0; i < samples.Length; i++)
        {
            var value = highpassFilters[i % 2].Next(headFilters[i % 2].Next(samples[i]));
            power += value * value;
            if (++count < Slice) continue;
            slices.Add(power / (Slice / 2));
            (power, count) = (0, 0);
        }
    }

    /// <summary>Measures the loudest moment of a mono sound played on both sides.</summary>
    internal static float MeasureLoudest(float[] samples)
    {
        var meter = new LoudnessMeter();
        foreach (var sample in samples) meter.Add([sample, sample]);
        meter.Add(new float[Slice]);
        return meter.loudest;
    }

    private float Average(float least)
    {
        var heard = moments.Where(moment => moment > least).Select(moment => Math.Pow(10, moment / 10)).ToArray();
        return heard.Length == 0 ? Silence : (float)(10 * Math.Log10(heard.Average()));
    }

    private static float ToLoudness(double power) => MathF.Max(Silence, (float)(10 * Math.Log10(power + 1e-12) - 0.69));

    // The weighting filters of ITU-R BS.1770, for 48000 samples per second.
    private static Filter CreateHead() => new(1.5351249f, -2.6916962f, 1.1983928f, -1.6906593f, 0.7324808f);

    private static Filter CreateDepth() => new(1, -2, 1, -1.9900475f, 0.9900722f);
}
