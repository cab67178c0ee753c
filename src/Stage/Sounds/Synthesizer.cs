namespace Stage.Sounds;

/// <summary>Makes samples from recipes. The same recipe always gives the same samples.</summary>
public static class Synthesizer
{
    public const int SampleRate = 48000;

    /// <summary>Samples between updates of a filter whose cutoff changes.</summary>
    private const int GlideStep = 32;

    /// <summary>
    /// The largest difference in pitch between a version of a sound and its recipe, in semitones. The versions sound like larger and smaller objects.
    /// </summary>
    private const float Difference = 2.4f;

    /// <summary>Renders the first version of a sound.</summary>
    public static float[] Render(SoundRecipe recipe) => Render(recipe, 0, pace: 1);

    /// <param name="variant">The index of the version or tune.</param>
    /// <param name="pace">The speed. At 2 the sound lasts half as long.</param>
    /// <param name="isPure">Whether peaks stay uncompressed, as for instruments.</param>
    internal static float[] Render(SoundRecipe recipe, int variant, float pace, bool isPure = false)
    {
        var notes = recipe.variants[variant];
        var detune = recipe.takes < 2 ? 0 : Difference * (2f * variant / (recipe.takes - 1) - 1);
        var length = (notes.Max(note => note.at) + recipe.layers.Max(layer => layer.at + layer.length)) / pace;
        var samples = new float[(int)(length * SampleRate) + 1];
        foreach (var note in notes)
            foreach (var layer in recipe.layers)
                Add(samples, layer.SpeedUp(pace), note with { at = note.at / pace, pitch = note.pitch + detune }, new Random(variant + 1));
        if (!isPure) BendPeaks(samples);
        Scale(samples, recipe.loudness);
        return samples;
    }

    private static void Add(float[] samples, Layer layer, Note note, Random noise)
    {
        var lowpass = layer.lowpass is { } above ? Filter.Lowpass(above) : null;
        var highpass = layer.highpass is { } below ? Filter.Highpass(below) : null;
        var start = (int)((layer.at + note.at) * SampleRate);
        var count = Math.Min((int)(layer.length * SampleRate), samples.Length - start);
        var step = layer.pitch * Ratio(note.pitch) / SampleRate;
        var glide = Ratio(layer.slide / count);
        var phase = 0.0;
        for (var i = 0; i < count; i++)
        {
            phase += step *= glide;
            var height = Envelope(layer, (float)i / SampleRate);
            if (lowpass != null && layer.lowpassTo is { } end && i % GlideStep == 0)
                lowpass.Tune(Glide(layer.lowpass!.Value, end, 3f * i / count), true);
            var value = layer.wave == Wave.Noise ? noise.NextSingle() * 2 - 1 : Shape(layer.wave, Bend(layer, phase, height));
            value = lowpass?.Next(value) ?? value;
            value = highpass?.Next(value) ?? value;
            samples[start + i] += value * height * layer.volume * note.volume;
        }
    }

    private static float Glide(float from, float to, float passed) => from * MathF.Pow(to / from, MathF.Min(passed, 1));

    /// <summary>The phase of the wave after modulation, from 0 to 1.</summary>
    private static float Bend(Layer layer, double phase, float height)
    {
        if (layer.bend > 0) phase += layer.bend * height * Math.Sin(phase * layer.ratio % 1 * Math.Tau) / Math.Tau;
        return (float)(phase - Math.Floor(phase));
    }

    private static double Ratio(double semitones) => Math.Pow(2, semitones / 12);

    /// <summary>The value of the wave at a phase from 0 to 1. All waves except the square start at 0, so that they don't click.</summary>
    private static float Shape(Wave wave, float turn) => wave switch
    {
        Wave.Triangle => 1 - 4 * MathF.Abs((turn + 0.25f) % 1 - 0.5f),
        Wave.Saw => (turn * 2 + 1) % 2 - 1,
        Wave.Square => turn < 0.5f ? 1 : -1,
        _ => MathF.Sin(turn * MathF.Tau),
    };

    /// <summary>The volume, from 0 to 1, at a time in seconds. It fades out like struck wood or metal: fast at first, then ever slower.</summary>
    private static float Envelope(Layer layer, float time)
    {
        if (time < layer.attack) return time / layer.attack;
        var dying = (time - layer.attack - layer.hold) / layer.decay;
        return dying <= 0 ? 1 : MathF.Exp(-5 * dying) * (1 - dying);
    }

    /// <summary>Compresses peaks that are hardly heard, but would make the limiter lower the whole mix.</summary>
    private static void BendPeaks(float[] samples)
    {
        var peak = samples.Max(MathF.Abs);
        for (var i = 0; i < samples.Length; i++) samples[i] = MathF.Tanh(2 * samples[i] / peak);
    }

    /// <summary>Scales the samples to the wanted perceived loudness, which can't be derived from their peaks.</summary>
    private static void Scale(float[] samples, float loudness)
    {
        var heard = LoudnessMeter.MeasureLoudest(samples);
        if (!float.IsFinite(heard) || heard <= LoudnessMeter.Silence) throw new InvalidDataException("The recipe gives no sound");
        var factor = MathF.Pow(10, (loudness - heard) / 20) / Mixer.Gain / Sound.DefaultEffectsVolume;
        for (var i = 0; i < samples.Length; i++) samples[i] *= factor;
    }
}
