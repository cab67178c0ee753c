using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gameplay;

/// <summary>Where the pictures of a match belong, from the lowest to the highest. All but the signs lie in the world, with y up.</summary>
/// <param name="signs">Signs lie over the world but in the size of the interface, so that they can be read at every zoom.</param>
public sealed class Layers(MapCamera camera, Node signs)
{
    /// <summary>The depth of a sign that nobody may overlook: no other lies above it.</summary>
    public const float AlarmDepth = -1;

    /// <summary>What lies on the ground: shadows, marks, traces.</summary>
    public Node flat { get; } = camera.ground.flat;

    /// <summary>Buildings, units and trees, the lower in front of the higher.</summary>
    public Swarm standing { get; } = camera.ground.standing;

    /// <summary>What the player doesn't see of the land and of all that stands on it.</summary>
    public Node fog { get; } = camera.world.Add(new Node { name = "fog" });

    /// <summary>What flies, and what must not be hidden.</summary>
    public Node above { get; } = camera.world.Add(new Node { name = "above" });

    public Node signs { get; } = signs;
}
