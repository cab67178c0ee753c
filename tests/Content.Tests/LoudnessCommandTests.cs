using KX.Content;
using KX.Engine;
using Stage.Sounds;
using Tools.Loudness;

namespace Content.Tests;

public class LoudnessCommandTests
{
    /// <summary>How many decibels a sound may lose on small speakers. What loses more tells the player nothing there.</summary>
    private const float MostLost = 8;

    private static readonly string[] ofMusic = ["music", "instrument", "ambience"];

    [Theory]
    [InlineData("music/defeat", true)]
    [InlineData("music/meadow", false)]
    public void FanfaresAreMeasuredAsLoudAsEffects(string piece, bool isFanfare)
    {
        var played = new List<SoundId>();
        Sound.Played += (sound, _) => played.Add(sound);
        Sound.music = default;

        LoudnessCommand.Play(piece);

        Assert.Equal(isFanfare, played.Contains(piece));
        Assert.Equal(!isFanfare, Sound.music == piece);
    }

    [Fact]
    public void SmallSpeakersCarryAllEffects()
        => Assert.Empty(from file in Directory.EnumerateFiles(ContentFolder.Of("sounds"), "*.json", SearchOption.AllDirectories)
                        where !ofMusic.Contains(new FileInfo(file).Directory!.Name)
                        let samples = Synthesizer.Render(Recipe.Read(file))
                        let lost = Measure(samples, areSmall: false) - Measure(samples, areSmall: true)
                        where lost > MostLost
                        select $"{file} loses {lost:0.0} decibels");

    private static float Measure(float[] samples, bool areSmall)
    {
        float[] heard = [.. samples.SelectMany(value => new[] { value, value }), .. new float[Synthesizer.SampleRate]];
        new Speakers(areSmall).Pass(heard);
        var meter = new LoudnessMeter();
        meter.Add(heard);
        return meter.loudest;
    }
}
