using KX.NN;

namespace VL2.Database;

/// <summary>What a network has learned. "Tools apprentice" writes it.</summary>
public sealed class NeuralMemory : DataAsset
{
    /// <summary>How many cells each level has.</summary>
    public int[] layers = [];

    /// <summary>Level by level, row by row.</summary>
    public float[] weights = [];

    public static NeuralMemory Of(Neural network, int[] layers)
        => new() { layers = layers, weights = [.. network.weights.SelectMany(step => step.v)] };

    /// <summary>A network that knows all this.</summary>
    public Neural Recall()
    {
        var network = new Neural(layers, seed: 1, ActivatorFunction.Sig);
        var rest = weights.AsSpan();
        foreach (var step in network.weights)
        {
            rest[..step.v.Length].CopyTo(step.v);
            rest = rest[step.v.Length..];
        }
        return network;
    }
}
