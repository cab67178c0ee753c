using Game.Tests.Online;
using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;

namespace Game.Tests.Rewards;

/// <summary>Tests for the window that opens for everything that isn't ready yet.</summary>
public sealed class WaitTests : OnlineTest<FakeServer>
{
    private const int Hour = 3600;

    private readonly List<int> paid = [];
    private double left;

    public WaitTests()
    {
        SocialUtils.player.SetShop(new() { hoursPerGem = 3 });
    }

    /// <summary>The price falls while the player hesitates, as on the server.</summary>
    [Fact]
    public void ThePriceFallsWithTheTimeThatIsLeft()
    {
        Open(left: 6 * Hour + 1);
        Buy();
        left = 6 * Hour;
        Buy();
        left = 1;
        Buy();
        Assert.Equal([3, 2, 1], paid);
    }

    [Fact]
    public void WaitScreenClosesWhenTimeIsOver()
    {
        Open(left: 1);
        Assert.NotNull(WindowSystem.Find<WaitScreen>());
        left = 0;
        driver.Settle();
        Assert.Null(WindowSystem.Find<WaitScreen>());
    }

    private void Open(double left)
    {
        this.left = left;
        WaitScreen.Open(new(CraftManager.MakeCargo(GiftType.Chest, 13, 1), () => this.left, (button, onEnd) =>
        {
            paid.Add(button.cost[0].currency.count);
            onEnd(false);
        }));
        driver.Settle();
    }

    private void Buy()
    {
        driver.Run(0.5f);
        driver.Click("Have it now");
        driver.Run(0.5f);
    }
}
