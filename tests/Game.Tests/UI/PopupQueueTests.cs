using Game.Tests.Online;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Menu;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Tutorials;
using VL2.UI;
using VL2.UI.Popups;
using Urgency = VL2.UI.PopupQueue.Urgency;

namespace Game.Tests.UI;

public sealed class PopupQueueTests : OnlineTest<FakeServer>
{
    public PopupQueueTests()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
    }

    [Fact]
    public void OneWindowComesAfterTheOtherAndTheMostUrgentFirst()
    {
        PopupQueue.Add(Urgency.Reward, () => Open("souls"));
        PopupQueue.Add(Urgency.Credit, () => Open("chest"));
        PopupQueue.Add(Urgency.Reward, () => { }); // the reason is gone by now
        foreach (var expected in new[] { "chest", "souls" })
        {
            driver.Run(1);
            Assert.Contains(expected, Assert.Single(WindowSystem.Windows.OfType<InfoScreen>()).Get<TextComponent>()!.text);
            WindowSystem.Current!.Hide();
        }
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    [Fact]
    public void AtMostTwoWindowsOpenPerReturnToMenu()
    {
        foreach (var what in new[] { "level", "gift", "rank" }) PopupQueue.Add(Urgency.Reward, () => Open(what));
        foreach (var expected in new[] { "level", "gift" }) Expect(expected);
        driver.Run(1);
        Assert.IsType<MainScreen>(WindowSystem.Current);
        Fight();
        Expect("rank");

        foreach (var what in new[] { "letter", "parcel" }) PopupQueue.Add(Urgency.Reward, () => Open(what));
        Expect("letter");
        driver.Run(70, frameTime: 0.5f);
        Assert.IsType<MainScreen>(WindowSystem.Current);
        PopupQueue.Add(Urgency.Reward, () => Open("visit")); // the player stays in the menu
        Expect("parcel");
    }

    [Fact]
    public void NewsWindowsOpenOnePerReturnToMenu()
    {
        foreach (var what in new[] { "quests", "season" }) PopupQueue.Add(Urgency.News, () => Open(what));
        PopupQueue.Add(Urgency.Reward, () => Open("level"));
        foreach (var expected in new[] { "level", "quests", "season" })
        {
            Expect(expected);
            driver.Run(1);
            Assert.IsType<MainScreen>(WindowSystem.Current);
            Fight();
        }
    }

    [Fact]
    public void NewsDelayedByRewardsOpenOnNextDay()
    {
        foreach (var what in new[] { "quests", "season" }) PopupQueue.Add(Urgency.News, () => Open(what));
        foreach (var (day, news) in new[] { (0, null), (1, "quests"), (1, null), (2, "season") })
        {
            WallClock.StopAt(DateTimeOffset.UtcNow.AddDays(day));
            PopupQueue.Add(Urgency.Reward, () => Open("level"));
            Expect("level");
            if (news != null) Expect(news);
            driver.Run(1);
            Assert.IsType<MainScreen>(WindowSystem.Current);
            Fight();
        }
        WallClock.Resume();
    }

    [Fact]
    public void WindowsWaitWhileMenuIsCovered()
    {
        var match = WindowSystem.Show<CoveringScreen>()!;
        driver.Settle();
        PopupQueue.Add(Urgency.Reward, () => Open("chest"));
        driver.Run(5);
        Assert.Same(match, WindowSystem.Current);
        match.Hide();
        driver.Settle();
        Assert.IsType<InfoScreen>(WindowSystem.Current);
    }

    /// <summary>
    /// After one notice about a new feature the next one waits until the player has looked around. Meanwhile a lesson can explain the page.
    /// </summary>
    [Fact]
    public void NewsWaitForHomePageWithoutBlockingRewards()
    {
        var isShownHow = false;
        HomeScreen.current!.Open(HomeScreen.Quests);
        PopupQueue.Add(Urgency.News, () => Open("market"));
        PopupQueue.Add(Urgency.Guidance, () => isShownHow = true);
        PopupQueue.Add(Urgency.Reward, () => Open("chest"));
        driver.Run(1);
        Assert.Contains("chest", driver.Dump());
        WindowSystem.Current!.Hide();
        driver.Run(1);
        Assert.IsType<MainScreen>(WindowSystem.Current);
        Assert.True(isShownHow);
        Fight();
        Fight();
        driver.Click("Home");
        driver.Run(1);
        Assert.Contains("market", Assert.Single(WindowSystem.Windows.OfType<InfoScreen>()).Get<TextComponent>()!.text);
    }

    [Fact]
    public void OnlyOneGuidanceIsShownAtATime()
    {
        var hands = 0;
        var play = driver.Find("Play");
        for (var thing = 0; thing < 2; thing++) PopupQueue.Add(Urgency.Guidance, Point);
        driver.Run(1);
        Assert.Equal(1, hands);
        WindowSystem.Find<TutorialHighlightScreen>()!.Hide();
        HomeScreen.current!.Open(HomeScreen.Quests);
        driver.Run(1);
        Assert.Equal(2, hands);

        void Point()
        {
            hands++;
            WindowSystem.Show<TutorialHighlightScreen>(screen => screen.OnParametersPass(play));
        }
    }

    [Fact]
    public void PageOpenedFromPopupComesBeforeQueuedWindows()
    {
        Open("rank");
        driver.Settle();
        PopupQueue.Add(Urgency.Reward, () => Open("chest"));
        WindowSystem.Current!.Hide();
        var page = WindowSystem.Show<CoveringScreen>()!;
        driver.Run(1);
        Assert.False(WindowSystem.IsOpen<InfoScreen>());
        page.Hide();
        driver.Settle();
        Assert.IsType<InfoScreen>(WindowSystem.Current);
    }

    /// <summary>Rewards that can't be claimed now would only be in the way, and would be gone when the server is back.</summary>
    [Fact]
    public void QueuedWindowsWaitForTheServer()
    {
        OfflineManager.SetOfflineMode(true);
        PopupQueue.Add(Urgency.News, () => Open("gifts"));
        driver.Run(1);
        Assert.IsType<MainScreen>(WindowSystem.Current);
        OfflineManager.SetOfflineMode(false);
        driver.Run(1);
        Assert.IsType<InfoScreen>(WindowSystem.Current);
    }

    [Fact]
    public void WindowAfterLoaderComesBeforeQueuedWindows()
    {
        Loader.Show();
        PopupQueue.Add(Urgency.Reward, () => Open("level"));
        driver.Run(1);
        Assert.False(WindowSystem.IsOpen<InfoScreen>());
        Loader.Hide(() => Open("chest"));
        foreach (var expected in new[] { "chest", "level" })
        {
            driver.Run(1);
            Assert.Contains(expected, Assert.Single(WindowSystem.Windows.OfType<InfoScreen>()).Get<TextComponent>()!.text);
            WindowSystem.Current!.Hide();
        }
    }

    [Fact]
    public void QueuedWindowWaitsAfterResourcesHaveLanded()
    {
        var hasLanded = false;
        CraftManager.ShowEffect(7, ResourceType.Gems, null, () => hasLanded = true);
        PopupQueue.Add(Urgency.Reward, () => Open("level"));
        for (var frame = 0; frame < 100 && !hasLanded; frame++) driver.Run();
        Assert.True(hasLanded);
        driver.Run(0.5f);
        Assert.False(WindowSystem.IsOpen<InfoScreen>());
        driver.Run(1);
        Assert.IsType<InfoScreen>(WindowSystem.Current);
    }

    private void Fight()
    {
        var match = WindowSystem.Show<Match>()!;
        driver.Settle();
        match.Hide();
    }

    private void Expect(string text)
    {
        driver.Run(1);
        Assert.Contains(text, Assert.Single(WindowSystem.Windows.OfType<InfoScreen>()).Get<TextComponent>()!.text);
        WindowSystem.Current!.Hide();
    }

    private static void Open(string what) => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Info, what, []));

    private sealed class Match : MatchScreen
    {
        public override bool isRunning => true;

        protected override void BuildLayout(UiBuilder ui) => ui.Page(default);
    }

    private sealed class CoveringScreen : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) => ui.Page(default);
    }
}
