using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests the daily wheel.</summary>
public sealed class RouletteTests
{
    private readonly PlayerSimulation simulation = new();

    public RouletteTests() => simulation.Change(person => person.balance = new() { [Currency.Gems] = 10 });

    /// <summary>The wheel can stop at the same prize several times.</summary>
    [Fact]
    public void FirstSpinIsFreeAndFurtherSpinsGetMoreExpensive()
    {
        var turns = Enumerable.Range(0, 4).Select(_ => simulation.player.Call(Calls.Shop.SpinRoulette)).ToArray();
        Assert.Equal([(1, 0, 1), (2, 1, 2), (3, 2, 3), (4, 3, 0)], turns.Select(turn => (turn.step, turn.gems, turn.nextGems)));
        Assert.Equal(4, simulation[Currency.Gems]);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Shop.SpinRoulette));
        var wheel = simulation.player.Call(Calls.Shop.BeginRoulette);
        Assert.Equal(turns.Select(turn => turn.index), wheel.drawn!);
        Assert.Null(wheel.nextPrice);
    }

    [Fact]
    public void PlayerTakesExactlyOneDrawnPrize()
    {
        simulation.Change(person => person.today.roulette.drawn = [3, 7]); // 50 and 25 coins
        var gold = simulation[Currency.Gold];
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Shop.EndRoulette, new IdTO { id = 0 }));
        simulation.player.Call(Calls.Shop.EndRoulette, new IdTO { id = 7 });
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.EndRoulette, new IdTO { id = 3 }));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Shop.SpinRoulette));
        simulation.PassDays(1);
        Assert.Equal(gold + 25, simulation[Currency.Gold]);
        Assert.Empty(simulation.player.Call(Calls.Shop.BeginRoulette).nextPrice!);
    }

    /// <summary>Only the best prize is given, however long the player is away. Prizes that aren't on the wheel any more are ignored.</summary>
    [Fact]
    public void UnclaimedWheelPrizesAreGivenTheNextDay()
    {
        simulation.Open(FeatureId.Shop);
        simulation.Change(person => (person.today.roulette.drawn, person.news.drops) = ([3, 7, 99], []));
        simulation.PassDays(5);
        var news = simulation.player.Call(Calls.Profile.Get, new ProfileRequestTO()).drops!;
        Assert.Contains(news, drop => PlayerSimulation.Count(drop, Currency.Gold) == 50);
        Assert.DoesNotContain(news, drop => PlayerSimulation.Count(drop, Currency.Gold) == 25);
    }

    /// <summary>A player who presses twice has seen the price of the first spin both times, and must not pay more.</summary>
    [Fact]
    public void DoubleClickDoesNotPayForASecondSpin()
    {
        simulation.player.Call(Calls.Shop.SpinRoulette);
        simulation.Change(person =>
        {
            var context = simulation.player.server.Begin(person, price: []);
            Assert.Throws<RefusedException>(() => person.today.roulette.Spin(context));
        });
        Assert.Equal(10, simulation[Currency.Gems]);
    }
}
