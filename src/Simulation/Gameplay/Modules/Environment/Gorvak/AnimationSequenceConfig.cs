using KX.Content;
using VL2.Database;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The giant's movements. A match takes its times from here, whoever shows them.</summary>
public sealed class AnimationSequenceConfig : DataAsset
{
    public StateAnimationSequenceConfig[] stateItems = [];

    /// <summary>When he meets the ground, in seconds after his defeat.</summary>
    public float fallTime;

    /// <summary>Now and then he does something else instead.</summary>
    public AnimationExchangeCondition[] exchangeAnimationRules = [];

    /// <returns>Its index in the list; none when he doesn't know such a movement.</returns>
    internal int? Find(StateAnimationSequenceConfig.State state)
        => Array.FindIndex(stateItems, item => item.state == state) is >= 0 and var index ? index : null;
}

/// <summary>One movement, made of several.</summary>
public sealed class StateAnimationSequenceConfig
{
    public State state;
    public AnimationSequenceItem[] sequenceItems = [];
    public SoundId sfx;

    /// <summary>Asked in each tick, so it mustn't allocate anything.</summary>
    public float duration
    {
        get
        {
            var sum = 0f;
            foreach (var item in sequenceItems) sum += item.duration;
            return sum;
        }
    }

    /// <summary>When a skill takes hold within it; none when it is only to be looked at.</summary>
    public float? castTime => FindCast() is var (time, item) ? time + item.castSkillTimeOffset : null;

    /// <summary>When he throws it: that part of the movement begins.</summary>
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

    /// <summary>In seconds.</summary>
    public float duration = 1;

    /// <summary>In this part he casts a skill, so many seconds after its beginning.</summary>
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

        /// <summary>He sits where he has fallen, and looks after her.</summary>
        Sorrow,
    }
}

public struct AnimationExchangeCondition
{
    public StateAnimationSequenceConfig.State stateFrom;
    public StateAnimationSequenceConfig.State stateTo;
    public float exchangePercent;

    /// <summary>Not before so many seconds of the match.</summary>
    public float minimumPlayTime;
}
