using KX.Content;
using KX.Engine;
using Stage.Sounds;

namespace Stage.Tests.Sounds;

public sealed class MixerTests : IDisposable
{
    private const int Tenth = Synthesizer.SampleRate / 10;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public MixerTests()
    {
        GlobalRandom.Seed(1); // sounds vary by chance
        Write("beep", """{ "volume": 0.1, "variation": 0, "layers": [{ "pitch": 100, "hold": 1 }] }""");
        Directory.CreateDirectory(Path.Combine(folder, "music"));
        Write("music/tune", """{ "step": 0.25, "parts": [{ "sound": "beep", "notes": ["C4"] }] }""");
    }

    public void Dispose()
    {
        Directory.Delete(folder, true);
        Sound.effectsVolume = Sound.musicVolume = 1;
        Sound.music = "";
    }

    [Fact]
    public void EffectsEndAndMusicGoesOnEachWithItsOwnVolume()
    {
        var mixer = new Mixer(new SoundBank(folder));
        Sound.effectsVolume = 0.5f;
        mixer.Play("beep");
        Assert.Equal(0.05f, Peak(mixer, Tenth), 0.001f);
        Peak(mixer, 13 * Tenth);
        Assert.Equal(0, Peak(mixer, Tenth));

        Sound.music = "music/tune";
        Peak(mixer, 30 * Tenth);
        for (var i = 0; i < 5; i++) Assert.InRange(Peak(mixer, 50 * Tenth), 0.1f, 0.6f);
        Sound.musicVolume = 0;
        Assert.Equal(0, Peak(mixer, 5 * Tenth));
    }

