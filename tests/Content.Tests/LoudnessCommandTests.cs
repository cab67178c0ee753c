using KX.Content;
using KX.Engine;
using Stage.Sounds;
using Tools.Loudness;

namespace Content.Tests;

public class LoudnessCommandTests
{
    /// <summary>The maximum number of decibels that a sound may lose on small speakers. A sound that loses more can't be noticed there.</summary>
    private const float MostLost = 8;

    /// <summary>
    /// By how many decibels danger must at least make a battle's music louder on small speakers, where its drums and bass can't be heard.
    /// </summary>
    private const float MinDanger = 1.1f;

    private static readonly string[] ofMusic = ["music", "instrument", "ambience"];

    [Theory]
    [InlineData("music/defeat", true)]
    [InlineData("music/meadow", false)]
    public void OnlyFanfaresArePlayedAsSoundEffects(string piece, bool isFanfare)
    {
        var played = new List<SoundId>();
        Sound.Played += (sound, _) => played.Add(sound);
        Sound.music = default;

        LoudnessCommand.Play(piece);

        Assert.Equal(isFanfare, played.Contains(piece));
        Assert.Equal(!isFanfare, Sound.music == piece);
    }

    [Fact]
    public void SoundEffectsStayAudibleOnSmallSpeakers()
        => Assert.Empty(from file in Directory.EnumerateFiles(ContentFolder.Of("sounds"), "*.json", SearchOption.AllDirectories)
                        where !ofMusic.Contains(new FileInfo(file).Directory!.Name)
                        let samples = Synthesizer.Render(SoundRecipe.Read(file))
                        let lost = Measure(samples, areSmall: false) - Measure(samples, areSmall: true)
                        where lost > MostLost
                        select $"{file} loses {lost:0.0} decibels");

    [Fact]
    public void TensionMakesBattleMusicLouderOnSmallSpeakers()
    {
        var bank = new SoundBank(ContentFolder.Of("sounds"));
        Assert.Empty(from file in Directory.EnumerateFiles(ContentFolder.Of("sounds/music"))
                     where MusicScore.Read(file).isOfBattle
                     let piece = $"music/{Path.GetFileNameWithoutExtension(file)}"
                     let gain = Measure(piece, tension: 2) - Measure(piece, tension: 1)
                     where gain < MinDanger
                     select $"{piece} grows louder by {gain:0.0} decibels");

        float Measure(string piece, int tension)
        {
            GlobalRandom.Seed(1); // so that the piece begins with the same section
            (Sound.music, Sound.tension) = (piece, tension);
            var samples = new float[30 * 2 * Synthesizer.SampleRate];
            new Mixer(bank).Mix(samples);
            new SpeakerSimulation(areSmall: true).Pass(samples);
            var meter = new LoudnessMeter();
            meter.Add(samples);
            return meter.average;
        }
    }

    private static float Measure(float[] samples, bool areSmall)
    {
        float[] output = [.. samples.SelectMany(value => new[] { value, value }), .. new float[Synthesizer.SampleRate]];
        new SpeakerSimulation(areSmall).Pass(output);
        var meter = new LoudnessMeter();
        meter.Add(output);
        return meter.loudest;
    }
}
