using Stage.Drawing;
using Stage.Scene;

namespace KX;

/// <summary>
/// Draws all that is small and plentiful in a battle: units, shadows, souls, effects. Nothing added stays: whoever has
/// something to show adds it in every frame, after <see cref="ResetCounter"/>.
/// </summary>
public sealed class FSREngineRenderer : Node
{
    private readonly Swarm[] layers;

    public FSREngineRenderer(int layersCount = 3)
    {
        layers = new Swarm[System.Math.Max(1, layersCount)];
        for (var i = 0; i < layers.Length; i++) layers[i] = Add(new Swarm { name = $"layer {i}", sortsByDepth = true });
    }

    /// <summary>
    /// From the lowest to the highest. A node added to a layer, such as a house, stands among its units by its depth; a layer
    /// added to another node is drawn there.
    /// </summary>
    public IReadOnlyList<Swarm> Layers => layers;

    /// <summary>Starts a frame: nothing is to be seen.</summary>
    public void ResetCounter()
    {
        foreach (var layer in layers) layer.Clear();
    }

    /// <summary>Shows a picture in this frame. Layers that don't exist show nothing.</summary>
    public void AddData(int layer, in Quad quad)
    {
        if ((uint)layer < (uint)layers.Length) layers[layer].Add(quad);
    }
}
