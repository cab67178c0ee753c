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
    public void MarketIsExplainedOnceOnFirstVisit()
    {
        OpenOnlyMarket();
        Fight(CountBattlesUntil(FeatureId.Shop) + 5); // no lesson leads there any more
        driver.Run(1);
        Assert.Equal(HomeScreen.Play, Assert.IsType<MainScreen>(WindowSystem.Current).menu.selectedIndex);
        Visit();
        Assert.IsType<AfterCampaignShopLockScreen>(WindowSystem.Current);
        driver.Key(Key.Escape);
        driver.Run(1);
        driver.Click("Home");
        Visit();
        Assert.Equal(HomeScreen.Shop, Assert.IsType<MainScreen>(WindowSystem.Current).menu.selectedIndex);

        void Visit()
        {
            driver.Click("Market");
            driver.Run(1);
        }
    }

    /// <summary>Whoever plays on without a rest finds several things new at once.</summary>
    [Fact]
    public void FreeOffersAppearOnHomePageOnceShopIsKnown()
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
