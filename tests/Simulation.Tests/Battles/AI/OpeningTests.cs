using VL2.Database;
using VL2.Database.AI;
using static Simulation.Tests.Battles.AI.TestBots;
using static VL2.Database.RaceInfo;

namespace Simulation.Tests.Battles.AI;

public class OpeningTests
{
    private readonly TestMatch match = new TestMatch().Add(-400, 0, 1, 40).Add(0, 0, 0, 5).Add(0, 300, 0, 5).Add(400, 0, 2, 20);

    [Theory]
    [InlineData(0, 2, 0, "0, 7, 2; 0, 6, 1")] // both at the same time
    [InlineData(3, 2, 0, "")] // this building isn't the player's, so the situation is a different one
    [InlineData(0, 3, 0, "")] // an enemy has captured the target meanwhile
    [InlineData(0, 2, 3, "")] // the player had to pause until it was too late
    public void BotPlaysRecordedOpeningOnlyIfSituationMatches(int from, int to, float rest, string expected)
    {
        match.map.bot.openings.variants = [new()
        {
            color = PlayerColor.Player1,
            actions = [new DebutMove { time = 0.5f, from = [from], counts = [7], to = to },
                new DebutMove { time = 0.5f, from = [from], counts = [6], to = 1 }, new DebutMove { time = 60 }],
        }];
        var battle = Start(match, new AITamselComplexityInfo());
        ref var orders = ref battle.players.players[0].values.orders;
        orders.isDisabled = true;
        while (battle.time.GetBattleTime() < rest) battle.PlayFrame();
        orders.isDisabled = false;
        for (var frame = 0; frame < 20; frame++) battle.PlayFrame();
        Assert.Equal(expected, string.Join("; ", GetOrders(battle, "MoveUnits_RPC")));
    }

    /// <summary>A computer player that waits for a larger army doesn't attack a neighbour who could be defeated at once.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(0.99f, false)]
    public void AComputerPlayerThatGathersAnArmyDoesntAttack(float gathering, bool attacks)
    {
        var neighbours = new TestMatch().Add(-300, 0, 1, 40).Add(300, 0, 2, 5);
        var battle = Start(neighbours, new AI6ComplexityInfo
        {
            worth = worth, shared = new() { attackDistanceSafety = 0 }, customAI = new AI6TemperMind { gathering = [gathering] },
        });
        for (var frame = 0; frame < 300; frame++) battle.PlayFrame();
        Assert.Equal(attacks, GetOrders(battle, "MoveUnits_RPC").Count > 0);
    }

    /// <summary>More than 5 seconds after a wave of 20 seconds, the route is too long to arrive before the next wave.</summary>
    [Fact]
    public void WaveMindSendsUnitsOnlyBetweenWaves()
    {
        match.map.environment.autoSkills.skillSplines.Add(new() { emitPeriod = 20 });
        var battle = Start(match, new AI6ComplexityInfo { worth = worth, shared = new(), customAI = new AI6WaveMind() });
        var start = new List<float>();
        battle.units.onSendGroup += group => start.Add(battle.time.GetBattleTime() % 20);
        for (var frame = 0; frame < 1500; frame++) battle.PlayFrame();
        Assert.NotEmpty(start);
        Assert.All(start, second => Assert.InRange(second, 2, 16));
    }
}
