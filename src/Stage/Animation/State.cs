using Stage.Scene;

namespace Stage.Animation;

/// <summary>A state of an animated node: how the node looks at each moment of it, from 0 to 1, and what happens on the way.</summary>
/// <param name="name">What code calls it.</param>
/// <param name="length">In seconds.</param>
/// <param name="loop">Whether it starts over instead of ending.</param>
/// <param name="next">The state that follows its end; without one it stays at its last moment.</param>
/// <param name="pose">Sets the node's place, size or colour for a moment from 0 to 1.</param>
public sealed record State(string name, float length, bool loop = false, string? next = null, Action<Node, float>? pose = null)
{
    public Action<Node>? onEnter { get; init; }

    /// <summary>Things that happen at moments from 0 to 1, in their order.</summary>
    public (float at, Action<Node> notice)[] moments { get; init; } = [];
}
