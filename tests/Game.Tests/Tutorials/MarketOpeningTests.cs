using Stage.Input;
using Stage.Windows;
using VL2.Features;
using VL2.Menu;
using VL2.ServerApi;
using VL2.Tutorials;
using VL2.UI;

namespace Game.Tests.Tutorials;

/// <summary>The player returns from the battle that unlocks the market.</summary>
public sealed class MarketOpeningTests : LessonTest
{
    [Fact]
    public void ThePlayerHearsOnceOfAMarketThatOpensByItself()
    {
        foreach (var feature in server.economy.start.features)
            if (feature.name != FeatureId.Shop) feature.matches = 100; // their notices would come first
        FeaturesManager.instance.InitializeAfterAuth(null);
        Fight(CountBattlesUntil(FeatureId.Shop));
        driver.Run(1);
        driver.ClickAt(new(1200, 600)); // where the button "Play" was
        Assert.IsType<AfterCampaignShopLockScreen>(WindowSystem.Current);
        driver.Key(Key.Escape);
        driver.Run(1.5f);
        Assert.Equal(HomeScreen.Shop, Assert.IsType<MainScreen>(WindowSystem.Current).menu.selectedIndex);
        Assert.DoesNotContain("A market has come to your village", driver.Dump());
        Assert.Contains("have a look around first!", driver.Dump());
    }

    /// <summary>Whoever plays on without a rest finds several things new at once.</summary>
    [Fact]
    public void PresentsHangAtHomeOnceThePlayerKnowsOfTheMarket()
    {
        FeaturesManager.instance.InitializeAfterAuth(null);
        Fight(CountBattlesUntil(FeatureId.Shop));
        Assert.IsType<NewFeatureScreen>(WindowSystem.Current); // about quests
        Assert.DoesNotContain("offer 1 of", driver.Dump());
        FeaturesManager.MarkAsKnown(FeatureId.Shop);
        driver.Run(0.1f);
        Assert.Contains("offer 1 of", driver.Dump());
    }
}
