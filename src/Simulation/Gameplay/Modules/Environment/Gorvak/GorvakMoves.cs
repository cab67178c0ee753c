using KX;
using State = VL2.Gameplay.Modules.Environment.Gorvak.StateAnimationSequenceConfig.State;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>The giant's current movement.</summary>
public sealed class GorvakMoves(GorvakBoss gorvak)
{
    private readonly AnimationSequenceConfig sequencer = gorvak.config.sequencer;

    private ref Values values => ref gorvak.values.moves;

    /// <summary>The current movement; null if the giant has no movements.</summary>
    public StateAnimationSequenceConfig? current => values.sequence < sequencer.stateItems.Length ? sequencer.stateItems[values.sequence] : null;

    /// <summary>
    /// The index of the current part of the movement, and the seconds since the start of that part. When the movement is over, its last part is still
    /// the current one.
    /// </summary>
    public (int index, float time) part
    {
        get
        {
            var items = current!.sequenceItems;
            var (index, time) = (0, values.time);
            while (index < items.Length - 1 && time >= items[index].duration) time -= items[index++].duration;
            return (index, time);
        }
    }

    /// <summary>
    /// The progress of his skill: first until he throws it, then until it takes effect, both from 0 to 1; null if he doesn't cast one.
    /// </summary>
    internal (float strength, float flight)? spell
    {
        get
        {
            if (current is not { castTime: { } castTime, throwTime: var throwTime }) return null;
            var strength = time / float.Max(throwTime, float.Epsilon);
            var flight = (time - throwTime) / float.Max(castTime - throwTime, float.Epsilon);
            return (Arithmetic.Clamp01(strength), Arithmetic.Clamp01(flight));
        }
    }

    /// <summary>Seconds since the start of the movement.</summary>
    public float time => values.time;

    internal bool isOver => current == null || values.time >= current.duration;

    internal bool isCasting => values.time >= current?.castTime;

    /// <summary>Starts the movement for this state, or a random replacement for it.</summary>
    internal void Start(State state)
    {
        if ((sequencer.Find(Exchange(state)) ?? sequencer.Find(state)) is not { } sequence) return;
        values = new() { sequence = sequence };
        gorvak.battle.view.PlaySound(current!.sfx, null, gorvak.config.position);
        PlayPart();
    }

    internal void AdvanceTick(float deltaTime)
    {
        if (current is not { sequenceItems.Length: > 0 }) return;
        var before = part.index;
        values.time += deltaTime;
        if (part.index != before) PlayPart();
    }

    private void PlayPart()
    {
        if (current!.sequenceItems is { Length: > 0 } items) gorvak.battle.view.PlaySound(items[part.index].sfx, null, gorvak.config.position);
    }

    private State Exchange(State state)
    {
        var time = gorvak.battle.time.GetBattleTime();
        var sum = 0f;
        float? chance = null; // a random number is taken only if there is a matching rule
        foreach (var rule in sequencer.exchangeAnimationRules)
        {
            if (rule.stateFrom != state || rule.minimumPlayTime > time) continue;
            chance ??= gorvak.battle.random.GetFloat(0, 100);
            sum += rule.exchangePercent;
            if (sum >= chance) return rule.stateTo;
        }
        return state;
    }

    public struct Values
    {
        /// <summary>The index of the movement.</summary>
        public int sequence;

        /// <summary>Seconds since the start of the movement.</summary>
        public float time;
    }
}
