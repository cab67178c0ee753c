namespace Stage.Windows.Flows;

/// <summary>A way that was taken, and whether the window it started from was hidden.</summary>
public sealed record Transition(FlowEdge edge, bool hidesSource)
{
    /// <summary>Shows the window again that it started from, as it was shown before.</summary>
    internal Func<LayoutWindow?>? showSource { get; init; }

    /// <summary>How the player had come to that window.</summary>
    internal Transition? before { get; init; }
}
