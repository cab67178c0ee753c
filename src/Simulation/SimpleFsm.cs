using KX;

namespace VL2;

/// <summary>
/// A state machine driven by triggers. A trigger raised by a handler waits until the running switch is complete,
/// so nobody sees half of one. Triggers that the current state does not know are ignored.
/// </summary>
public partial class SimpleFsm<TStateId, TTriggerId, TTransitionArgs>(
    Action<TStateId, TStateId, TTriggerId>? onStateSwitched = null)
    where TStateId : notnull where TTriggerId : notnull
{
    private readonly SimpleDictionary<TStateId, State> states = [];
    private readonly Queue<(TTriggerId trigger, TTransitionArgs args)> transitionsQuery = new();
    private bool isStarted;
    private bool transitionStarted;

    /// <summary>The default of its type until the first start.</summary>
    public TStateId currentState { get; private set; } = default!;

    public SimpleFsm<TStateId, TTriggerId, TTransitionArgs> AddTransition(
        TStateId from, TStateId to, TTriggerId trigger, Action<TTransitionArgs>? action = null)
    {
        states.GetOrCreateValue(to);
        var state = states.GetOrCreateValue(from);
        state.AddTrigger(trigger, to);
        state.AddTransitionHandler(trigger, action);
        return this;
    }

    public SimpleFsm<TStateId, TTriggerId, TTransitionArgs> SetStateEnterHandler(
        TStateId state, Action<TTransitionArgs>? handler)
    {
        states.GetOrCreateValue(state).SetOnEnterHandler(handler);
        return this;
    }

    public SimpleFsm<TStateId, TTriggerId, TTransitionArgs> SetStateExitHandler(
        TStateId state, Action<TTransitionArgs>? handler)
    {
        states.GetOrCreateValue(state).SetOnExitHandler(handler);
        return this;
    }

    /// <summary>Enters the first state; only its enter handler hears of it.</summary>
    public SimpleFsm<TStateId, TTriggerId, TTransitionArgs> StartWith(TStateId initialState, TTransitionArgs args)
    {
        if (isStarted) throw new InvalidOperationException("Fsm is already started");
        isStarted = true;
        if (!states.TryGetValue(initialState, out var state))
            throw new InvalidOperationException($"There is no state with id {initialState}. Try to add it before.");
        currentState = initialState;
        state.RaiseOnEnter(args);
        return this;
    }

    /// <summary>Allows another start. Triggers go on working.</summary>
    public void Stop() => isStarted = false;

    public void SetTrigger(TTriggerId trigger, TTransitionArgs args)
    {
        if (!states[currentState].TryGetTrigger(trigger, out _)) return;
        transitionsQuery.Enqueue((trigger, args));
        if (transitionStarted) return;

        transitionStarted = true;
        try
        {
            while (transitionsQuery.TryDequeue(out var next))
                if (states[currentState].TryGetTrigger(next.trigger, out var target))
                    SwitchState(target, next.trigger, next.args);
        }
        finally
        {
            // After a handler's error the machine must still work, without the triggers that belonged to the failed switch.
            transitionsQuery.Clear();
            transitionStarted = false;
        }
    }

    private void SwitchState(TStateId targetState, TTriggerId withTrigger, TTransitionArgs args)
    {
        var previousState = currentState;
        var previous = states[previousState];
        currentState = targetState;

        previous.RaiseOnExit(args);
        states[targetState].RaiseOnEnter(args);
        if (previous.TryGetTransitionTo(withTrigger, out var action)) action?.Invoke(args);
        onStateSwitched?.Invoke(previousState, targetState, withTrigger);
    }
}
