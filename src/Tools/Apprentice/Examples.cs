using KX.NN;

namespace Tools.Apprentice;

/// <summary>What somebody has seen again and again, and what was done then, from 0 for "no" to 1 for "yes".</summary>
internal sealed class Examples
{
    private readonly List<Vector> seen = [];
    private readonly List<Vector> done = [];

    public int count => seen.Count;

    /// <param name="input">What was seen. It is copied, since eyes use theirs again.</param>
    public void Add(Vector input, float answer)
    {
        seen.Add(new([.. input.v]));
        done.Add(new([answer]));
    }

    public void Add(Examples others)
    {
        seen.AddRange(others.seen);
        done.AddRange(others.done);
    }

    /// <summary>Teaches a network all examples, in another order each round, and more and more carefully.</summary>
    /// <returns>How far the answers are off in the end, on average.</returns>
    public double Teach(Neural network, int rounds, float quickness)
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
