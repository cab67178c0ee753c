using Stage.Scene;

namespace Stage.Animation;

/// <summary>A state of an animated node: its pose over time, and callbacks at certain moments.</summary>
/// <param name="name">The name by which code finds the state.</param>
/// <param name="length">In seconds.</param>
/// <param name="loop">Whether the state starts over instead of ending.</param>
/// <param name="next">The name of the state that follows; null if none does.</param>
/// <param name="pose">Puts the node into its pose at a progress from 0 to 1.</param>
public sealed record State(string name, float length, bool loop = false, string? next = null, Action<Node, float>? pose = null)
{
    public Action<Node>? onEnter { get; init; }

    /// <summary>Callbacks, each with the progress from 0 to 1 at which it is called. They must be in ascending order.</summary>
    public (float at, Action<Node> notice)[] moments { get; init; } = [];
}
