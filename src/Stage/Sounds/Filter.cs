namespace Stage.Sounds;

/// <summary>A second-order filter (biquad), such as a low-pass or high-pass filter with 12 dB per octave.</summary>
public sealed class Filter(float b0, float b1, float b2, float a1, float a2)
{
    private float x1, x2, y1, y2;

    private Filter() : this(1, 0, 0, 0, 0) { }

    public static Filter Lowpass(float frequency)
    {
        var filter = new Filter();
        filter.Tune(frequency, isLowpass: true);
        return filter;
    }

    public static Filter Highpass(float frequency)
    {
        var filter = new Filter();
        filter.Tune(frequency, isLowpass: false);
        return filter;
    }

    /// <summary>Changes the cutoff frequency, even while a sound plays.</summary>
    public void Tune(float frequency, bool isLowpass)
    {
        var turn = MathF.Tau * Math.Clamp(frequency, 10, Synthesizer.SampleRate * 0.45f) / Synthesizer.SampleRate;
        var (sin, cos) = MathF.SinCos(turn);
        var width = sin / MathF.Sqrt(2);
        var scale = 1 / (1 + width);
        var edge = isLowpass ? 1 - cos : 1 + cos;
        b0 = b2 = edge / 2 * scale;
        b1 = (isLowpass ? edge : -edge) * scale;
        a1 = -2 * cos * scale;
        a2 = (1 - width) * scale;
    }

    public float Next(float x)
    {
        var y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        (x2, x1, y2, y1) = (x1, x, y1, y);
        return y;
    }
}
