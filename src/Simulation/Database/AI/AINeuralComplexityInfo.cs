using KX.NN;
using VL2.Gameplay.Modules.AI;

namespace VL2.Database;

/// <summary>Settings of the AI whose neural networks have learned from matches of the best computer players.</summary>
public sealed class AINeuralComplexityInfo : AIComplexityInfo
{
    /// <summary>Seconds between decisions, and the most seconds that are added at random.</summary>
    public float checkTime = 1;
    public float hesitation = 0.3f;

    /// <inheritdoc cref="AI6SharedComplexityInfo.foresight"/>
    public float foresight;

    /// <summary>How sure the networks have to be, from 0 to 1, before the AI sends units, and before it upgrades a building.</summary>
    public float minValidFactor = 0.15f;
    public float minBuildFactor = 0.15f;

    /// <summary>The networks that decide whether one building sends units to another, and what share of its units it sends.</summary>
    public NeuralMemory? sending;
    public NeuralMemory? share;

    /// <summary>The network that decides whether to upgrade a building.</summary>
    public NeuralMemory? building;

    public override Algorithm GetAlgorithm() => Algorithm.Neural;
}

/// <summary>The weights of a trained neural network. The command "Tools apprentice" writes them.</summary>
public sealed class NeuralMemory : DataAsset
{
    /// <summary>The number of neurons in each layer.</summary>
    public int[] layers = [];

    /// <summary>The weights, layer by layer and row by row.</summary>
    public float[] weights = [];

    public static NeuralMemory Of(Neural network, int[] layers)
        => new() { layers = layers, weights = [.. network.weights.SelectMany(step => step.v)] };

    /// <summary>Creates a network with these weights.</summary>
    public Neural CreateNetwork()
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
