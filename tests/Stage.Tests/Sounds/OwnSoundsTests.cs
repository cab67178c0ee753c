using KX.Engine;
using Stage.Sounds;

namespace Stage.Tests.Sounds;

/// <summary>Tests for the game's own sounds and music.</summary>
public class OwnSoundsTests
{
    /// <summary>The maximum difference in loudness between the sounds of a folder, in LUFS.</summary>
    private const float MostUneven = 6;

    /// <summary>The maximum brightness of a sound, given as the frequency in hertz of an equally steep sine wave. Brighter sounds hurt.</summary>
    private const float MaxBrightness = 5500;

    /// <summary>The maximum peak of a sound, so that a single one doesn't make the limiter act.</summary>
    private const float MaxPeak = 0.89f;

    private const string Keys = "CDEFGAB";

    private static readonly string folder = ContentFolder.Of("sounds");

    /// <summary>
    /// Sounds that are played by the dozen, or for as long as grass burns. Each of them is therefore quieter than the others in its folder.
    /// </summary>
    private static readonly string[] neverAlone = ["frozen.json", "hail-hit.json", "hop.json", "mine.json", "grass-fire.json"];

    private static readonly string[] ofMusic = ["music", "instrument", "ambience"];

    private static IEnumerable<(string folder, string name, SoundRecipe recipe)> effects
        => from file in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
           let kind = new FileInfo(file).Directory!.Name
           where !ofMusic.Contains(kind)
           select (kind, Path.GetFileName(file), SoundRecipe.Read(file));

    [Fact]
    public void AllSoundsCanBeCreated() => Assert.Empty(new SoundBank(folder).Errors);

    [Fact]
    public void SoundsOfOneKindAreAboutEquallyLoud()
        => Assert.Empty(from effect in effects
                        where effect.folder is not ("building" or "creature" or "march") // these have both quiet sounds and loud signals
                            && !neverAlone.Contains(effect.name)
                        group effect.recipe.loudness by effect.folder into kind
                        where kind.Max() - kind.Min() > MostUneven
                        select $"{kind.Key}: {kind.Min()} to {kind.Max()}");

    [Fact]
    public void NoneIsCutOffOrShrill()
    {
        var errors = from effect in effects
                     let samples = Synthesizer.Render(effect.recipe)
                     let peak = samples.Max(MathF.Abs) * Mixer.Gain * Sound.DefaultEffectsVolume
                     let brightness = Brightness(samples)
                     where peak > MaxPeak || brightness > MaxBrightness
                     select $"{effect.folder}/{effect.name}: {peak:0.00}, {brightness:0} hertz";
        Assert.True(!errors.Any(), string.Join("\n", errors));
    }

    [Fact]
    public void NoPieceReturnsToItsBeginningWithinThreeMinutes()
        => Assert.All(Pieces(), score => Assert.True(score.piece.seconds > 180, $"{score.name}: {score.piece.seconds} s"));

    /// <summary>If all pieces had the same order of sections, players would hear nothing new after thirty evenings.</summary>
    [Fact]
    public void EachPieceHasItsOwnSectionOrder() => Assert.Distinct(Pieces().Select(score => Order(score.piece)));

    [Fact]
    public void EachPieceHasAnInstrumentOfItsOwn()
    {
        var owners = from score in Pieces()
                     from sound in score.piece.parts.Select(part => part.sound).Distinct()
                     group score.name by sound into players
                     where players.Key.StartsWith("instrument/") && players.Count() == 1
                     select players.Single();
        Assert.Equal(Pieces().Select(score => score.name).Order(), owners.Distinct().Order());
    }

    /// <summary>Otherwise, players would confuse the two pieces.</summary>
    [Fact]
    public void NoSectionBeginsWithTheTuneOfAnotherPiece()
        => Assert.Empty(from melody in Melodies()
                        let start = melody.bars[0].notes
                        where start.Count(char.IsLetter) > 2
                        group melody.place by start into places
                        where places.Select(place => place.Split(',')[0]).Distinct().Count() > 1
                        select $"{places.Key}: {string.Join("; ", places)}");

