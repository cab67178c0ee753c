using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;

namespace Simulation.Tests;

public class MatchingTests
{
    private static readonly PlayerData[] seats =
    [
        new() { player = new() { color = RaceInfo.PlayerColor.Player1 }, botOnly = true },
        new() { player = new() { color = RaceInfo.PlayerColor.Player2 }, botInfo = new() { heroInfo = new() { clientId = 5 }, defaultHeroLevel = 7 } },
        new() { player = new() { color = RaceInfo.PlayerColor.Player3 }, hero = new() { clientId = 6 } },
    ];

    [Theory]
    [InlineData(null, 1, new[] { 1, 3, 6 }, new[] { 2, 4, 2 })]
    [InlineData(2, 2, new[] { 1, 5, 3 }, new[] { 2, 7, 4 })]
    public void ComputerPlayersTakeAllSeatsButThePersons(int? seat, int own, int[] heroes, int[] levels)
    {
        var person = new Matching.UserInfo { id = 50 };
        var players = Matching.FillByDefault(new() { heroClientId = 3, heroLevel = 4 }, seats, person, new FirstAlways(), seat);
        Assert.Same(person, players[own].user);
        Assert.Equal([own], Enumerable.Range(0, 3).Where(i => !players[i].isBot));
        Assert.Equal(seats.Select(place => place.player!.color), players.Select(player => player.info.color));
        Assert.Equal(heroes, players.Select(player => player.user.hero.clientId));
        Assert.Equal(levels, players.Select(player => player.user.hero.level));
        Assert.Equal(3, players.Select(player => player.user.id).Distinct().Count());
    }

    [Fact]
    public void AllComputerPlayersCanBeGivenTheSameHero()
    {
        var parameters = new Matching.Parameters { aiHero = new() { clientId = 8 }, aiHeroLevel = 9 };
        var players = Matching.FillByDefault(parameters, seats, new(), new FirstAlways());
        Assert.Equal([(8, 9), (1, 1), (8, 9)], players.Select(player => (player.user.hero.clientId, player.user.hero.level)));
    }

    private sealed class FirstAlways : IRandomModule
    {
        public float GetFloat(float min, float max) => min;

        public int GetInt(int min, int max) => min;
    }
}
