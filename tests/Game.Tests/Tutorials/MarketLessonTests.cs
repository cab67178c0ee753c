using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Tutorials;

namespace Game.Tests.Tutorials;

/// <summary>Tests for the lesson about the market, which has just opened.</summary>
public sealed class MarketLessonTests : LessonTest
{
    private readonly int battles;

    public MarketLessonTests()
    {
        OpenOnlyMarket();
        battles = CountBattlesUntil(FeatureId.Shop);
        Fight(battles);
    }

    [Fact]
    public void MarketLessonPointsToFreeProduct()
    {
        Assert.Contains("A market has come to your village", driver.Dump());
        driver.Click("Market");
        driver.Run(2);
        Assert.Contains("Have a look around!", driver.Dump());
        AssertNoMoneyIsHidden();
        driver.Run(6);
        Assert.Contains("Victories: 0 of 5", driver.Dump());
        AssertNoMoneyIsHidden();
        driver.ClickAt(WindowSystem.Current!.FindInChildren<ButtonComponent>(button => button.tutorialTag == "FreeGoods")!.placeOnStage.center);
        driver.Run(5);
        Assert.Equal(1, TutorialCounter.Get(TutorialCounterId.Purchase));
    }

    private static void AssertNoMoneyIsHidden()
    {
        var lesson = WindowSystem.Windows.Single(window => window is TutorialMetaScreen or TutorialWaitForClickScreen);
        var sign = lesson.FindInChildren<PanelComponent>()!.placeOnStage;
        Assert.DoesNotContain(WindowSystem.Current!.FindAllInChildren<ResourceItemComponent>(), counter => counter.placeOnStage.Overlaps(sign));
    }

    /// <summary>The lesson doesn't continue on other pages, and doesn't come again: the player has seen the market.</summary>
    [Fact]
    public void MarketLessonEndsWhenPlayerOpensAnotherWindow()
    {
        driver.Click("Market");
        driver.Run(2);
        WindowSystem.Show<BeforeCampaignShopLockScreen>();
        driver.Run(8);
        Assert.False(WindowSystem.IsOpen<TutorialMetaScreen>() || WindowSystem.IsOpen<TutorialWaitForClickScreen>());
        GoHome();
        driver.Click("Home");
        Fight(battles + 1);
        Assert.False(WindowSystem.IsOpen<TutorialWaitForClickScreen>());
    }

    [Theory]
    [InlineData(9, false)]
    [InlineData(10, true)]
    public void CountdownAppearsOnlyForLongWaits(double seconds, bool isCounted)
    {
        WindowSystem.Show<TutorialMetaScreen>(screen => screen.OnParametersPass(new() { text = "Tutorial|MarketLook" }, seconds, () => { }));
        driver.Run(1);
        Assert.Equal(isCounted, WindowSystem.Find<TutorialMetaScreen>()!.FindInChildren<CountdownComponent>()!.isActiveInTree);
    }
}
