using KX;
using KX.Content;
using KX.Engine;
using Stage.Sounds;
using VL2.Gameplay;

namespace VL2.Managers;

/// <summary>Plays sounds and music. For the sounds of a match, it decides whether and how loudly the player hears them.</summary>
public sealed class AudioManager : BaseManager<AudioManager>
{
    private const float DistanceOfOthers = 0.6f;

    /// <summary>The horizontal distance from the listener at which a sound is heard on one side only.</summary>
    private const float FarAside = 2000;

    private static readonly SoundId menuMusic = "music/menu";

    private static int skippedFrame = -1;

    /// <summary>The place from which a match is heard: the middle of the visible part of the map.</summary>
    public static Vector2 listener { get; set; }

    /// <summary>Plays a piece of music from now on; without a piece, the music of the menus.</summary>
    public static void PlayMusic(SoundId piece = default) => Sound.music = piece.isEmpty ? menuMusic : piece;

    public static void Play(SoundId sound) => Sound.Play(sound);

    /// <summary>
    /// Mutes most new sounds of the match for the rest of this frame. Called when the match has jumped to another time, because the skipped events
    /// must make no sound.
    /// </summary>
    public static void MuteFrame() => skippedFrame = Frame.Number;

    /// <summary>Plays a sound of a match.</summary>
    /// <param name="player">The player whom the sound concerns; null if it concerns everybody.</param>
    /// <param name="position">
    /// The place of the sound on the map. Players whom the sound doesn't concern hear it more quietly, or not at all if this is null.
    /// </param>
    public static void Play(SoundId sound, Player? player, Vector2? position = null)
    {
        if (skippedFrame == Frame.Number) return;
        var isOwn = player == null || player.battle.players.localPlayers.Contains(player);
        if (!isOwn && position == null) return;
        Play(sound, position ?? listener, isOwn ? 0 : DistanceOfOthers);
    }

    /// <summary>Plays a sound at a place on the map.</summary>
    /// <param name="distance">How far away the sound seems, from 0 for full volume to 1 for silence.</param>
    public static void Play(SoundId sound, Vector2 position, float distance)
        => Sound.Play(sound, new(distance, float.Clamp((position.x - listener.x) / FarAside, -1, 1)));

    public override void OnCreate() => PlayMusic();

    /// <summary>Pauses the sound effects that are playing. Effects that start later, such as those of a menu, aren't paused.</summary>
    public static void PauseSFX() => Sound.PauseEffects();

    public static void ResumeSFX() => Sound.ResumeEffects();
}
