using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Database.Map.TutorialActions;

/// <summary>One step of a lesson. All matches share it, so whatever changes while it runs is stored in the state of the match.</summary>
public abstract class TutorialAction
{
    /// <summary>Called in each tick until the step is done.</summary>
    /// <returns>Whether it is done.</returns>
    internal abstract bool Do(RunningStep step, float deltaTime);

    /// <summary>Limits where the player can send units while the step runs.</summary>
    /// <returns>Whether units may go from one building to another.</returns>
    internal virtual bool Allows(int from, int to) => true;

    /// <summary>While the step runs, orders to send units from fewer buildings than this are ignored.</summary>
    internal virtual int minBuildings => 1;

    /// <summary>Called when the step is skipped or stopped before it is done.</summary>
    internal virtual void Stop(RunningStep step) { }
}

/// <summary>A step that does something at once.</summary>
public abstract class ActingStep : TutorialAction
{
    internal sealed override bool Do(RunningStep step, float deltaTime)
    {
        Act(step);
        return true;
    }

    protected abstract void Act(RunningStep step);
}

/// <summary>A step that waits until something has happened. It has a time limit, because the match may take another course.</summary>
public abstract class WaitingStep : TutorialAction
{
    /// <summary>In seconds.</summary>
    public float atMost = 60;

    internal sealed override bool Do(RunningStep step, float deltaTime)
    {
        ref var memory = ref step.memory;
        memory.time += deltaTime;
        return step.eventsCount >= minTimes || memory.time >= atMost || IsReached(step);
    }

    /// <summary>Called for events while the step runs, and even before for events that may not happen again.</summary>
    /// <returns>Whether the step was waiting for this event.</returns>
    internal virtual bool IsWaitingFor(RunningStep step, in TutorialEvent tutorialEvent) => false;

    /// <summary>How often the awaited event has to happen.</summary>
    internal virtual int minTimes => 1;

    /// <summary>Whether the awaited state has been reached, for steps that don't need an event.</summary>
    protected virtual bool IsReached(RunningStep step) => false;
}
