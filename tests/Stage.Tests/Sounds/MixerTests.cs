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
        GlobalRandom.Seed(1); // sounds vary at random
        Write("beep", """{ "loudness": -11.7, "variation": 0, "layers": [{ "pitch": 100, "hold": 1 }] }"""); // its peak is 0.1
        Directory.CreateDirectory(Path.Combine(folder, "music"));
        Write("music/tune", """{ "step": 0.25, "chords": { "A": "C" }, "parts": [{ "sound": "beep", "notes": ["C4"] }] }""");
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
        Sound.effectsVolume = 0.5f;
        var mixer = new Mixer(new SoundBank(folder));
        mixer.Play("beep");
        Assert.Equal(0.05f, Peak(mixer, Tenth), 0.003f);
        Peak(mixer, 13 * Tenth);
        Assert.Equal(0, Peak(mixer, Tenth));

        Sound.music = "music/tune";
        Peak(mixer, 30 * Tenth);
        for (var i = 0; i < 5; i++) Assert.InRange(Peak(mixer, 50 * Tenth), 0.1f, 0.6f);
        Sound.musicVolume = 0;
        Peak(mixer, 2 * Tenth);
        Assert.Equal(0, Peak(mixer, 5 * Tenth));
    }

    [Fact]
    public void SilencingSoundCausesNoClick()
    {
        var mixer = new Mixer(new SoundBank(folder));
        mixer.Play("beep");
        var (before, after) = (new float[2 * 4920], new float[2]); // until the wave is at its peak
        mixer.Mix(before);
        Sound.effectsVolume = 0;
        mixer.Mix(after);
        Assert.Equal(before[^1], after[1], 0.02f);
    }

    [Fact]
    public void MusicFadesAwayBeforeAnotherPieceBegins()
    {
        Write("deep", """{ "loudness": -3, "layers": [{ "pitch": 50, "hold": 1 }] }""");
        Write("music/other", """{ "chords": { "A": "C" }, "parts": [{ "sound": "deep", "notes": ["C4"] }] }""");
        Sound.musicVolume = 0.2f; // far below the level at which the limiter acts
        var mixer = new Mixer(new SoundBank(folder));
        Sound.music = "music/tune";
        var before = Peak(mixer, 50 * Tenth);
        Sound.music = "music/other";
        var changing = Enumerable.Range(0, 50).Select(_ => Peak(mixer, Tenth)).ToArray();
        Assert.InRange(changing[0], before / 2, before);
        Assert.InRange(changing.Min(), 0, before / 10);
        Assert.True(changing[^1] > before);
    }

    [Fact]
    public void PauseEffectsSuspendsOnlyEarlierEffects()
    {
        Write("click", """{ "loudness": -20.4, "variation": 0, "layers": [{ "pitch": 100, "hold": 0.2 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        mixer.Play("beep");
        Peak(mixer, 5 * Tenth);
        mixer.PauseEffects(true);
        Peak(mixer, Tenth / 5);
        mixer.Play("click");
        Assert.Equal(0.05f, Peak(mixer, Tenth), 0.003f);
        Peak(mixer, 5 * Tenth);
        Assert.Equal(0, Peak(mixer, 20 * Tenth));
        mixer.PauseEffects(false);
        Assert.Equal(0.1f, Peak(mixer, 4 * Tenth), 0.003f);
        Peak(mixer, 4 * Tenth);
        Assert.Equal(0, Peak(mixer, Tenth));
    }

    [Fact]
    public void RepeatedSoundsAreLimitedInNumberAndLoudness()
    {
        Write("loud", """{ "loudness": 8.3, "layers": [{ "pitch": 100, "hold": 1 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        for (var i = 0; i < 10; i++) mixer.Play("beep");
        Assert.Equal(0.1f, Peak(mixer, Tenth), 0.003f); // at the same moment, it's played only once

        for (var i = 0; i < 20; i++)
        {
            mixer.Play("beep");
            Assert.True(Peak(mixer, Tenth) < 0.5f); // at different moments, it's played a few times at most
        }
        mixer.Play("loud");
        Assert.InRange(Peak(mixer, Tenth) * Mixer.Gain, 0.6f, 1);
    }

    [Fact]
    public void EvenTheLoudestMomentIsNotCutOff()
    {
        SoundId[] together = ["a", "b", "c", "d", "e", "f"];
        foreach (var sound in together) Write(sound, """{ "loudness": 8.3, "variation": 0, "layers": [{ "pitch": 100, "hold": 1 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        foreach (var sound in together) mixer.Play(sound);
        var samples = new float[4 * Tenth];
        mixer.Mix(samples);
        Assert.InRange(samples.Max(), 0.8f, 1);
        Assert.True(samples.Count(value => value > 0.98f * samples.Max()) < samples.Length / 8); // a wave that is cut off stays at its peak
    }

    [Fact]
    public void LeadingSoundLowersOtherSounds()
    {
        Write("lead", """{ "loudness": -53, "leads": true, "layers": [{ "pitch": 100, "hold": 0.4 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        mixer.Play("beep");
        mixer.Play("lead");
        Peak(mixer, 2 * Tenth);
        Assert.InRange(Peak(mixer, Tenth), 0.05f, 0.07f);
        Peak(mixer, 5 * Tenth);
        Assert.InRange(Peak(mixer, Tenth), 0.07f, 0.1f);
    }

    /// <summary>A single blow is short, but its wave is as high as that of a whole fight.</summary>
    [Theory]
    [InlineData(-22, 0.02f, 0)]
    [InlineData(-12, 3, 3)]
    public void LongLoudEffectsLowerMusicButShortOnesDont(float loudness, float seconds, float decibels)
    {
        Write("effect", $$"""{ "loudness": {{loudness}}, "layers": [{ "pitch": 400, "hold": {{seconds}}, "decay": 0.01 }] }""");
        Write("hum", """{ "layers": [{ "pitch": 400, "hold": 20 }] }""");
        Write("music/hum", """{ "step": 20, "chords": { "A": "C" }, "parts": [{ "sound": "hum", "notes": ["C4"] }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        var music = new LoudnessMeter();
        mixer.Listen((sound, alone) =>
        {
            if (sound == "hum") music.Add(alone);
        });
        Sound.music = "music/hum";
        Peak(mixer, 20 * Tenth);
        var before = music.moments.Last();
        mixer.Play("effect");
        Peak(mixer, 20 * Tenth);
        Assert.Equal(before - decibels, music.moments.Last(), 0.5f);
        Peak(mixer, 80 * Tenth);
        Assert.Equal(before, music.moments.Last(), 0.5f);
    }

    [Fact]
    public void CrowdSoundsAreDelayedOrDropped()
    {
        Write("blow", """{ "loudness": -20, "apart": 0.5, "isCrowd": true, "layers": [{ "pitch": 1000, "decay": 0.02 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        var (dropped, heard) = (0, 0);
        mixer.Dropped += _ => dropped++;
        for (var i = 0; i < 10; i++) mixer.Play("blow");
        Assert.Equal(3, dropped);
        for (var i = 0; i < 100; i++)
            if (Peak(mixer, Tenth / 10) > 0.01f) heard++;
        Assert.InRange(heard, 4, 20);
    }

    [Fact]
    public void NoTakeIsHeardTwiceInARow()
    {
        Write("peep", """{ "loudness": -20, "variation": 0, "takes": 3, "layers": [{ "pitch": 500, "hold": 0.1, "decay": 0.01 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        var pitches = Enumerable.Range(0, 12).Select(_ =>
        {
            mixer.Play("peep");
            var samples = new float[2 * Tenth];
            mixer.Mix(samples);
            mixer.Mix(new float[2 * Tenth]);
            return samples.Zip(samples.Skip(2)).Count(pair => pair.First < 0 != pair.Second < 0) / 10;
        }).ToArray();
        Assert.Equal(3, pitches.Distinct().Count());
        Assert.All(pitches.Zip(pitches.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void SoundWithHurryIsShorterWhenRepeatedSoon()
    {
        Write("caught", """{ "loudness": -20, "variation": 0, "hurry": 4, "layers": [{ "pitch": 500, "hold": 0.75, "decay": 0.01 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        Assert.Equal([8, 4, 8], new[] { 10, 60, 10 }.Select(tenths =>
        {
            mixer.Play("caught");
            return Enumerable.Range(0, tenths).Count(_ => Peak(mixer, Tenth) > 0.03f);
        }));
    }

    [Fact]
    public void MusicStopsForFanfareAndRestartsAfterIt()
    {
        Write("horn", """{ "loudness": -3, "layers": [{ "pitch": 400, "hold": 9 }] }""");
        Write("music/fanfare", """{ "step": 1, "bar": 1, "chords": { "A": "C" }, "parts": [{ "sound": "horn", "notes": ["C4"] }] }""");
        Write("music/long", """{ "step": 1, "bar": 4, "chords": { "A": "C" }, "parts": [{ "sound": "beep", "notes": ["C4 . . ."] }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        Sound.music = "music/long";
        Assert.True(Peak(mixer, 5 * Tenth) > 0.05f);
        mixer.Play("music/fanfare");
        Assert.True(Peak(mixer, 5 * Tenth) > 0.15f);
        Peak(mixer, 21 * Tenth);
        Assert.InRange(Peak(mixer, 5 * Tenth), 0.05f, 0.15f); // from its first note, not in its long pause
    }

    [Fact]
    public void CaptureSoundIsAudibleDuringLoudFights()
    {
        var mixer = new Mixer(new SoundBank(ContentFolder.Of("sounds")));
        Sound.effectsVolume = Sound.DefaultEffectsVolume;
        var (all, meanwhile, capture) = (new LoudnessMeter(), new LoudnessMeter(), new LoudnessMeter());
        var samples = new float[Tenth / 5];
        mixer.Listen((sound, alone) =>
        {
            if (sound == "capture/kalimba") capture.Add(alone);
        });
        for (var i = 0; i < 1000; i++)
        {
            foreach (var sound in new[] { "building/attack", "building/fall", "shot/arrow", "shot/ember" }) mixer.Play(sound);
            if (i == 500) mixer.Play("capture/kalimba");
            mixer.Mix(samples);
            all.Add(samples);
            if (i is > 520 and < 600) meanwhile.Add(samples); // the fight gets quieter for it
        }
        Assert.InRange(all.average, -20, -9);
        Assert.InRange(capture.loudest, meanwhile.average - 6, meanwhile.average + 6);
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
        Assert.Contains(Path.Combine(folder, name + ".json"), Assert.Single(bank.Errors));
    }

    [Fact]
    public void MissingSoundFolderIsReported()
    {
        var bank = new SoundBank(Path.Combine(folder, "nowhere"));
        Assert.Contains("nowhere", Assert.Single(bank.Errors));
    }

    private void Write(SoundId id, string recipe) => File.WriteAllText(Path.Combine(folder, id + ".json"), recipe);

    private static float Peak(Mixer mixer, int samples)
    {
        var output = new float[samples * 2]; // two channels
        mixer.Mix(output);
        return output.Max(MathF.Abs) / Mixer.Gain;
    }
}
