using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;

namespace Game.Tests.Shop;

public sealed class MerchantTests : NewcomerTest
{
    [Fact]
    public void WhoeverBuysAllThreeThingsIsThankedAndWhenHeLeavesHisPageCloses()
    {
        server.Change(player.serverUserId, person =>
        {
            person.balance = new() { [Currency.Gold] = 10_000, [Currency.Gems] = 1000 };
            person.statistic.total.groups[MatchGroup.All] = new() { games = 50 };
        });
        while (!player.shop.GetProducts(ShopPlace.Merchant).Any())
        {
            Assert.True(server.ahead.TotalDays < 8, "He has never come");
            PassDay();
        }
        var screen = WindowSystem.Show<MerchantScreen>()!;
        driver.Settle();
        for (var left = 3; left > 0; left--)
        {
            var buttons = screen.FindAllDown<CostButtonComponent>().Where(button => button.isActiveInTree).ToArray();
            Assert.Equal(left, buttons.Length);
            driver.Click(buttons[0]);
            driver.Run(1);
            if (WindowSystem.Current != screen && driver.Dump().Contains("\"Buy it\"")) driver.Click("Buy it"); // what is dear asks first
            driver.Run(1);
            while (WindowSystem.Find<OpenChestScreen>() is { } reveal)
            {
                reveal.Hide();
                driver.Run(1);
            }
            Assert.Contains(left > 1 ? "A good choice" : "That's all", driver.Dump());
        }
        PassDay();
        PassDay();
        Assert.False(screen.isOnScreen);
    }

    private void PassDay()
    {
        server.ahead += TimeSpan.FromDays(1);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }
}