    [Fact]
    public void MusicFadesAwayBeforeAnotherPieceBegins()
    {
        Write("deep", """{ "volume": 0.4, "layers": [{ "pitch": 50, "hold": 1 }] }""");
        Write("music/other", """{ "parts": [{ "sound": "deep", "notes": ["C4"] }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        Sound.musicVolume = 0.2f; // far from what the limiter turns down
        Sound.music = "music/tune";
        var before = Peak(mixer, 50 * Tenth);
        Sound.music = "music/other";
        var changing = Enumerable.Range(0, 50).Select(_ => Peak(mixer, Tenth)).ToArray();
        Assert.InRange(changing[0], before / 2, before);
        Assert.InRange(changing.Min(), 0, before / 10);
        Assert.True(changing[^1] > before);
    }

    [Fact]
    public void EffectsRestWhileLaterOnesAreHeardAndThenGoOnWhereTheyWere()
    {
        Write("click", """{ "volume": 0.05, "variation": 0, "layers": [{ "pitch": 100, "hold": 0.2 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        mixer.Play("beep");
        Peak(mixer, 5 * Tenth);
        mixer.PauseEffects(true);
        Peak(mixer, Tenth / 5);
        mixer.Play("click");
        Assert.Equal(0.05f, Peak(mixer, Tenth), 0.001f);
        Peak(mixer, 5 * Tenth);
        Assert.Equal(0, Peak(mixer, 20 * Tenth));
        mixer.PauseEffects(false);
        Assert.Equal(0.1f, Peak(mixer, 4 * Tenth), 0.001f);
        Peak(mixer, 4 * Tenth);
        Assert.Equal(0, Peak(mixer, Tenth));
    }

    [Fact]
    public void ManyAtOnceStayPleasant()
    {
        Write("loud", """{ "volume": 1, "layers": [{ "pitch": 100, "hold": 1 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        for (var i = 0; i < 10; i++) mixer.Play("beep");
        Assert.Equal(0.1f, Peak(mixer, Tenth), 0.001f); // at the same moment it sounds once

        for (var i = 0; i < 20; i++)
        {
            mixer.Play("beep");
            Assert.True(Peak(mixer, Tenth) < 0.5f); // at different moments a few times at most
        }
        mixer.Play("loud");
        Assert.InRange(Peak(mixer, Tenth) * Mixer.Gain, 0.6f, 1);
    }

    [Fact]
    public void EvenTheLoudestMomentIsNotCutOff()
    {
        SoundId[] together = ["a", "b", "c", "d", "e", "f"];
        foreach (var sound in together) Write(sound, """{ "volume": 1, "variation": 0, "layers": [{ "pitch": 100, "hold": 1 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        foreach (var sound in together) mixer.Play(sound);
        var heard = new float[4 * Tenth];
        mixer.Mix(heard);
        Assert.InRange(heard.Max(), 0.8f, 1);
        Assert.True(heard.Count(value => value > 0.98f * heard.Max()) < heard.Length / 8); // a wave that is cut off stays at its top
    }

    [Fact]
    public void OthersStepBackWhileALeadingSoundIsHeard()
    {
        Write("lead", """{ "volume": 0.001, "leads": true, "layers": [{ "pitch": 100, "hold": 0.4 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        mixer.Play("beep");
        mixer.Play("lead");
        Peak(mixer, 2 * Tenth);
        Assert.InRange(Peak(mixer, Tenth), 0.02f, 0.05f);
        Peak(mixer, 5 * Tenth);
        Assert.InRange(Peak(mixer, Tenth), 0.05f, 0.1f);
    }

    [Fact]
    public void AHundredFightsASecondAreAMurmurAboveWhichACaptureIsHeard()
    {
        var mixer = new Mixer(new SoundBank(ContentFolder.Of("sounds")));
        var storm = Fight(seconds: 10);
        Assert.InRange(storm.Max(MathF.Abs) / Mixer.Gain, 0.05f, 0.5f);
        Assert.InRange(Loudness(storm), 0.01f, 0.06f);
        mixer.Play("building/caught-house");
        Assert.True(Loudness(Fight(seconds: 0.3f)) > 1.5f * Loudness(storm));

        float[] Fight(float seconds)
        {
            var heard = new float[(int)(100 * seconds) * Tenth / 5];
            for (var i = 0; i < heard.Length; i += Tenth / 5)
            {
                foreach (var sound in new[] { "building/attack", "building/fall", "shot/arrow", "shot/ember" }) mixer.Play(sound);
                mixer.Mix(heard.AsSpan(i, Tenth / 5));
            }
            return heard;
        }
    }

    [Theory]
    [InlineData("missing", null)]
    [InlineData("broken", "{ \"layers\": [")]
    [InlineData("typo", """{ "layers": [{ "pich": 100 }] }""")]
    [InlineData("empty", """{ "layers": [] }""")]
    [InlineData("endless", """{ "layers": [{ "decay": 0 }] }""")]
    [InlineData("silent", """{ "layers": [{ "volume": 0 }] }""")]
    public void ASoundThatCannotBeMadeIsSilentAndReportedOnce(string name, string? recipe)
    {
        if (recipe != null) Write(name, recipe);
        var bank = new SoundBank(folder);
        var mixer = new Mixer(bank);
        mixer.Play(name);
        mixer.Play(name);
        Assert.Equal(0, Peak(mixer, Tenth));
        Assert.Contains(Path.Combine(folder, name + ".json"), Assert.Single(bank.Faults));
    }

    [Fact]
    public void AGameWithoutItsSoundsIsSilent()
    {
        var bank = new SoundBank(Path.Combine(folder, "nowhere"));
        Assert.Contains("nowhere", Assert.Single(bank.Faults));
    }

    private void Write(SoundId id, string recipe) => File.WriteAllText(Path.Combine(folder, id + ".json"), recipe);

    private static float Loudness(float[] heard) => MathF.Sqrt(heard.Sum(value => value * value) / heard.Length) / Mixer.Gain;

    private static float Peak(Mixer mixer, int samples)
    {
        var heard = new float[samples * 2]; // for both ears
        mixer.Mix(heard);
        return heard.Max(MathF.Abs) / Mixer.Gain;
    }
}
