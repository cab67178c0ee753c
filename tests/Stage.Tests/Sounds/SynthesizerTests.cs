/*
 * Renders recipes of one or two layers and checks the samples by measurement instead of comparing
 * them with stored sounds. Crossings gives the pitch, Brightness shows which frequencies are left,
 * and a LoudnessMeter gives the loudness. Render builds the recipes for all the tests, with a
 * loudness of -20.
 */
using Stage.Sounds;

namespace Stage.Tests.Sounds;

public class SynthesizerTests
{
    [Theory]
    [InlineData(Wave.Sine)]
    [InlineData(Wave.Triangle)]
    [InlineData(Wave.Saw)]
    [InlineData(Wave.Square)]
    public void WavesHaveThePitchAskedFor(Wave wave)
    {
        var samples = Render(new Layer { wave = wave, pitch = 500, hold = 1, decay = 0.01f });
        // In one second, 500 cycles cross zero twice each, which makes about 1000 crossings.
        Assert.InRange(Crossings(samples[..Synthesizer.SampleRate]), 998, 1001);
    }

    [Fact]
    public void SlideRaisesPitchAndDecayEndsSound()
    {
        var samples = Render(new Layer { pitch = 200, slide = 12, hold = 0.8f, decay = 0.2f });
        var tenth = Synthesizer.SampleRate / 10;
        Assert.InRange(Crossings(samples[..tenth]), 39, 43);
        // An octave spread over the whole second reaches 200 * 2^0.75, about 336 hertz, after 0.75
        // s. That is 67 crossings in a tenth of a second.
        Assert.InRange(Crossings(samples[(7 * tenth)..(8 * tenth)]), 64, 70);
        Assert.True(samples[^50..].Max(MathF.Abs) < 0.001f);
    }

    [Fact]
    public void LowpassAndHighpassRemoveFrequencies()
    {
        var low = new Layer { pitch = 100, hold = 0.5f, lowpass = 700 };
        // Unfiltered, two equally strong waves of 100 and 5000 hertz would measure about 3500. The
        // limit of 180 leaves room for only some 3% of the high wave's amplitude.
        Assert.InRange(Brightness(Render(low, low with { pitch = 5000 })), 95, 180);
        var high = new Layer { pitch = 5000, hold = 0.5f, highpass = 700 };
        Assert.InRange(Brightness(Render(high, high with { pitch = 100 })), 4900, 5400);
    }

    [Fact]
    public void SoundsAreAsLoudAsTheirRecipesSayWhateverTheyAreMadeOf()
    {
        Assert.Equal(-20, Measure(new Layer { pitch = 60, hold = 1 }), 0.5f);
        Assert.Equal(-20, Measure(new Layer { wave = Wave.Noise, hold = 0.6f, highpass = 3000 }), 0.5f);
        Assert.Equal(-20, Measure(new Layer { pitch = 900, decay = 0.05f }), 0.5f);

        static float Measure(Layer layer)
        {
            var meter = new LoudnessMeter();
            var heard = Render(layer).Select(value => value * Mixer.Gain * Sound.DefaultEffectsVolume);
            // The meter gets each sample twice, as a left and a right one, and then silence after
            // the sound.
            meter.Add([.. heard.SelectMany(value => new[] { value, value }), .. new float[Synthesizer.SampleRate]]);
            return meter.loudest;
        }
    }

    [Fact]
    public void FilterSweepAndSecondWaveChangeBrightness()
    {
        var plucked = Render(new Layer { wave = Wave.Saw, pitch = 200, hold = 0.9f, lowpass = 8000, lowpassTo = 300 });
        Assert.True(Brightness(plucked[..4800]) > 3 * Brightness(plucked[^14400..]));
        var plain = new Layer { pitch = 500, hold = 0.5f };
        Assert.True(Brightness(Render(plain with { ratio = 1.41f, bend = 3 })) > 1.8f * Brightness(Render(plain)));
    }

    private static float[] Render(params Layer[] layers) => Synthesizer.Render(new SoundRecipe { loudness = -20, layers = layers });

    /// <summary>
    /// Zero counts as positive, so a wave that passes exactly through zero is still counted once.
    /// </summary>
    private static int Crossings(float[] samples) => samples.Zip(samples.Skip(1)).Count(pair => pair.First < 0 != pair.Second < 0);

    /// <summary>The frequency that an equally steep and loud sine wave would have.</summary>
    private static float Brightness(float[] samples)
    {
        // For a sine wave, the ratio of step to value is about 2π * pitch / sample rate, so the
        // last factor turns it back into hertz. Volume cancels out, but silence would give NaN.
        var steps = samples.Zip(samples.Skip(1), (a, b) => (b - a) * (b - a)).Sum();
        return MathF.Sqrt(steps / samples.Sum(value => value * value)) * Synthesizer.SampleRate / MathF.Tau;
    }
}
