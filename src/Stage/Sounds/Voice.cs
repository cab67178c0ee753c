namespace Stage.Sounds;

/// <summary>A sound while it is heard. A speed above 1 makes it higher.</summary>
internal sealed class Voice(SoundBank.Sample sound, float speed)
{
    private const float EndingStep = 1f / (Synthesizer.SampleRate / 100); // silent after a hundredth of a second, without a click

    private double place;
    private float height = 1;

    public SoundBank.Sample sound { get; } = sound;

    public bool isEnding { get; private set; }

    /// <summary>In samples.</summary>
    public double played => place;

    public void End() => isEnding = true;

    /// <summary>Adds what comes next to the buffer. Answers no when nothing is left.</summary>
    public bool AddTo(Span<float> output, float volume)
    {
        var samples = sound.samples;
        foreach (ref var value in output)
        {
            if (isEnding && (height -= EndingStep) <= 0) return false;
            if (place >= samples.Length - 1)
            {
                if (!sound.recipe.music) return false;
                place -= samples.Length - 1;
            }
            var i = (int)place;
            value += float.Lerp(samples[i], samples[i + 1], (float)(place - i)) * height * volume;
            place += speed;
        }
        return true;
    }
}
