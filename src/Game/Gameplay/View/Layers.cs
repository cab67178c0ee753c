using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Gameplay;

/// <summary>The layers of a match from the lowest to the highest. All except for the signs are in world coordinates, with y up.</summary>
/// <param name="signs">
/// The layer for signs: they lie over the world, but are scaled with the interface, so that they are readable at every zoom.
/// </param>
public sealed class Layers(MapCamera camera, Node signs)
{
    /// <summary>The depth of the most important signs, above all others.</summary>
    public const float AlarmDepth = -1;

    /// <summary>Everything on the ground, such as shadows, marks and tracks.</summary>
    public Node flat { get; } = camera.ground.flat;

    /// <summary>Everything that stands on the ground, such as buildings, units and trees. Things further down on the screen are in front.</summary>
    public SpriteBatch standing { get; } = camera.ground.standing;

    /// <summary>Everything that covers the land and the things on it, such as fog.</summary>
    public Node fog { get; } = camera.world.Add(new Node { name = "fog" });

    /// <summary>Things that nothing on the map hides, such as missiles, smoke and souls.</summary>
    public Node above { get; } = camera.world.Add(new Node { name = "above" });

    public Node signs { get; } = signs;
}
