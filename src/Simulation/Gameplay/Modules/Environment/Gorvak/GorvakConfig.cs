using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Camera;
using VL2.Managers;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The giant who fights beside the computer player of a map: where he sits, what he does when, and how he takes it.</summary>
public sealed class GorvakConfig
{
    public bool isEnabled;

    /// <summary>The middle of his platform.</summary>
    public Vector2 position;

    /// <summary>The size of his picture on the map, which is 540 units high at 1.</summary>
    public float size = 1.25f;

    /// <summary>Where he has locked up the goose. Without a cage she sits on his head and sings.</summary>
    public Vector2? cage;

    /// <summary>The phases of his script.</summary>
    public ActionsHolderConfig[] actionHolders = [];

    /// <summary>The seconds after an emotion in which he shows no other.</summary>
    public float emotionsCooldown = 6;
    public EmotionHolderConfig[] emotionHolders = [];

    /// <summary>How he moves, and how long that takes.</summary>
    public AnimationSequenceConfig sequencer = new();

    /// <summary>What is heard when the player holds more beacons than ever before.</summary>
    public SoundId platformBreakingSound;
    public CameraShakeInfo? platformBreakingShake;

    /// <summary>How many seconds the end of the match is still seen after his last movement.</summary>
    public float playerEndGameAdditionalAnimationDuration = 1;
}

/// <summary>A phase of the giant's script. Its actions take turns until the next phase begins.</summary>
public sealed class ActionsHolderConfig
{
    /// <summary>When the phase begins, in seconds of the match.</summary>
    public float startsFrom;

    /// <summary>The seconds before the first action.</summary>
    public float holderActivationDelay;

    /// <summary>The difficulties that have this phase; without any all have it.</summary>
    public AIComplexity[] activeComplexities = [];
    public GorvakAction[] actions = [];

    /// <summary>Whether he does it all with half an eye.</summary>
    public bool isSleepy;

    internal bool IsFor(AIComplexity complexity)
        => activeComplexities.Length == 0 || activeComplexities.Contains(AIComplexity.Any) || activeComplexities.Contains(complexity);
}

/// <summary>An emotion that the giant shows as soon as all conditions hold.</summary>
public sealed class EmotionHolderConfig
{
    /// <summary>What is seen in his face.</summary>
    public EmotionType emotion;

    /// <summary>What his side shows the others with it, if anything.</summary>
    public EmotionInfo? shown;

    /// <summary>What he says with it.</summary>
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
