using KX.NN;

namespace Tools.Apprentice;

/// <summary>Training examples for a network: the inputs, and the right answers from 0 to 1.</summary>
internal sealed class NetworkExamples
{
    private readonly List<Vector> seen = [];
    private readonly List<Vector> done = [];

    public int count => seen.Count;

    /// <param name="input">Copied, since callers reuse their vectors.</param>
    public void Add(Vector input, float answer)
    {
        seen.Add(new([.. input.v]));
        done.Add(new([answer]));
    }

    public void Add(NetworkExamples others)
    {
        seen.AddRange(others.seen);
        done.AddRange(others.done);
    }

    /// <summary>Trains a network with all examples, in random order and with a falling learning rate.</summary>
    /// <returns>The average error of the answers after training.</returns>
    public double Train(Neural network, int rounds, float quickness)
    {
        var (input, results, chance) = (seen.ToArray(), done.ToArray(), new Random(1));
        for (var round = 0; round < rounds; round++)
        {
            var order = Enumerable.Range(0, count).ToArray();
            chance.Shuffle(order);
            network.Train([.. order.Select(i => input[i])], [.. order.Select(i => results[i])], quickness * (rounds - round) / rounds, eps: 0,
                epochs: 1);
        }
        return Enumerable.Range(0, count).Average(i => Math.Abs(network.Forward(input[i])[0] - results[i][0]));
    }
}
