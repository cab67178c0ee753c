namespace Stage.Sounds;

/// <summary>
/// Lowers the music a little while sound effects are loud and for a few seconds afterwards, so that it doesn't change with each blow.
/// </summary>
internal sealed class Ducking
{
    /// <summary>Seconds over which loudness is averaged, as in human hearing.</summary>
    private const float Moment = 0.4f;

    /// <summary>The RMS value from which effects count as loud.</summary>
    private const float Loud = 0.039f;

    /// <summary>Seconds without loud effects until the music comes back.</summary>
    private const float Rest = 3;

    private Fader height = new(1);
    private float power;
    private float untilReturn;

    /// <summary>Whether the music is lowered.</summary>
    public bool isDucking => untilReturn > 0;

    /// <returns>The factor for the music's volume.</returns>
    public float GetMusicVolume(ReadOnlySpan<float> effects)
    {
        var seconds = effects.Length / 2f / Synthesizer.SampleRate;
        var sum = 0f;
        foreach (var value in effects) sum += value * value;
        power = float.Lerp(power, sum / effects.Length, seconds / Moment);
        untilReturn = power > Loud * Loud ? Rest : untilReturn - seconds;
        height.Go(isDucking ? 0.7f : 1, isDucking ? 0.4f : 4, effects);
        return height.height;
    }
}
