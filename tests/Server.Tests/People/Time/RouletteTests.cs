using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests the daily wheel.</summary>
public sealed class RouletteTests
{
    private readonly Life life = new();

    public RouletteTests() => life.Change(person => person.balance = new() { [Currency.Gems] = 10 });

    /// <summary>The wheel can stop at the same prize several times.</summary>
    [Fact]
    public void TheFirstTurnIsFreeAndEachFurtherOneDearerUntilTheyAreUsedUp()
    {
        var turns = Enumerable.Range(0, 4).Select(_ => life.player.Call(Calls.Shop.SpinRoulette)).ToArray();
        Assert.Equal([(1, 0, 1), (2, 1, 2), (3, 2, 3), (4, 3, 0)], turns.Select(turn => (turn.step, turn.gems, turn.nextGems)));
        Assert.Equal(4, life[Currency.Gems]);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Shop.SpinRoulette));
        var wheel = life.player.Call(Calls.Shop.BeginRoulette);
        Assert.Equal(turns.Select(turn => turn.index), wheel.drawn!);
        Assert.Null(wheel.nextPrice);
    }

    [Fact]
    public void OneOfTheDrawnPrizesIsTheirs()
    {
        life.Change(person => person.today.roulette.drawn = [3, 7]); // 50 and 25 coins
        var gold = life[Currency.Gold];
        Assert.Equal(ErrorCode.NOT_FOUND, life.player.Fail(Calls.Shop.EndRoulette, new IdTO { id = 0 }));
        life.player.Call(Calls.Shop.EndRoulette, new IdTO { id = 7 });
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.EndRoulette, new IdTO { id = 3 }));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Shop.SpinRoulette));
        life.PassDays(1);
        Assert.Equal(gold + 25, life[Currency.Gold]);
        Assert.Empty(life.player.Call(Calls.Shop.BeginRoulette).nextPrice!);
    }

    /// <summary>Only the best prize is given, however long the player is away. Prizes that aren't on the wheel any more are ignored.</summary>
    [Fact]
    public void UnclaimedWheelPrizesAreGivenTheNextDay()
    {
        life.Open(FeatureId.Shop);
        life.Change(person => (person.today.roulette.drawn, person.news.drops) = ([3, 7, 99], []));
        life.PassDays(5);
        var news = life.player.Call(Calls.Profile.Get, new ProfileRequestTO()).drops!;
        Assert.Contains(news, drop => Life.Count(drop, Currency.Gold) == 50);
        Assert.DoesNotContain(news, drop => Life.Count(drop, Currency.Gold) == 25);
    }

    /// <summary>A player who presses twice has seen the price of the first spin both times, and must not pay more.</summary>
    [Fact]
    public void ASecondPressPaysNoSecondTurn()
    {
        life.player.Call(Calls.Shop.SpinRoulette);
        life.Change(person =>
        {
            var context = life.player.server.Begin(person, price: []);
            Assert.Throws<RefusedException>(() => person.today.roulette.Spin(context));
        });
        Assert.Equal(10, life[Currency.Gems]);
    }
}
