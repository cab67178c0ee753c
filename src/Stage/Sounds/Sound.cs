using KX.Content;

namespace Stage.Sounds;

/// <summary>Plays sounds by their ids. Without a sound device they are only reported.</summary>
public static class Sound
{
    public const int MostTension = 2;

    /// <summary>The volume for whoever has never changed it. With it all sounds are as loud as their recipes say.</summary>
    public const float UsualEffectsVolume = 0.75f;

    /// <summary>Hears what is to be played, and how; the program connects its mixer here.</summary>
    public static event Action<SoundId, SoundPlace>? Played;

    /// <summary>Hears whether the effects that are heard now shall rest, or go on.</summary>
    public static event Action<bool>? EffectsPaused;

    /// <summary>The volume of effects, from 0 to 1.</summary>
    public static float effectsVolume { get; set; } = 1;

    /// <summary>The volume of music, from 0 to 1.</summary>
    public static float musicVolume { get; set; } = 1;

    /// <summary>What is played all the time, until it changes. Then the old piece fades away before the new one begins.</summary>
    public static SoundId music { get; set; }

    /// <summary>
    /// The tension of a battle, from 0 to <see cref="MostTension"/>: some parts of its music wait for tense moments, and some for calm ones.
    /// </summary>
    public static int tension { get; set; }

    /// <summary>Plays a sound. A piece of music is played once, instead of the one that goes on all the time.</summary>
    public static void Play(SoundId id, SoundPlace placing = default)
    {
        if (!id.isEmpty) Played?.Invoke(id, placing);
    }

    /// <summary>Lets the effects rest that are heard now. Later ones sound as ever.</summary>
    public static void PauseEffects() => EffectsPaused?.Invoke(true);

    public static void ResumeEffects() => EffectsPaused?.Invoke(false);
}
