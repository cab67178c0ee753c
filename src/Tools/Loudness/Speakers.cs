using Stage.Sounds;

namespace Tools.Loudness;

/// <summary>What the player listens with. Small ones, as in phones and many laptops, swallow what is low.</summary>
internal sealed class Speakers(bool areSmall)
{
    /// <summary>In hertz.</summary>
    private const float LowestOfSmall = 220;

    /// <summary>Two for each side, one after the other: little is left an octave below.</summary>
    private readonly Filter[] filters = [.. Enumerable.Range(0, 4).Select(_ => Filter.Highpass(LowestOfSmall))];

    /// <param name="heard">Values for the left and the right in turn.</param>
    public void Pass(Span<float> heard)
    {
        if (!areSmall) return;
        for (var i = 0; i < heard.Length; i++) heard[i] = filters[i % 2].Next(filters[i % 2 + 2].Next(heard[i]));
    }
}
