using KX.Content;

namespace Stage.Sounds;

/// <summary>Plays sounds and music by their ids, if the program has connected a mixer.</summary>
public static class Sound
{
    public const int MaxTension = 2;

    /// <summary>The default of the player's volume setting for effects. At this volume, effects are as loud as their recipes say.</summary>
    public const float DefaultEffectsVolume = 0.75f;

    /// <summary>Raised for each sound to play. The program connects its mixer here.</summary>
    public static event Action<SoundId, SoundPlace>? Played;

    /// <summary>Raised when all playing effects should pause (true) or resume (false).</summary>
    public static event Action<bool>? EffectsPaused;

    /// <summary>The volume of effects, from 0 to 1.</summary>
    public static float effectsVolume { get; set; } = 1;

    /// <summary>The volume of music, from 0 to 1.</summary>
    public static float musicVolume { get; set; } = 1;

    /// <summary>The piece of music to play in a loop. When it changes, the old piece fades out before the new one starts.</summary>
    public static SoundId music { get; set; }

    /// <summary>
    /// The tension of a battle, from 0 to <see cref="MaxTension"/>. Some parts of its music play only in tense moments, others only in calm ones.
    /// </summary>
    public static int tension { get; set; }

    /// <summary>Plays a sound. A piece of music is played once and interrupts the looping one.</summary>
    public static void Play(SoundId id, SoundPlace soundPlace = default)
    {
        if (!id.isEmpty) Played?.Invoke(id, soundPlace);
    }

    /// <summary>Pauses the effects that are playing. Effects that start later aren't paused.</summary>
    public static void PauseEffects() => EffectsPaused?.Invoke(true);

    public static void ResumeEffects() => EffectsPaused?.Invoke(false);
}
