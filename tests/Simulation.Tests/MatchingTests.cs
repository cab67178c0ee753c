/*
 * Checks how FillByDefault puts one person on a seat and computer players on the others. The
 * result keeps the order of the seats, and the tests tell the person by isBot being false. The
 * seat is either given or drawn with the seed.
 */
using VL2.Database;
using VL2.Managers.Multiplayer;

namespace Simulation.Tests;

public class MatchingTests
{
    /// <summary>
    /// The three kinds of seat: for computer players only, with a hero and level prepared for a
    /// computer player, and with a hero of its own.
    /// </summary>
    private static readonly PlayerData[] seats =
    [
        new() { player = new() { color = RaceInfo.PlayerColor.Player1 }, botOnly = true },
        new()
        {
            player = new() { color = RaceInfo.PlayerColor.Player2 }, botInfo = new() { heroInfo = new() { clientId = 5 }, defaultHeroLevel = 7 },
        },
        new() { player = new() { color = RaceInfo.PlayerColor.Player3 }, hero = new() { clientId = 6 } },
    ];

    /// <summary>
    /// The person brings hero 3 at level 4, which replaces what the seat has. On seat 2, hero 6
    /// gives way to 3, and seat 1 falls back to its prepared hero 5 at level 7. Seats without a
    /// level get 2.
    /// </summary>
    [Theory]
    [InlineData(1, new[] { 1, 3, 6 }, new[] { 2, 4, 2 })]
    [InlineData(2, new[] { 1, 5, 3 }, new[] { 2, 7, 4 })]
    public void ComputerPlayersTakeAllSeatsButThePersons(int own, int[] heroes, int[] levels)
    {
        var userInfo = new Matching.UserInfo { id = 50 };
        var players = Matching.FillByDefault(new() { heroClientId = 3, heroLevel = 4 }, seats, userInfo, seed: 1, own);
        Assert.Same(userInfo, players[own].user);
        Assert.Equal([own], Enumerable.Range(0, 3).Where(i => !players[i].isBot));
        Assert.Equal(seats.Select(seat => seat.player!.color), players.Select(player => player.info.color));
        Assert.Equal(heroes, players.Select(player => player.user.hero.clientId));
        Assert.Equal(levels, players.Select(player => player.user.hero.level));
        Assert.Equal(3, players.Select(player => player.user.id).Distinct().Count());
    }

    [Fact]
    public void AllComputerPlayersCanBeGivenTheSameHero()
    {
        var parameters = new Matching.Parameters { aiHero = new() { clientId = 8 }, aiHeroLevel = 9 };
        var players = Matching.FillByDefault(parameters, seats, new(), seed: 1, seat: 1);
        // The common hero goes before hero 6 of the last seat. The person has chosen nothing and
        // gets hero 1 at level 1.
        Assert.Equal([(8, 9), (1, 1), (8, 9)], players.Select(player => (player.user.hero.clientId, player.user.hero.level)));
    }

    [Fact]
    public void AnySeatForPeopleIsAsLikelyAsTheOthers()
    {
        // Seat 0 is closed to people, which leaves four open ones.
        PlayerData[] table = [.. seats, seats[1], seats[2]];
        var taken = Enumerable.Range(1, 4000)
            .CountBy(seed => Array.FindIndex(Matching.FillByDefault(new(), table, new(), seed), player => !player.isBot));
        Assert.Equal([1, 2, 3, 4], taken.Select(seat => seat.Key).Order());
        // 4000 seeds over 4 seats make about 1000 each; a fifth more or less is allowed.
        Assert.All(taken, seat => Assert.InRange(seat.Value, 800, 1200));
    }
}
