namespace Stage.Sounds;

/// <summary>A sound being played. A speed above 1 raises its pitch.</summary>
internal sealed class PlayingSound(RenderedSound sound, float speed, float volume, float side, bool hurries = false)
{
    /// <summary>Seconds to fade when a voice pauses, resumes or ends, since a sudden change would click.</summary>
    private const float ShortestFading = 0.01f;

    private float left = volume * MathF.Min(1, 1 - side);
    private float right = volume * MathF.Min(1, 1 + side);
    private readonly float[] samples = sound.ChooseTake(hurries);
    private double place;

    /// <summary>Samples until the sound begins.</summary>
    private int delay;
    private float height = 1;
    private float step = 1 / (ShortestFading * Synthesizer.SampleRate);

    public RenderedSound sound { get; } = sound;

    /// <summary>How loud the sound is at its loudest moment, in LUFS.</summary>
    public float loudness { get; } = sound.recipe.loudness + 20 * MathF.Log10(volume);

    public bool isWaiting => delay > 0;

    /// <summary>For how many seconds the sound has been played, without pauses.</summary>
    public double time => place / speed / Synthesizer.SampleRate;

    /// <summary>Whether the sound is paused.</summary>
    public bool isPaused { get; set; }

    /// <summary>Whether the sound is fading out for good.</summary>
    public bool isEnding { get; private set; }

    public bool isHeard => !isPaused && !isEnding && !isWaiting;

    /// <summary>Delays the start of the sound and lowers its volume.</summary>
    public void Wait(float seconds, float height)
    {
        delay = (int)(seconds * Synthesizer.SampleRate);
        left *= height;
        right *= height;
    }

    /// <param name="fading">Seconds to fade out.</param>
    public void End(float fading = ShortestFading) => (isEnding, step) = (true, 1 / (fading * Synthesizer.SampleRate));

    /// <summary>Mixes the next samples into an interleaved stereo buffer. Returns false when the sound has ended.</summary>
    public bool AddTo(Span<float> output, float volume)
    {
        if (isWaiting)
        {
            if (!isPaused) delay -= output.Length / 2;
            return !isEnding;
        }
        var change = isHeard ? step : -step;
        for (var at = 0; at < output.Length; at += 2)
        {
            if (height < 1 || change < 0) height = Math.Clamp(height + change, 0, 1);
            if (height == 0) return !isEnding;
            var i = (int)place;
            if (i >= samples.Length - 1) return false;
            var value = float.Lerp(samples[i], samples[i + 1], (float)(place - i)) * height * volume;
            output[at] += value * left;
            output[at + 1] += value * right;
            place += speed;
        }
        return true;
    }
}
