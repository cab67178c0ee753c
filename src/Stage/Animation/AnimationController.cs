namespace Stage.Animation;

/// <summary>The states of an animated node, shared by all nodes that behave alike.</summary>
public sealed class AnimationController
{
    private readonly List<State> states = [];

    /// <summary>The first state added, in which animators start by default.</summary>
    public State first => states[0];

    public AnimationController Add(State state)
    {
        states.Add(state);
        return this;
    }

    public State? Find(string name) => states.Find(state => state.name == name);
}
