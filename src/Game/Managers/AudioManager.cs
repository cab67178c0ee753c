using KX;
using KX.Content;
using Stage.Sounds;
using VL2.Gameplay;

namespace VL2.Managers;

/// <summary>The one way for the game to be heard: decides whether a sound may play at all.</summary>
public sealed class AudioManager : BaseManager<AudioManager>
{
    /// <summary>What a sound of a record is for.</summary>
    public enum StateKey : byte
    {
        None,
        BuildingUpgradeBegin,
        BuildingUpgradeEnd,
        BuildingCatch,
        UnitsGo,
        UnitInside,
        UnitKilledByTower,
        UnitKilledByOther,
        UnitsUpgrade,
        UnitsDowngrade,
        PlayerDefeat,
        UnitsGoPassive,
        BuildingMenuOpen,
        BuildingMenuClick,
    }

    /// <summary>A sound as records hold it.</summary>
    public sealed class State
    {
        public StateKey key;
        public SoundId audioEvent;
    }

    public static void Play(SoundId sound) => Sound.Play(sound);

    /// <summary>A sound of a match.</summary>
    /// <param name="player">Whose it is; none for what concerns everybody.</param>
    /// <param name="position">Where on the map it sounds, if it does so at one place.</param>
    public static void Play(SoundId sound, Player? player, Vector2? position = null)
    {
        if (player is not { isBot: true } || position != null) Play(sound);
    }

    public static void Play(State? state)
    {
        if (state != null) Play(state.audioEvent);
    }

    /// <summary>The sounds of a match rest with it; those of the menu over it are heard.</summary>
    public static void PauseSFX() => Sound.PauseEffects();

    public static void ResumeSFX() => Sound.ResumeEffects();
}
