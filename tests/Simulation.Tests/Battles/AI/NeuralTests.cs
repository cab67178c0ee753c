using KX.NN;
using VL2.Database;
using static Simulation.Tests.Battles.AI.TestBots;

namespace Simulation.Tests.Battles.AI;

public class NeuralTests
{
    private static readonly int[] layers = [3, 6, 1];

    /// <summary>The network learns XOR, which a single neuron can't. The third input is always 1.</summary>
    [Fact]
    public void NetworkLearnsXorAndIsRestoredFromMemory()
    {
        Vector[] seen = [new([0, 0, 1]), new([0, 1, 1]), new([1, 0, 1]), new([1, 1, 1])];
        Vector[] wanted = [new([0]), new([1]), new([1]), new([0])];
        var network = new Neural(layers, seed: 1, ActivatorFunction.Sig);
        network.Train(seen, wanted, alpha: 0.5f, eps: 1e-7f, epochs: 20_000);
        var again = NeuralMemory.Of(network, layers).CreateNetwork();
        foreach (var (question, answer) in seen.Zip(wanted))
        {
            Assert.Equal(answer[0], network.Forward(question)[0], 0.1);
            Assert.Equal(network.Forward(question)[0], again.Forward(question)[0]);
        }
    }

    [Theory]
    [InlineData(ActivatorFunction.Sig, 0.5f)]
    [InlineData(ActivatorFunction.Tanh, 0)]
    [InlineData(ActivatorFunction.ReLU, 0)]
    public void ZeroInputsReturnActivatorValueAtZero(ActivatorFunction function, float expected)
        => Assert.Equal(expected, new Neural([2, 1], seed: 1, function).Forward(new([0, 0]))[0]);

    /// <summary>The stored network always says yes, so the nearest target is as good as any, and all available units go there.</summary>
    [Fact]
    public void AComputerPlayerDoesWhatItsNetworkSays()
    {
        var match = new TestMatch().Add(-400, 0, 1, 40).Add(0, 0, 0, 5).Add(400, 0, 2, 20);
        var always = new NeuralMemory { layers = [18, 1], weights = [5, .. new float[17]] };
        var battle = Start(match, new AINeuralComplexityInfo { sending = always });
        Assert.Matches(@"^0, 4\d, 1$", PlayUntil(battle, "MoveUnits_RPC"));
    }

    /// <summary>The network must not need training to know that a building will be lost.</summary>
    [Fact]
    public void BotEvacuatesBuildingBeforeMapShrinks()
    {
        var match = new TestMatch().Add(-600, 0, 1, 20).Add(0, 0, 1, 2).Add(500, 0, 2, 50);
        match.map.environment.battleRoyal = new()
        {
            startPositions = [new() { rect = new(0, 0, 2000, 1000), durationInTicks = 300, durationToNext = 1, nextIndex = 0 }],
            points = [new() { rect = new(300, 0, 1000, 1000), nextIndex = -1 }],
        };
        Assert.Matches(@"^0, 2\d, 1$", PlayUntil(Start(match, new AINeuralComplexityInfo { foresight = 15 }), "MoveUnits_RPC"));
    }
}
