namespace Stage.Sounds;

/// <summary>The music is always there, but steps back a little while much else is heard: for a whole fight, not for each of its blows.</summary>
internal sealed class Courtesy
{
    /// <summary>Seconds of sound that ears hear as one moment.</summary>
    private const float Moment = 0.4f;

    /// <summary>The root of the effects' mean square in a moment from which on they are loud.</summary>
    private const float Loud = 0.039f;

    /// <summary>Seconds that have to be quiet before the music comes back.</summary>
    private const float Rest = 3;

    private Fader height = new(1);
    private float power;
    private float untilReturn;

    /// <summary>Whether the music is further back than usual, or about to be.</summary>
    public bool isBehind => untilReturn > 0;

    /// <returns>How much of the music is left.</returns>
    public float MakeWayFor(ReadOnlySpan<float> effects)
    {
        var seconds = effects.Length / 2f / Synthesizer.SampleRate;
        var sum = 0f;
        foreach (var value in effects) sum += value * value;
        power = float.Lerp(power, sum / effects.Length, seconds / Moment);
        untilReturn = power > Loud * Loud ? Rest : untilReturn - seconds;
        height.Go(isBehind ? 0.7f : 1, isBehind ? 0.4f : 4, effects);
        return height.height;
    }
}
