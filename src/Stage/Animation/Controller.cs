namespace Stage.Animation;

/// <summary>The states of an animated node. Written once and shared by all nodes that behave alike.</summary>
public sealed class Controller
{
    private readonly List<State> states = [];

    /// <summary>The first state added is the one an animator starts in.</summary>
    public State first => states[0];

    public Controller Add(State state)
    {
        states.Add(state);
        return this;
    }

    public State? Find(string name) => states.Find(state => state.name == name);
}
