/*
 * Checks the loan of levels for a hero whose rating is far ahead of its level: what it costs, when
 * it is offered and which battles use it up. The constructor prepares such a hero, Raise borrows
 * levels through the player's call, and Return reports to the server that a battle at the borrowed
 * level has begun. The opponent property asks the server again at each access, so the assertions
 * see the state after the step before them.
 */
using Server.Battles.Matchmaking;
using Server.People;
using Server.Tests.Battles.Played;
using Server.Tests.People;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles.Matchmaking;

/// <summary>Tests with a player whose hero has won much but has a low level.</summary>
public sealed class BorrowedLevelsTests
{
    private readonly PlayerSimulation simulation = new();

    /// <summary>
    /// Three gems pay for one loan at the price of 2, but not for two.
    /// </summary>
    public BorrowedLevelsTests()
        => simulation.Change(person => (person.heroes[0].rating, person.heroes[0].level, person.balance[Currency.Gems]) = (575, 18, 3));

    private int hero => simulation.profile.heroes![0].clientId;

    private OpponentInfoResponseTO opponent => simulation.player.Call(Calls.Matches.GetOpponentStrength, new OpponentInfoTO { heroId = hero });

    /// <summary>
    /// The first loan of a day is free, a further one costs gems, and there can't be a second while
    /// one is still open.
    /// </summary>
    [Fact]
    public void HeroFarBehindCanBorrowLevelsOnceADayForFree()
    {
        Assert.Equal((24, 24, 0), (opponent.opponentMaxLevel, opponent.raiseLevel, opponent.cost!.Length));
        Assert.Equal(24, Raise());
        // A raise level of 0 means that there is nothing to borrow at the moment.
        Assert.Equal((true, 0), (opponent.boosted, opponent.raiseLevel));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Matches.BorrowLevels, new BuyRaiseBattleHeroTO { heroId = hero }));

        Return();
        Assert.Equal(2, Assert.Single(opponent.cost!).currency.count);
        Raise();
        Assert.Equal(1, simulation[Currency.Gems]);
        Return();
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, simulation.player.Fail(Calls.Matches.BorrowLevels, new BuyRaiseBattleHeroTO { heroId = hero }));
        // A new day makes the loan free again, although the last gem wouldn't have paid for it.
        simulation.PassDays(1);
        Assert.Empty(opponent.cost!);
        // One level more than at the start is enough to end the offer, even with the free loan of
        // the day unused.
        simulation.Change(person => person.heroes[0].level = 19);
        Assert.Equal(0, opponent.raiseLevel);
    }

    /// <summary>While the player meets others, borrowed levels can stay unused for so long that the hero's own level rises.</summary>
    [Fact]
    public void LevelsCanBeBorrowedAgainAfterTheHeroHasCaughtUp()
    {
        Raise();
        // Sets the borrowed level to the hero's own 18. The entry still exists, but it no longer
        // raises anything and must not block a new loan.
        simulation.Change(person => person.borrowedLevels[person.heroes[0].clientId] = 18);
        Assert.Equal((false, 24), (opponent.boosted, opponent.raiseLevel));
        Assert.Equal(24, Raise());
    }

    /// <summary>In matches with other people, borrowed levels stay unused until the next battle.</summary>
    [Fact]
    public async Task BorrowedLevelsCountOnlyAgainstComputerPlayers()
    {
        Raise();
        var parameters = new Matching.Parameters { matcher = (int)BattleType.Rating, exact = RulesHash.Current, heroClientId = hero };
        var own = simulation.player.server.matches.ReadSeeker(simulation.player.id, parameters)!;
        var composer = new MatchComposer(SeededMatch.records, simulation.economy, new(1));
        // Alone, the player meets computer players, and the hero fights with the borrowed 24.
        Assert.Equal(24, Find(composer.Compose([own])).level);
        var other = new PlayerSimulation(simulation);
        other.Play();
        var together = Find(composer.Compose([own, simulation.player.server.matches.ReadSeeker(other.player.id, parameters)!]));
        // With another person the level is even below the hero's own 18, so the loan had no
        // effect.
        Assert.True(together.level < 18);

        // This battle didn't use the borrowed level, so the loan must survive its start. Return
        // then reports level 24, which ends it.
        await simulation.player.server.ReturnLevels(simulation.player.id, together);
        Assert.True(opponent.boosted);
        Return();
        Assert.False(opponent.boosted);

        Matching.HeroChoice Find(Matching.Result match) => match.connectedPlayers.Single(player => player.user.id == simulation.player.id).user.hero;
    }

    private int Raise() => simulation.player.Call(Calls.Matches.BorrowLevels, new BuyRaiseBattleHeroTO { heroId = hero }).newHeroLevel;

    /// <summary>Simulates that a battle with the borrowed levels has begun.</summary>
    private void Return()
        => simulation.player.server.ReturnLevels(simulation.player.id, new() { clientId = hero, level = 24 }).GetAwaiter().GetResult();
}
