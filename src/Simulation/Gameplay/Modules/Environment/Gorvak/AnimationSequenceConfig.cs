using KX.Content;
using VL2.Database;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The giant's movements. Their durations also determine when his actions take effect.</summary>
public sealed class AnimationSequenceConfig : DataAsset
{
    public StateAnimationSequenceConfig[] stateItems = [];

    /// <summary>When he hits the ground, in seconds after his defeat.</summary>
    public float fallTime;

    /// <summary>Rules for occasionally replacing a movement by another one.</summary>
    public AnimationExchangeCondition[] exchangeAnimationRules = [];

    /// <returns>The index of the movement, or null if there is none.</returns>
    internal int? Find(StateAnimationSequenceConfig.State state)
        => Array.FindIndex(stateItems, item => item.state == state) is >= 0 and var index ? index : null;
}

/// <summary>A movement, made up of one or more parts.</summary>
public sealed class StateAnimationSequenceConfig
{
    public State state;
    public AnimationSequenceItem[] sequenceItems = [];
    public SoundId sfx;

    /// <summary>The total duration in seconds. Called in each tick, so it must not allocate memory.</summary>
    public float duration
    {
        get
        {
            var sum = 0f;
            foreach (var item in sequenceItems) sum += item.duration;
            return sum;
        }
    }

    /// <summary>Seconds from the start of the movement until the giant's skill takes effect; null if he doesn't cast one.</summary>
    public float? castTime => FindCast() is var (time, item) ? time + item.castSkillTimeOffset : null;

    /// <summary>Seconds from the start of the movement until the giant throws his skill; 0 if he doesn't cast one.</summary>
    public float throwTime => FindCast()?.time ?? 0;

    private (float time, AnimationSequenceItem item)? FindCast()
    {
        var time = 0f;
        foreach (var item in sequenceItems)
        {
            if (item.castSkill) return (time, item);
            time += item.duration;
        }
        return null;
    }

    public enum State
    {
        None,
        Idle,
        Cast,
        Cast2,
        Laugh,
        Death,
    }
}

public struct AnimationSequenceItem()
{
    public Animation animation;

    /// <summary>The duration of the part in seconds.</summary>
    public float duration = 1;

    /// <summary>Whether the giant casts a skill in this part, and the seconds from the start of the part until the skill takes effect.</summary>
    public bool castSkill;
    public float castSkillTimeOffset;
    public SoundId sfx;

    public enum Animation
    {
        Idle,
        Laugh,
        Roll,
        RollLong,
        Cast,
        CastLong,
        Resentment,
        Death,

        /// <summary>He sits sadly where he has fallen.</summary>
        Sorrow,
    }
}

public struct AnimationExchangeCondition
{
    public StateAnimationSequenceConfig.State stateFrom;
    public StateAnimationSequenceConfig.State stateTo;
    public float exchangePercent;

    /// <summary>The match time in seconds from which on the movement can be replaced.</summary>
    public float minimumPlayTime;
}