    [Fact]
    public void MelodiesBeginEachBarWithANoteOfItsChord()
        => Assert.Empty(from melody in Melodies()
                        from bar in melody.bars
                        where bar.notes[0] != '.' && !IsIn(bar.notes[0], bar.chord)
                        select $"{melody.place}: {bar.notes} over {bar.chord}");

    /// <summary>Only the slow bells may jump freely between notes.</summary>
    [Fact]
    public void MelodiesBalanceStepsChordNotesAndRhythms()
        => Assert.Empty(from melody in Melodies()
                        where melody.bars.Length == 8 && melody.notes.Length > melody.bars.Length
                            && (melody.steps is < 0.55 or > 0.75 || melody.ofChord is < 0.65 or > 0.8 || melody.rhythms < 5)
                        select $"{melody.place}: {melody.steps:0.00} of its moves are steps, "
                            + $"{melody.ofChord:0.00} of its notes belong to the chord, and it has {melody.rhythms} rhythms");

    /// <summary>All melodies that have a line of notes for each bar of their section.</summary>
    private static IEnumerable<Melody> Melodies()
        => from score in Scores()
           from section in score.piece.chords
           let chords = section.Value.Split(' ')
           from part in score.piece.parts
           where part.notes.Length == chords.Length && part.every == 1 && part.sound != "instrument/drum"
               && (part.sections == "" || part.sections.Split(' ').Contains(section.Key))
           select new Melody($"{score.name}, {section.Key}", [.. part.notes.Zip(chords)]);

    /// <summary>Whether a note belongs to a chord. On the white keys, a chord consists of every other note from its root on.</summary>
    private static bool IsIn(char key, string chord) => (Keys.IndexOf(key) - Keys.IndexOf(chord[0]) + Keys.Length) % Keys.Length is 0 or 2 or 4;

    private static IEnumerable<(string name, MusicScore piece)> Scores()
        => Directory.EnumerateFiles(Path.Combine(folder, "music")).Select(file => (Path.GetFileName(file), MusicScore.Read(file)));

    /// <summary>The pieces that play for the whole length of a battle, on many evenings.</summary>
    private static IEnumerable<(string name, MusicScore piece)> Pieces() => Scores().Where(score => !score.piece.isFanfare);

    /// <summary>The order of a piece's sections, whatever their names are: "0 0 2" if the first one is repeated.</summary>
    private static string Order(MusicScore piece)
    {
        var sections = piece.form.Split(' ').Select(name => name[0]).ToList();
        return string.Join(' ', sections.Select(section => sections.IndexOf(section)));
    }

    private static float Brightness(float[] samples)
    {
        var steps = samples.Zip(samples.Skip(1), (a, b) => (b - a) * (b - a)).Sum();
        return MathF.Sqrt(steps / samples.Sum(value => value * value)) * Synthesizer.SampleRate / MathF.Tau;
    }

    private sealed record Melody(string place, (string notes, string chord)[] bars)
    {
        public (string name, string chord)[] notes { get; }
            = [.. from bar in bars from note in bar.notes.Split(' ') where note != "." select (note, bar.chord)];

        public double steps => notes.Zip(notes.Skip(1), (a, b) => Math.Abs(Height(a.name) - Height(b.name)) == 1 ? 1 : 0).Average();

        public double ofChord => notes.Average(note => IsIn(note.name[0], note.chord) ? 1 : 0);

        public int rhythms => bars.Select(bar => string.Concat(bar.notes.Split(' ').Select(note => note == "." ? '.' : '!'))).Distinct().Count();

        /// <summary>The height of a note in steps of the scale.</summary>
        private static int Height(string note) => Keys.IndexOf(note[0]) + Keys.Length * (note[1] - '0');
    }
}
