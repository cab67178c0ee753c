using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Matches;

namespace Tools.Loudness;

internal sealed class LoudnessCommand : ICommand
{
    private const float FrameTime = 1 / 30f;

    public string name => "loudness";

    public string usage => """
        SCENE|SOUND [--seconds 90] [--to FILE.wav] [--by sound] [--tension 2] [--speakers small]
            measures how loud the sounds of a scene of the gallery are, or a single sound or piece of music. Battles are heard as by the first player
            --seconds: how long to record; --to: saves the recording; --by sound: lists each sound instead of groups of sounds; --tension: for battle
            music, the tension of the battle from 0 to 2; --speakers small: leaves out low frequencies, as phones do
        """;

    public int Run(string[] arguments)
    {
        if (arguments.Length == 0) throw new UsageException("\"loudness\" needs a scene or a sound; \"picture --list\" lists all scenes");
        var options = Options.Read(arguments[1..]);
        var seconds = options.TryGetValue("--seconds", out var value) && float.TryParse(value, out var wanted) ? wanted : 90;
        var volumes = new Settings();
        (Sound.musicVolume, Sound.effectsVolume) = (volumes.musicVolume, volumes.sfxVolume);
        var loudnessRecorder = new LoudnessRecorder(new SoundBank(ContentFolder.Of("sounds")), options.ContainsKey("--by"),
            options.GetValueOrDefault("--speakers") == "small");
        if (options.TryGetValue("--tension", out var level) && int.TryParse(level, out var tension)) Sound.tension = tension;
        if (Scene.Find(arguments[0]) is { } scene) Watch(scene, seconds, loudnessRecorder);
        else if (File.Exists(ContentFolder.Of($"sounds/{arguments[0]}.json"))) MeasureSound(arguments[0], seconds, loudnessRecorder);
        else throw new UsageException($"There is no scene and no sound \"{arguments[0]}\"");
        if (options.TryGetValue("--to", out var file)) WaveFileWriter.Write(file, loudnessRecorder.heard);
        Console.WriteLine(loudnessRecorder);
        return 0;
    }

    private static void Watch(Scene scene, float seconds, LoudnessRecorder loudnessRecorder)
    {
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        Localization.Load(ContentFolder.Of("texts"));
        var driver = new Driver();
        driver.stage.FrameEnded += _ =>
        {
            var battle = WindowSystem.Find<GameplayScreen>()?.gameplay;
            if (battle != null) WatchFirstPlayer(battle);
            loudnessRecorder.Record(FrameTime, battle);
        };
        scene.Open(driver.stage, pictures);
        Application.targetFrameRate = (int)(1 / FrameTime); // otherwise the match would take the machine for a slow one and reduce its graphics
        driver.Run(seconds, FrameTime);
    }

    /// <summary>
    /// Watches a match between computer players from the side of the first one. Otherwise it would be heard from the sides of all players at once.
    /// </summary>
    private static void WatchFirstPlayer(GameplayComponent battle)
    {
        var all = battle.battle.players;
        if (battle.actor == null && all.localPlayers.Length > 1 && battle.battle.status == Battle.Status.Started)
            all.SetSpectatorView([battle.viewer]);
    }

    private static void MeasureSound(SoundId sound, float seconds, LoudnessRecorder loudnessRecorder)
    {
        Play(sound);
        for (var i = 0; i < seconds / FrameTime; i++) loudnessRecorder.Record(FrameTime, null);
    }

    /// <summary>Plays music in a loop, but fanfares and effects only once.</summary>
    internal static void Play(SoundId sound)
    {
        if (SoundBank.IsMusic(sound) && !MusicScore.Read(ContentFolder.Of($"sounds/{sound}.json")).isFanfare) Sound.music = sound;
        else Sound.Play(sound);
    }
}
