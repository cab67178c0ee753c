using KX.Content;
using VL2.Database;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The giant's movements. A match takes its times from here, whoever shows them.</summary>
public sealed class AnimationSequenceConfig : DataAsset
{
    public StateAnimationSequenceConfig[] stateItems = [];

    /// <summary>When he meets the ground, in seconds after his defeat.</summary>
    public float fallTime;

    /// <summary>Which movements he exchanges for others now and then.</summary>
    public AnimationExchangeCondition[] exchangeAnimationRules = [];

    /// <returns>The index of the movement; none when he doesn't know such a one.</returns>
    internal int? Find(StateAnimationSequenceConfig.State state)
        => Array.FindIndex(stateItems, item => item.state == state) is >= 0 and var index ? index : null;
}

/// <summary>One movement, made of several.</summary>
public sealed class StateAnimationSequenceConfig
{
    public State state;
    public AnimationSequenceItem[] sequenceItems = [];
    public SoundId sfx;

    /// <summary>The seconds of all parts together. It is asked in each tick, so it mustn't allocate anything.</summary>
    public float duration
    {
        get
        {
            var sum = 0f;
            foreach (var item in sequenceItems) sum += item.duration;
            return sum;
        }
    }

    /// <summary>When a skill takes hold within the movement; none when it is only to be looked at.</summary>
    public float? castTime => FindCast() is var (time, item) ? time + item.castSkillTimeOffset : null;

    /// <summary>When he throws the skill, which is when that part of the movement begins.</summary>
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

    /// <summary>How many seconds the part takes.</summary>
    public float duration = 1;

    /// <summary>Whether he casts a skill in this part, and how many seconds after its beginning.</summary>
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

    /// <summary>From which second of the match on the movement can be exchanged.</summary>
    public float minimumPlayTime;
}
