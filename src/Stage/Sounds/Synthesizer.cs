namespace Stage.Sounds;

/// <summary>Makes samples from recipes. The same recipe always gives the same samples.</summary>
public static class Synthesizer
{
    public const int SampleRate = 48000;

    public static float[] Render(Recipe recipe)
    {
        var length = recipe.notes.Max(note => note.at) + recipe.layers.Max(layer => layer.at + layer.length);
        var samples = new float[(int)(length * SampleRate) + 1];
        foreach (var note in recipe.notes)
            foreach (var layer in recipe.layers) Add(samples, layer, note);
        Scale(samples, recipe.volume);
        return samples;
    }

    private static void Add(float[] samples, Layer layer, Note note)
    {
        var noise = new Random(1);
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
            var value = layer.wave == Wave.Noise ? noise.NextSingle() * 2 - 1 : Shape(layer.wave, (float)(phase % 1));
            value = lowpass?.Next(value) ?? value;
            value = highpass?.Next(value) ?? value;
            samples[start + i] += value * Envelope(layer, (float)i / SampleRate) * layer.volume * note.volume;
        }
    }

    private static double Ratio(double semitones) => Math.Pow(2, semitones / 12);

    /// <summary>The wave at a moment of its turn, from 0 to 1. All begin at 0, so that nothing clicks.</summary>
    private static float Shape(Wave wave, float turn) => wave switch
    {
        Wave.Triangle => 1 - 4 * MathF.Abs((turn + 0.25f) % 1 - 0.5f),
        Wave.Saw => (turn * 2 + 1) % 2 - 1,
        Wave.Square => turn < 0.5f ? 1 : -1,
        _ => MathF.Sin(turn * MathF.Tau),
    };

    /// <summary>Dies away as struck wood and metal do: fast at first, then ever slower, to nothing.</summary>
    private static float Envelope(Layer layer, float time)
    {
        if (time < layer.attack) return time / layer.attack;
        var dying = (time - layer.attack - layer.hold) / layer.decay;
        return dying <= 0 ? 1 : MathF.Exp(-5 * dying) * (1 - dying);
    }

    private static void Scale(float[] samples, float volume)
    {
        var peak = samples.Max(MathF.Abs);
        if (!float.IsFinite(peak) || peak == 0) throw new InvalidDataException("The recipe gives no sound");
        for (var i = 0; i < samples.Length; i++) samples[i] *= volume / peak;
    }
}
