using KX.Engine;
using Stage.Sounds;

namespace Stage.Tests.Sounds;

public class SynthesizerTests
{
    [Theory]
    [InlineData(Wave.Sine)]
    [InlineData(Wave.Triangle)]
    [InlineData(Wave.Saw)]
    [InlineData(Wave.Square)]
    public void WavesHaveThePitchAndHeightAskedFor(Wave wave)
    {
        var samples = Render(new Layer { wave = wave, pitch = 500, hold = 1, decay = 0.01f });
        Assert.Equal(0.5f, samples.Max(MathF.Abs), 0.001f);
        Assert.InRange(Crossings(samples[..Synthesizer.SampleRate]), 998, 1001);
    }

    [Fact]
    public void ASoundGlidesAndDiesAway()
    {
        var samples = Render(new Layer { pitch = 200, slide = 12, hold = 0.8f, decay = 0.2f });
        var tenth = Synthesizer.SampleRate / 10;
        Assert.InRange(Crossings(samples[..tenth]), 39, 43);
        Assert.InRange(Crossings(samples[(7 * tenth)..(8 * tenth)]), 64, 70);
        Assert.True(samples[^50..].Max(MathF.Abs) < 0.001f);
    }

    [Fact]
    public void FiltersTakeAwayWhatLiesBeyondThem()
    {
        var low = new Layer { pitch = 100, hold = 0.5f, lowpass = 700 };
        Assert.InRange(Brightness(Render(low, low with { pitch = 5000 })), 95, 180);
        var high = new Layer { pitch = 5000, hold = 0.5f, highpass = 700 };
        Assert.InRange(Brightness(Render(high, high with { pitch = 100 })), 4900, 5100);
    }

    [Fact]
    public void OurOwnSoundsAreShortSoftAndNeverShrill()
    {
        var bank = new SoundBank(ContentFolder.Of("sounds"));
        Assert.Empty(bank.Faults);
        string[] ofMusic = ["music", "instrument", "ambience"];
        var faults = from file in Directory.EnumerateFiles(ContentFolder.Of("sounds"), "*.json", SearchOption.AllDirectories)
                     where !ofMusic.Contains(new FileInfo(file).Directory!.Name)
                     let samples = Synthesizer.Render(Recipe.Read(file))
                     let loudest = samples.Max(MathF.Abs)
                     let brightness = Brightness(samples)
                     where loudest > 0.6f || brightness >= 1500
                     select $"{Path.GetFileName(file)}: {loudest:0.00}, {brightness:0} hertz";
        Assert.Empty(faults);
    }

    private static float[] Render(params Layer[] layers) => Synthesizer.Render(new Recipe { layers = layers });

    private static int Crossings(float[] samples) => samples.Zip(samples.Skip(1)).Count(pair => pair.First < 0 != pair.Second < 0);

    /// <summary>The pitch that a sine of the same steepness and loudness would have.</summary>
    private static float Brightness(float[] samples)
    {
        var steps = samples.Zip(samples.Skip(1), (a, b) => (b - a) * (b - a)).Sum();
        return MathF.Sqrt(steps / samples.Sum(value => value * value)) * Synthesizer.SampleRate / MathF.Tau;
    }
}
