using KX;
using KX.Content;
using KX.Engine;
using Stage.Sounds;
using VL2.Gameplay;

namespace VL2.Managers;

/// <summary>Plays all sounds and music of the game, and decides who hears a sound of a match, and how.</summary>
public sealed class AudioManager : BaseManager<AudioManager>
{
    private const float DistanceOfOthers = 0.6f;

    /// <summary>The horizontal distance from the listener at which a sound is heard on one side only.</summary>
    private const float FarAside = 2000;

    private static readonly SoundId menuMusic = "music/menu";

    private static int skippedFrame = -1;

    /// <summary>The place from which a match is heard: the middle of the visible part of the map.</summary>
    public static Vector2 listener { get; set; }

    /// <summary>Plays the music of a match from now on. Without a piece, the music of the menus goes on.</summary>
    public static void PlayMusic(SoundId piece = default) => Sound.music = piece.isEmpty ? menuMusic : piece;

    public static void Play(SoundId sound) => Sound.Play(sound);

    /// <summary>Mutes the match for the rest of this frame, since its changes haven't happened just now.</summary>
    public static void SkipFrame() => skippedFrame = Frame.Number;

    /// <summary>Plays a sound of a match.</summary>
    /// <param name="player">The player whom the sound concerns; null for everybody. Players whose side is shown hear it as their own.</param>
    /// <param name="position">The place on the map where others hear the sound, too, though more quietly; null if they don't.</param>
    public static void Play(SoundId sound, Player? player, Vector2? position = null)
    {
        if (skippedFrame == Frame.Number) return;
        var isOwn = player == null || player.battle.players.localPlayers.Contains(player);
        if (!isOwn && position == null) return;
        Play(sound, position ?? listener, isOwn ? 0 : DistanceOfOthers);
    }

    /// <summary>Plays a sound at a place on the map, regardless of players.</summary>
    /// <param name="distance">The distance from 0 to 1, where nothing is heard any more.</param>
    public static void Play(SoundId sound, Vector2 position, float distance)
        => Sound.Play(sound, new(distance, float.Clamp((position.x - listener.x) / FarAside, -1, 1)));

    public override void OnCreate() => PlayMusic();

    /// <summary>Pauses the sounds of a match. Those of menus above it are still heard.</summary>
    public static void PauseSFX() => Sound.PauseEffects();

    public static void ResumeSFX() => Sound.ResumeEffects();
}
