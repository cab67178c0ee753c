namespace KX;

/// <summary>A finite state machine. A trigger is ignored if it has no transition from the current state.</summary>
public sealed class SimpleFsm<TState, TTrigger, TArgs>(TState initialState) where TState : notnull where TTrigger : notnull
{
    private readonly Dictionary<(TState from, TTrigger trigger), (TState to, Action<TArgs>? action)> transitions = [];
    private readonly Dictionary<TState, Action<TArgs>> enterHandlers = [], exitHandlers = [];
    private readonly Queue<(TTrigger trigger, TArgs args)> waiting = new();
    private bool isSwitching;

    public TState currentState { get; private set; } = initialState;

    /// <param name="action">Called last, after the enter handler of the new state.</param>
    public SimpleFsm<TState, TTrigger, TArgs> AddTransition(TState from, TState to, TTrigger trigger, Action<TArgs>? action = null)
    {
        transitions.Add((from, trigger), (to, action));
        return this;
    }

    public SimpleFsm<TState, TTrigger, TArgs> SetStateEnterHandler(TState state, Action<TArgs> handler)
    {
        enterHandlers[state] = handler;
        return this;
    }

    public SimpleFsm<TState, TTrigger, TArgs> SetStateExitHandler(TState state, Action<TArgs> handler)
    {
        exitHandlers[state] = handler;
        return this;
    }

    /// <summary>
    /// Runs the transition of a trigger. If a handler sets another trigger, that one waits until all handlers of the running transition have been
    /// called. If a handler throws, the machine stays in the new state.
    /// </summary>
    public void SetTrigger(TTrigger trigger, TArgs args)
    {
        if (!transitions.ContainsKey((currentState, trigger))) return;
        waiting.Enqueue((trigger, args));
        if (isSwitching) return;
        isSwitching = true;
        try
        {
            while (waiting.TryDequeue(out var next)) Switch(next.trigger, next.args);
        }
        finally
        {
            waiting.Clear();
            isSwitching = false;
        }
    }

    private void Switch(TTrigger trigger, TArgs args)
    {
        if (!transitions.TryGetValue((currentState, trigger), out var transition)) return;
        var before = currentState;
        currentState = transition.to;
        exitHandlers.GetValueOrDefault(before)?.Invoke(args);
        enterHandlers.GetValueOrDefault(currentState)?.Invoke(args);
        transition.action?.Invoke(args);
    }
}
