namespace Stage.Sounds;

/// <summary>A volume that goes to its new height instead of leaping there, which would click.</summary>
internal struct Fader(float height)
{
    public float height { get; private set; } = height;

    /// <param name="block">The values that are mixed meanwhile.</param>
    /// <param name="seconds">Seconds from silence to the full height.</param>
    public void Go(float to, float seconds, ReadOnlySpan<float> block)
    {
        var step = block.Length / 2f / Synthesizer.SampleRate / seconds;
        height += Math.Clamp(to - height, -step, step);
    }
}
