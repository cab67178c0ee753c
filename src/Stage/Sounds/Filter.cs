namespace Stage.Sounds;

/// <summary>Takes away high or low parts of a sound, by 12 decibels for each octave beyond its limit.</summary>
internal sealed class Filter
{
    private readonly float b0, b1, b2, a1, a2;
    private float x1, x2, y1, y2;

    private Filter(float frequency, bool isLowpass)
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

    public static Filter Lowpass(float frequency) => new(frequency, true);

    public static Filter Highpass(float frequency) => new(frequency, false);

    public float Next(float x)
    {
        var y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        (x2, x1, y2, y1) = (x1, x, y1, y);
        return y;
    }
}
