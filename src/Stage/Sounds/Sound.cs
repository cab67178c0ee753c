using KX.Content;

namespace Stage.Sounds;

/// <summary>Plays sounds by their ids. Without a sound device they are only reported.</summary>
public static class Sound
{
    /// <summary>Hears what is to be played; the program connects its mixer here.</summary>
    public static event Action<SoundId>? Played;

    /// <summary>From 0 to 1.</summary>
    public static float effectsVolume { get; set; } = 1;

    /// <summary>From 0 to 1.</summary>
    public static float musicVolume { get; set; } = 1;

    public static void Play(SoundId id)
    {
        if (!id.isEmpty) Played?.Invoke(id);
    }
}
