using Game.Tests.Online;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.Menu;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Tutorials;
using VL2.UI;

namespace Game.Tests.Features;

/// <summary>Tests for the introduction of quests, which open after some matches.</summary>
public sealed class FeaturesTests : OnlineTest<FakeServer>
{
    public FeaturesTests()
    {
        FeaturesManager.instance.InitializeAfterAuth(null);
        Open(matchesLeft: 2);
    }

    [Fact]
    public void NewFeatureIsAnnouncedInMenuAndCanBeOpened()
    {
        Open(matchesLeft: 0);
        driver.Run(1);
        FeaturesManager.instance.Destroy(); // the game was closed in between
        FeaturesManager.instance.InitializeAfterAuth(null);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Assert.IsType<NewFeatureScreen>(WindowSystem.Current);
        driver.Click("Have a look");
        driver.Settle();
        Assert.Equal(HomeScreen.Quests, Assert.IsType<MainScreen>(WindowSystem.Current).menu.selectedIndex);
    }

    [Fact]
    public void LateMenuClickDoesntCloseNewFeatureScreen()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        var play = driver.Find("Play").placeOnStage.center;
        Open(matchesLeft: 0);
        driver.Run(1);
        driver.ClickAt(play);
        driver.Run(1);
        Assert.IsType<NewFeatureScreen>(WindowSystem.Current);
    }

    /// <summary>
    /// Several features can open at once. Their notices are shown one after the other, and by then the player can have found the feature. Some also
    /// close again, together with the player's server.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyFeaturesThatAreStillNewAreAnnounced(bool isFound)
    {
        Open(matchesLeft: 0);
        driver.Run(1);
        if (isFound) FeaturesManager.MarkAsKnown(FeatureId.Quests);
        else Open(matchesLeft: 2);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    /// <summary>The way is shown at once: after another battle the player wouldn't know why everything else is dark.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANewFeatureIsPointedOutEvenIfItsNoticeIsClosed(bool isSecondNotice)
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        if (isSecondNotice)
        {
            PopupQueue.Add(PopupQueue.Urgency.Reward, () => WindowSystem.Show<AfterCampaignShopLockScreen>());
            driver.Run(1);
            driver.Click("OK");
            driver.Run(70, frameTime: 0.5f); // a second notice isn't shown right after the first
        }
        Open(matchesLeft: 0);
        driver.Run(1);
        PopupQueue.Add(PopupQueue.Urgency.Guidance, () => WindowSystem.Show<TutorialWaitForClickScreen>()); // waits in the queue
        driver.Click("Later");
        driver.Run(1);
        Assert.IsType<TutorialHighlightScreen>(Assert.Single(WindowSystem.Windows, window => window is Container { isGuidance: true }));
    }

    [Fact]
    public void FeatureButtonShowsBattlesLeftUntilFeatureOpens()
    {
        var presses = 0;
        WindowSystem.Show<Door>(door => door.onPress = () => presses++);
        driver.Click("Quests");
        driver.Settle();
        Assert.Contains("Battles to go:\u00a02", driver.Dump());
        Assert.Equal(0, presses);
        Open(matchesLeft: 0);
        driver.Run(0.1f);
        driver.Click("Quests");
        Assert.Equal(1, presses);
    }

    private static void Open(int matchesLeft) => SocialUtils.player.SetInfo(new()
    {
        updateMask = (long)ProfileRequestMask.Resources,
        features = matchesLeft > 0 ? 0 : 1 << (int)FeatureId.Quests,
        closedFeatures = matchesLeft > 0 ? [new() { clientId = (int)FeatureId.Quests, matchesLeft = matchesLeft }] : [],
    });

    private sealed class Door : LayoutWindow
    {
        public Action? onPress;

        protected override void BuildLayout(UiBuilder ui)
        {
            var button = ui.Root(new FeatureButtonComponent(FeatureId.Quests).Align(Align.Center));
            button.SetValue("Quests");
            button.SetCallback(onPress);
        }
    }
}
