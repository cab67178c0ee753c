using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;
using VL2.UI.Wheel;

namespace Game.Tests.Shop;

/// <summary>The player spins the daily wheel, whose prizes come from the real server.</summary>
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

    /// <summary>With a gamepad the same button spins the wheel and then claims the prize. It must not pay for another spin.</summary>
    [Fact]
    public void SameButtonSpinsWheelAndClaimsPrize()
    {
        driver.PressPad(PadButton.Down); // the first press only shows the selection
        driver.PressPad(PadButton.South);
        driver.Run(5);
        Assert.Single(player.roulette.drawn);
        driver.PressPad(PadButton.South);
        driver.Run(2);
        Assert.True(player.roulette.data.isTaken);
        Assert.True(player.resources.gems >= 5);
        Assert.False(WindowSystem.IsOpen<RouletteScreen>());
    }

    /// <summary>Players who leave while the wheel turns lose nothing, and the counters are updated.</summary>
    [Fact]
    public void LeavingWhileTheWheelSpinsKeepsThePrize()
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
    public void FurtherSpinsCostGems()
    {
        driver.Click("Spin for free");
        driver.Run(5);
        var wheel = WindowSystem.Current!.FindAllInChildren<TurningWheelComponent>().Single().placeOnStage;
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
