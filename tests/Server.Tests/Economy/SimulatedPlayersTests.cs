using Tools.Players;
using VL2.ServerApi;

namespace Server.Tests.Economy;

public sealed class SimulatedPlayersTests
{
    /// <summary>Simulated players only send requests that the game would offer them, so a refusal throws.</summary>
    [Fact]
    public void SimulatedPlayersProgressEachWeekWithoutDebts()
    {
        using var simulatedPlayers = new SimulatedPlayers(2);
        foreach (var player in simulatedPlayers.players) Assert.Equal(0, CountSteps(player));
        for (var week = 0; week < 5; week++)
        {
            var before = simulatedPlayers.players.Select(CountSteps).ToArray();
            for (var day = 0; day < 7; day++) simulatedPlayers.Live();
            foreach (var (index, player) in simulatedPlayers.players.Index())
            {
                Assert.True(CountSteps(player) > before[index], $"A {player.kind.name} player came no further in week {week + 1}");
                Assert.All(player.person.balance, part => Assert.True(part.Value >= 0, $"{part.Value} {part.Key}"));
            }
        }
    }

    /// <summary>The owner of a server can close each feature for good. Whatever the game then still offers must not be refused.</summary>
    [Theory]
    [InlineData(FeatureId.Shop)]
    [InlineData(FeatureId.Season)]
    [InlineData(FeatureId.Gear)]
    public void SimulatedPlayersDontUseClosedFeatures(FeatureId closed)
    {
        using var simulatedPlayers = new SimulatedPlayers(1);
        var feature = simulatedPlayers.players[0].economy.start.Find(closed)!;
        (feature.matches, feature.earlier) = (1_000_000_000, null);
        for (var day = 0; day < 10; day++) simulatedPlayers.Live();
    }

    /// <summary>Without a habit for it, the effect of a new feature on the economy isn't simulated.</summary>
    [Fact]
    public void HabitListContainsEveryHabitClass()
        => Assert.Equal(typeof(Habit).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Habit))).ToHashSet(),
            Habit.all.Select(habit => habit.GetType()).ToHashSet());

    /// <summary>Counts everything that a player has bought to get stronger.</summary>
    private static int CountSteps(Tools.Players.Player player)
        => player.person.heroes.Sum(hero => hero.level - 1) + player.person.cards.Sum(card => card.level - 1);
}
