using KX.Engine;
using Stage.Sounds;

namespace Stage.Tests.Sounds;

/// <summary>What players hear: the recipes and scores of the game itself.</summary>
public class OwnSoundsTests
{
    /// <summary>In LUFS: by so much the sounds of a folder may differ.</summary>
    private const float MostUneven = 6;

    /// <summary>In hertz, as a sine of the same steepness: what lies above hurts.</summary>
    private const float MostBrightness = 5500;

    /// <summary>Each by itself leaves the limiter as it was.</summary>
    private const float MostPeak = 0.89f;

    private static readonly string folder = ContentFolder.Of("sounds");

    private static readonly string[] ofMusic = ["music", "instrument", "ambience"];

    private static IEnumerable<(string folder, string name, Recipe recipe)> effects
        => from file in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
           let kind = new FileInfo(file).Directory!.Name
           where !ofMusic.Contains(kind)
           select (kind, Path.GetFileName(file), Recipe.Read(file));

    [Fact]
    public void AllCanBeMade() => Assert.Empty(new SoundBank(folder).Faults);

    [Fact]
    public void SoundsOfOneKindAreAboutEquallyLoud()
        => Assert.Empty(from effect in effects
                        where effect.folder is not ("building" or "creature" or "march") // many small ones, and signals above them
                        group effect.recipe.loudness by effect.folder into kind
                        where kind.Max() - kind.Min() > MostUneven
                        select $"{kind.Key}: {kind.Min()} to {kind.Max()}");

    [Fact]
    public void NoneIsCutOffOrShrill()
    {
        var faults = from effect in effects
                     let samples = Synthesizer.Render(effect.recipe)
                     let peak = samples.Max(MathF.Abs) * Mixer.Gain * Sound.UsualEffectsVolume
                     let brightness = Brightness(samples)
                     where peak > MostPeak || brightness > MostBrightness
                     select $"{effect.folder}/{effect.name}: {peak:0.00}, {brightness:0} hertz";
        Assert.True(!faults.Any(), string.Join("\n", faults));
    }

    /// <summary>Fanfares are short. All else is heard for as long as a battle lasts.</summary>
    [Fact]
    public void NoPieceReturnsToItsBeginningWithinTwoMinutes()
        => Assert.All(Scores(), score => Assert.True(score.piece.seconds is < 10 or > 120, $"{score.name}: {score.piece.seconds} s"));

    /// <summary>A melody has a line for each bar of its sections.</summary>
    [Fact]
    public void MelodiesBeginEachBarWithANoteOfItsChord()
        => Assert.Empty(from score in Scores()
                        from section in score.piece.chords
                        let chords = section.Value.Split(' ')
                        from part in score.piece.parts
                        where part.notes.Length == chords.Length && part.every == 1 && part.sound != "instrument/drum"
                            && (part.sections == "" || part.sections.Split(' ').Contains(section.Key))
                        from bar in part.notes.Zip(chords)
                        where bar.First[0] != '.' && !IsIn(bar.First[0], bar.Second)
                        select $"{score.name}: {bar.First} over {bar.Second} in {section.Key}");

    /// <summary>On white keys the notes of a chord are every other one from its root on.</summary>
    private static bool IsIn(char key, string chord) => ("CDEFGAB".IndexOf(key) - "CDEFGAB".IndexOf(chord[0]) + 7) % 7 is 0 or 2 or 4;

    private static IEnumerable<(string name, Score piece)> Scores()
        => Directory.EnumerateFiles(Path.Combine(folder, "music")).Select(file => (Path.GetFileName(file), Score.Read(file)));

    private static float Brightness(float[] samples)
    {
        var steps = samples.Zip(samples.Skip(1), (a, b) => (b - a) * (b - a)).Sum();
        return MathF.Sqrt(steps / samples.Sum(value => value * value)) * Synthesizer.SampleRate / MathF.Tau;
    }
}
