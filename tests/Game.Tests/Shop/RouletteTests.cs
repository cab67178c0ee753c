using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;
using VL2.UI.Wheel;

namespace Game.Tests.Shop;

/// <summary>Somebody turns the wheel of the day, which the real server has drawn.</summary>
public sealed class RouletteTests : NewcomerTest
{
    public RouletteTests()
    {
        server.Change(player.serverUserId, person => person.balance[Currency.Gems] = 5);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        WindowSystem.Show<RouletteScreen>();
        driver.Settle();
    }

    /// <summary>Whoever has turned the wheel with a gamepad takes with the same button what has come, and doesn't pay for another turn.</summary>
    [Fact]
    public void TheSameButtonTurnsItAndTakesThePrize()
    {
        driver.Pad(PadButton.Down); // the first press only shows where the selection is
        driver.Pad(PadButton.South);
        driver.Run(5);
        Assert.Single(player.roulette.drawn);
        driver.Pad(PadButton.South);
        driver.Run(2);
        Assert.True(player.roulette.data.isTaken);
        Assert.True(player.resources.gems >= 5);
        Assert.False(WindowSystem.IsOpen<RouletteScreen>());
    }

    /// <summary>Whoever leaves while the wheel turns loses nothing, and the counters go on.</summary>
    [Fact]
    public void WhoLeavesWhileItTurnsFindsThePrizeThere()
    {
        driver.Click("Spin for free");
        driver.Run(1);
        driver.Key(Key.Escape);
        driver.Run(1);
        Assert.False(WindowSystem.IsOpen<RouletteScreen>());
        Assert.False(Counters.areHeld);
        WindowSystem.Show<RouletteScreen>();
        driver.Settle();
        driver.Find("Spin again");
    }

    [Fact]
    public void WhoHopesForSomethingBetterPaysForEachFurtherTurn()
    {
        driver.Click("Spin for free");
        driver.Run(5);
        var wheel = WindowSystem.Current!.FindAllDown<TurningWheelComponent>().Single().placeOnStage;
        driver.ClickAt(wheel.center + new KX.Vector2(0, wheel.height * 0.3f)); // buys nothing
        driver.Click("Spin again");
        driver.Run(0.5f);
        driver.Click("Straight to the prize");
        driver.Run(0.5f);
        Assert.Equal((2, 4), (player.roulette.drawn.Length, player.resources.gems));
        Assert.Equal(2, player.roulette.data.nextPrice![0].currency.count);
        driver.Click("Take it");
        driver.Run(2);
        Assert.True(player.roulette.data.isTaken);
    }
}
