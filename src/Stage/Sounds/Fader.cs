namespace Stage.Sounds;

/// <summary>A volume that changes gradually, because a jump would click.</summary>
internal struct Fader(float height)
{
    public float height { get; private set; } = height;

    /// <param name="block">The samples mixed in this step. Their number determines how much time passes.</param>
    /// <param name="seconds">Seconds from silence to full volume.</param>
    public void Go(float to, float seconds, ReadOnlySpan<float> block)
    {
        var step = block.Length / 2f / Synthesizer.SampleRate / seconds;
        height += Math.Clamp(to - height, -step, step);
    }
}
