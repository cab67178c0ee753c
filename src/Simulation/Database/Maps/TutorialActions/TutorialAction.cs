using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Database.Map.TutorialActions;

/// <summary>One step of a lesson. All matches share it: what it remembers while it is at work stands in their state.</summary>
public abstract class TutorialAction
{
    /// <summary>Called in each tick until the step is done.</summary>
    /// <returns>Whether it is.</returns>
    internal abstract bool Do(RunningStep at, float deltaTime);

    /// <summary>While the step is at work the player can only give orders that serve it.</summary>
    /// <returns>Whether soldiers may go from one building to another.</returns>
    internal virtual bool Allows(int from, int to) => true;

    /// <summary>From how many buildings an order must send while the step is at work: one from fewer sends nobody.</summary>
    internal virtual int leastBuildings => 1;

    /// <summary>The chapter ends before the step is done.</summary>
    internal virtual void Stop(RunningStep at) { }
}

/// <summary>Does something at once.</summary>
public abstract class ActingStep : TutorialAction
{
    internal sealed override bool Do(RunningStep at, float deltaTime)
    {
        Act(at);
        return true;
    }

    protected abstract void Act(RunningStep at);
}

/// <summary>Holds its chapter until something has happened, but never for good: a match can go otherwise.</summary>
public abstract class WaitingStep : TutorialAction
{
    /// <summary>In seconds.</summary>
    public float atMost = 60;

    internal sealed override bool Do(RunningStep at, float deltaTime)
    {
        ref var memory = ref at.memory;
        memory.time += deltaTime;
        return at.deeds >= leastTimes || memory.time >= atMost || IsSo(at);
    }

    /// <summary>Something has happened while the step is at work, or before if it can't happen again.</summary>
    /// <returns>Whether it was that for which the step waits.</returns>
    internal virtual bool Hears(RunningStep at, in LessonNews news) => false;

    /// <summary>How often it has to happen.</summary>
    internal virtual int leastTimes => 1;

    /// <summary>What needn't happen, since it can be seen at any time.</summary>
    protected virtual bool IsSo(RunningStep at) => false;
}
