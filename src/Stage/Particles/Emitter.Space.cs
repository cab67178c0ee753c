using KX;
using Stage.Scene;

namespace Stage.Particles;

// Particles that stay in the world while their emitter moves on.
public sealed partial class Emitter
{
    public SimulationSpace simulationSpace { get; set; }

    /// <summary>From the emitter's own space to the world: what its camera sees, or the whole tree.</summary>
    private Transform2D WayToWorld()
    {
        var way = Transform2D.identity;
        for (Node node = this; node.parent is { } above and not Camera; node = above) way = node.localTransform.Of(way);
        return way;
    }

    private (Vector2 position, Vector2 velocity) ToWorld(Vector2 position, Vector2 velocity)
    {
        var way = WayToWorld();
        return (way.Apply(position), way.Apply(velocity) - way.Apply(Vector2.zero));
    }
}
