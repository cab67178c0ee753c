using KX.Engine;
using Stage.Sounds;

namespace Stage.Tests.Sounds;

public sealed class MusicScoreTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public MusicScoreTests()
    {
        GlobalRandom.Seed(1); // notes vary at random
        foreach (var kind in new[] { "music", "instrument" }) Directory.CreateDirectory(Path.Combine(folder, kind));
        Build("pipe", """{ "loudness": -10, "layers": [{ "pitch": 200, "hold": 0.3, "decay": 0.1 }] }""");
    }

    public void Dispose()
    {
        Directory.Delete(folder, true);
        Sound.music = "";
        Sound.tension = 0;
    }

    /// <summary>Each step of these scores takes half a second.</summary>
    [Theory]
    [InlineData("C4 C5", 200, 400)]
    [InlineData("A3 .", 168, 168)]
    public void NotesAreHeardInTheirOrderAndPitch(string notes, int first, int second)
    {
        var bank = Load("pipe", notes);
        Assert.Empty(bank.Errors);
        Sound.music = "music/song";
        var samples = new float[Synthesizer.SampleRate * 6];
        new Mixer(bank).Mix(samples);
        Assert.InRange(Pitch(2), first * 0.97f, first * 1.03f); // in the second repetition, at full volume
        Assert.InRange(Pitch(2.5f), second * 0.97f, second * 1.03f);

        float Pitch(float time)
        {
            var start = (int)(time * Synthesizer.SampleRate);
            var left = Enumerable.Range(start, Synthesizer.SampleRate / 4).Select(i => samples[2 * i] < 0).ToArray();
            return left.Zip(left.Skip(1)).Count(pair => pair.First != pair.Second) * 2;
        }
    }

    [Fact]
    public void TensePartsPlayOnlyDuringTension()
    {
        var mixer = new Mixer(Load("pipe", "C4", "\"tense\": 1"));
        Sound.music = "music/song";
        var samples = new float[Synthesizer.SampleRate * 4];
        mixer.Mix(samples);
        Assert.Equal(0, samples.Max());
        Sound.tension = 1;
        mixer.Mix(samples);
        Assert.True(samples.Max() / Mixer.Gain > 0.05f);
    }

    [Theory]
    [InlineData("true", 1)]
    [InlineData("false", 2)]
    public void OnlyLegatoNotesEndWhenNextOneBegins(string isLegato, int expected)
    {
        Build("bow", """{ "layers": [{ "pitch": 200, "hold": 9 }] }""");
        var mixer = new Mixer(Load("bow", "C4 . . . . . G4 . . . . .", $"\"legato\": {isLegato}")); // a note every three seconds
        Sound.music = "music/song";
        mixer.Mix(new float[Synthesizer.SampleRate * 32 / 5]); // until 0.2 seconds into the second note
        var notes = 0;
        mixer.Listen((_, _) => notes++);
        mixer.Mix(new float[2]);
        Assert.Equal(expected, notes);
    }

    [Fact]
    public void LegatoNotesEndWithLastSectionOfTheirPart()
    {
        Build("bow", """{ "loudness": -13.2, "layers": [{ "pitch": 200, "hold": 9 }] }""");
        var mixer = new Mixer(Load("bow", "C4 . . . . .", "\"legato\": true, \"sections\": \"A\"", form: "A B"));
        Sound.music = "music/song";
        mixer.Mix(new float[Synthesizer.SampleRate * 2 * 9]); // each section lasts six seconds
        var samples = new float[Synthesizer.SampleRate * 2 * 2];
        mixer.Mix(samples);
        Assert.Equal(0, samples.Max(), 0.001f);
        mixer.Mix(samples);
        Assert.True(samples.Max() > 0.05f);
    }

    /// <summary>
    /// The piece has two sections of eight seconds, each with one note at its start. While it fades out, it continues to play for a moment.
    /// </summary>
    [Theory]
    [InlineData(0, 2, "")] // in the pause after the first note
    [InlineData(1, 1, "pipe")] // battles begin with a whole section: the current one if it had hardly begun,
    [InlineData(1, 4, "reed")] // otherwise the next one,
    [InlineData(1, 12, "pipe")] // which is the first one after the last
    public void InterruptedPieceResumesAtItsPositionOrSection(int tension, int seconds, string heardFirst)
    {
        Build("reed", """{ "layers": [{ "pitch": 300, "hold": 0.3 }] }""");
        Build("other", """{ "layers": [{ "pitch": 300 }] }""");
        WriteSong("other", """ "chords": { "A": "C" }, "parts": [{ "sound": "instrument/other", "notes": ["C4"] }] """);
        WriteSong("song", $$"""
            "step": 1, "goesOn": true, "form": "A B", "chords": { "A": "C", "B": "C" },
            "parts": [
                { "sound": "instrument/pipe", "sections": "A", "tense": {{tension}}, "notes": ["C4 . . . . . . ."] },
                { "sound": "instrument/reed", "sections": "B", "tense": {{tension}}, "notes": ["C4 . . . . . . ."] }
            ]
            """);
        var mixer = new Mixer(new SoundBank(folder));
        var heard = new HashSet<string>();
        mixer.Listen((sound, _) => heard.Add(sound.ToString()));
        Sound.tension = tension;
        Play("music/song", seconds);
        Play("music/other", 3);
        Play("music/song", 1.6f); // until the other piece has faded out
        heard.Clear();
        Play("music/song", 0.2f);
        Assert.Equal(heardFirst, string.Concat(heard).Replace("instrument/", ""));

        void Play(string piece, float time)
        {
            Sound.music = piece;
            mixer.Mix(new float[(int)(time * Synthesizer.SampleRate) * 2]);
        }
    }

    [Fact]
    public void FirstBattleMusicStartsAtRandomSection()
    {
        WriteSong("menu", """ "chords": { "A": "C" }, "parts": [{ "sound": "instrument/pipe", "notes": ["."] }] """);
        WriteSong("battle", """
            "step": 2, "bar": 1, "goesOn": true, "form": "A B", "chords": { "A": "C", "B": "C" },
            "parts": [
                { "sound": "instrument/pipe", "sections": "A", "notes": ["C4"] },
                { "sound": "instrument/pipe", "tense": 1, "notes": ["C4"] }
            ]
            """);
        var bank = new SoundBank(folder);
        var evenings = Enumerable.Range(0, 20).Select(_ =>
        {
            var mixer = new Mixer(bank);
            var isHeard = false;
            mixer.Listen((_, _) => isHeard = true);
            Sound.music = "music/menu";
            mixer.Mix(new float[Synthesizer.SampleRate]);
            Sound.music = "music/battle";
            mixer.Mix(new float[(int)(1.8f * Synthesizer.SampleRate) * 2]); // until the other piece has faded out, and a little longer
            return isHeard;
        });
        Assert.Equal(2, evenings.Distinct().Count());
    }

    [Theory]
    [InlineData("pipe", "H4")]
    [InlineData("pipe", "C4+")]
    [InlineData("pipe", "")]
    [InlineData("organ", "C4")]
    public void MusicThatCannotBePlayedIsReported(string sound, string notes) => Assert.Single(Load(sound, notes).Errors);

    private void Build(string instrument, string recipe) => File.WriteAllText(Path.Combine(folder, "instrument", instrument + ".json"), recipe);

    private void WriteSong(string name, string score) => File.WriteAllText(Path.Combine(folder, "music", name + ".json"), $"{{{score}}}");

    private SoundBank Load(string sound, string notes, string more = "", string form = "A")
    {
        WriteSong("song", $$"""
            "bar": 2, "form": "{{form}}", "chords": { "A": "C C C C C C", "B": "C C C C C C" },
            "parts": [{ "sound": "instrument/{{sound}}", "notes": ["{{notes}}"], {{more}} }]
            """);
        return new(folder);
    }
}
