using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Camera;
using VL2.Managers;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The settings of the giant on a map: his position, actions and emotions.</summary>
public sealed class GorvakConfig
{
    public bool isEnabled;

    /// <summary>The middle of his platform.</summary>
    public Vector2 position;

    /// <summary>The scale of his picture on the map. At a scale of 1, he is 540 units high.</summary>
    public float size = 1.25f;

    /// <summary>The position of the cage with the goose. If null, she sits on the giant's head.</summary>
    public Vector2? cage;

    /// <summary>The phases of his script.</summary>
    public ActionsHolderConfig[] actionHolders = [];

    /// <summary>The minimum number of seconds between two emotions, except at the end of the match.</summary>
    public float emotionsCooldown = 6;
    public EmotionHolderConfig[] emotionHolders = [];

    /// <summary>His movements and their durations.</summary>
    public AnimationSequenceConfig sequencer = new();

    /// <summary>Played when the player holds more beacons than ever before.</summary>
    public SoundId platformBreakingSound;
    public CameraShakeInfo? platformBreakingShake;

    /// <summary>For how many seconds the match remains visible after his last movement.</summary>
    public float playerEndGameAdditionalAnimationDuration = 1;
}

/// <summary>A phase of the giant's script. Its actions take turns until the next phase begins.</summary>
public sealed class ActionsHolderConfig
{
    /// <summary>The earliest match time at which the phase can start, in seconds.</summary>
    public float startsFrom;

    /// <summary>Seconds from the start of the phase until its first action.</summary>
    public float holderActivationDelay;

    /// <summary>The difficulties at which this phase is used; empty for all.</summary>
    public AIComplexity[] activeComplexities = [];
    public GorvakAction[] actions = [];

    /// <summary>Whether he looks sleepy in this phase.</summary>
    public bool isSleepy;

    internal bool IsFor(AIComplexity complexity)
        => activeComplexities.Length == 0 || activeComplexities.Contains(AIComplexity.Any) || activeComplexities.Contains(complexity);
}

/// <summary>An emotion of the giant, and the conditions under which he shows it.</summary>
public sealed class EmotionHolderConfig
{
    /// <summary>His facial expression.</summary>
    public EmotionType emotion;

    /// <summary>The emotion that the computer player sends to the other players at the same time, if any.</summary>
    public EmotionInfo? shown;

    /// <summary>What the giant says while he shows this emotion.</summary>
    public LocalizationKey says;
    public EmotionCondition[] conditions = [];

    public enum EmotionType
    {
        Cry,
        Good,
        Happy,
        Rage,
    }
}
