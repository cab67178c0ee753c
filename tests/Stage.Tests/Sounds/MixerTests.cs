using KX.Content;
using Stage.Sounds;

namespace Stage.Tests.Sounds;

public sealed class MixerTests : IDisposable
{
    private const int Tenth = Synthesizer.SampleRate / 10;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public MixerTests()
    {
        Write("beep", """{ "volume": 0.1, "variation": 0, "layers": [{ "pitch": 100, "hold": 1 }] }""");
        Write("tune", """{ "volume": 0.1, "music": true, "layers": [{ "pitch": 100, "hold": 0.25 }] }""");
    }

    public void Dispose()
    {
        Directory.Delete(folder, true);
        Sound.effectsVolume = Sound.musicVolume = 1;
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

        mixer.Play("tune");
        Assert.Equal(0.1f, Peak(mixer, 50 * Tenth), 0.001f);
        Assert.Equal(0.1f, Peak(mixer, 5 * Tenth), 0.001f);
        Sound.musicVolume = 0;
        Assert.Equal(0, Peak(mixer, 5 * Tenth));
    }

    [Fact]
    public void EffectsRestWhileLaterOnesAreHeardAndThenGoOnWhereTheyWere()
    {
        Write("click", """{ "volume": 0.05, "variation": 0, "layers": [{ "pitch": 100, "hold": 0.2 }] }""");
        var mixer = new Mixer(new SoundBank(folder));
        mixer.Play("beep");
        Peak(mixer, 5 * Tenth);
        mixer.PauseEffects(true);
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
        Assert.InRange(Peak(mixer, Tenth), 0.6f, 1);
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

    private static float Peak(Mixer mixer, int samples)
    {
        var heard = new float[samples];
        mixer.Mix(heard);
        return heard.Max(MathF.Abs);
    }
}
