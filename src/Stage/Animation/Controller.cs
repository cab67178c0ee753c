namespace Stage.Animation;

/// <summary>
/// Which states an animated node has and what leads from one to another. Written once and shared by all nodes that
/// behave alike.
/// </summary>
public sealed class Controller
{
    /// <summary>Leads to a state when its condition holds, from any state or from one only.</summary>
    public sealed record Transition(string to, Func<Animator, bool> condition, string? from);

    private readonly List<State> states = [];
    private readonly List<Transition> transitions = [];
    private readonly List<string> parameters = [];

    public IReadOnlyList<State> States => states;
    public IReadOnlyList<Transition> Transitions => transitions;
    public IReadOnlyList<string> Parameters => parameters;

    /// <summary>The first state added is the one an animator starts in.</summary>
    public Controller Add(State state)
    {
        states.Add(state);
        return this;
    }

    /// <summary>Declares a number or switch that code sets and conditions read.</summary>
    public Controller Parameter(string name)
    {
        parameters.Add(name);
        return this;
    }

    /// <summary>Firing the trigger leads to the state.</summary>
    public Controller Trigger(string name, string to, string? from = null)
    {
        if (!parameters.Contains(name)) parameters.Add(name);
        return When(animator => animator.TakeTrigger(name), to, from);
    }

    public Controller When(Func<Animator, bool> condition, string to, string? from = null)
    {
        transitions.Add(new Transition(to, condition, from));
        return this;
    }

    public State? Find(string name) => states.Find(state => state.name == name);
}
