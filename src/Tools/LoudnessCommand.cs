using KX.Engine;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Testing;
using Stage.Texts;
using VL2.Gallery;
using VL2.Managers;

namespace Tools;

internal sealed class LoudnessCommand : ICommand
{
    private const float FrameTime = 1 / 30f;

    public string name => "loudness";

    public string usage => """
        SCENE [--seconds 90]
            listens to a scene of the gallery with the volumes of a new player, and tells how loud it is in decibels below the
            loudest possible sound
        """;

    public int Run(string[] arguments)
    {
        if (arguments.Length == 0 || Scene.Find(arguments[0]) is not { } scene)
            throw new UsageException("\"loudness\" needs a scene; \"picture --list\" names all");
        var seconds = Options.Read(arguments[1..]).TryGetValue("--seconds", out var value) && float.TryParse(value, out var wanted) ? wanted : 90;
        var volumes = new Settings();
        var bank = new SoundBank(ContentFolder.Of("sounds"));
        Ear[] ears =
        [
            new("all", bank, volumes.musicVolume, volumes.sfxVolume),
            new("music", bank, volumes.musicVolume, 0),
            new("effects", bank, 0, volumes.sfxVolume),
        ];
        Listen(scene, seconds, ears);
        foreach (var ear in ears) Console.WriteLine(ear);
        return 0;
    }

    private static void Listen(Scene scene, float seconds, Ear[] ears)
    {
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        Localization.Load(ContentFolder.Of("texts"));
        var driver = new Driver();
        driver.stage.FrameEnded += _ =>
        {
            foreach (var ear in ears) ear.Hear(FrameTime);
        };
        scene.Open(driver.stage, pictures);
        driver.Run(seconds, FrameTime);
    }

    /// <summary>Hears what leaves the mixer at these volumes.</summary>
    private sealed class Ear
    {
        private readonly string name;
        private readonly float music, effects;
        private readonly Mixer mixer;
        private double sum;
        private long count;
        private float loudest;

        public Ear(string name, SoundBank bank, float music, float effects)
        {
            (this.name, this.music, this.effects) = (name, music, effects);
            mixer = new Mixer(bank);
            Sound.Played += mixer.Play;
            Sound.EffectsPaused += mixer.PauseEffects;
        }

        public void Hear(float seconds)
        {
            (Sound.musicVolume, Sound.effectsVolume) = (music, effects);
            var heard = new float[(int)(seconds * Synthesizer.SampleRate) * 2];
            mixer.Mix(heard);
            foreach (var value in heard)
            {
                sum += value * value;
                loudest = MathF.Max(loudest, MathF.Abs(value));
            }
            count += heard.Length;
        }

        public override string ToString()
            => $"{name,-8} {20 * Math.Log10(Math.Sqrt(sum / count)),6:0.0} dB on average, {20 * Math.Log10(loudest),6:0.0} dB at most";
    }
}
