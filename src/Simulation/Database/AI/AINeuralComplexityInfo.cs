using KX.NN;
using VL2.Gameplay.Modules.AI;

namespace VL2.Database;

/// <summary>The opponent that has watched others play, and does what they would do.</summary>
public sealed class AINeuralComplexityInfo : AIComplexityInfo
{
    /// <summary>The seconds from one decision to the next, and by chance up to so many more.</summary>
    public float checkTime = 1;
    public float hesitation = 0.3f;

    /// <inheritdoc cref="AI6SharedComplexityInfo.foresight"/>
    public float foresight;

    /// <summary>How sure the opponent has to be before it sends somebody, and before it builds, from 0 to 1.</summary>
    public float minValidFactor = 0.15f;
    public float minBuildFactor = 0.15f;

    /// <summary>Whether to send anybody from one building to another, and which part of them.</summary>
    public NeuralMemory? sending;
    public NeuralMemory? share;

    /// <summary>Whether to make the next level of a building.</summary>
    public NeuralMemory? building;

    public override Algorithm GetAlgorithm() => Algorithm.Neural;
}

/// <summary>What a network has learned. "Tools apprentice" writes it.</summary>
public sealed class NeuralMemory : DataAsset
{
    /// <summary>How many cells each level has.</summary>
    public int[] layers = [];

    /// <summary>Level by level, row by row.</summary>
    public float[] weights = [];

    public static NeuralMemory Of(Neural network, int[] layers)
        => new() { layers = layers, weights = [.. network.weights.SelectMany(step => step.v)] };

    /// <summary>Makes a network that knows all this.</summary>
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
