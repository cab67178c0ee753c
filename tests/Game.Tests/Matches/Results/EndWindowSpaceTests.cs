using KX;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Notifications;

namespace Game.Tests.Matches.Results;

public sealed class EndWindowSpaceTests
{
    /// <summary>Regression test: in small windows heroes shrank to tiny heads or were scrolled away when there was more to show.</summary>
    [Theory]
    [InlineData(1280, 1, 300)] // including the podium step
    [InlineData(1280, 1.6f, 60)]
    [InlineData(960, 1.25f, 300)]
    public void HeroesKeepTheirPlaceAndSizeOnTheEndWindow(int width, float scale, float leastHeight)
    {
        var usual = FindFighters("screens/result/server/victory", width, scale);
        Assert.Equal(usual, FindFighters("screens/result/server/climb", width, scale));
        Assert.Equal(2, usual.Length);
        Assert.All(usual, bounds => Assert.InRange(bounds.height, leastHeight, 480));
    }

    /// <summary>Beside four heroes the panel is narrower than the leaderboard's usual width.</summary>
    [Fact]
    public void TheLeaderboardFitsOnItsPanel()
    {
        var title = Open("screens/result/server/tournament", scale: 1, 1280, 1000).Find("Tournament. This battle: 138");
        Assert.True(title.placeOnStage.x > title.FindInParents<PanelComponent>()!.placeOnStage.x);
    }

    /// <summary>Regression test: with large texts the leaderboard shrank to make room for the rest.</summary>
    [Theory]
    [InlineData("screens/result/server/league")]
    [InlineData("screens/result/server/eight")]
    [InlineData("screens/result/server/tournament")]
    public void TheLeaderboardScalesWithTheTextSize(string scene)
    {
        var usual = FindHeight(scale: 1);
        Assert.InRange(FindHeight(scale: 1.6f), 1.2f * usual, 1.7f * usual);

        float FindHeight(float scale) => scale * Open(scene, scale, 1280).Find("315").placeOnStage.height; // the tokens of one player
    }

    /// <summary>Regression test: a notice covered the result, and buttons jumped whenever the player switched between gamepad and mouse.</summary>
    [Fact]
    public void LaterNoticesDontCoverTheResultOrMoveButtons()
    {
        var driver = Open("screens/result/server/climb", scale: 1.6f, 1280);
        var greeting = new NotificationText(new(1, "Wanda", 1, 1), "Notifications|Fighting");
        WindowSystem.Show<NotificationScreen>(screen => screen.OnParametersPass(greeting));
        driver.Run(1);
        var notice = WindowSystem.Find<NotificationScreen>()!.placeOnStage;
        Assert.False(notice.Overlaps(driver.Find("Victory!").placeOnStage));
        var button = driver.Find("Play again").placeOnStage;
        Assert.False(notice.Overlaps(button));
        driver.Move(new(10, 10));
        driver.Run(1);
        Assert.Equal(button, driver.Find("Play again").placeOnStage);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1067, 800)]
    public void QuestNotificationDoesntCoverEndReason(int width, int height)
    {
        var driver = Open("screens/result/server/climb", scale: 1, width, height);
        for (var seconds = 0; seconds < 10 && !WindowSystem.IsOpen<NotificationScreen>(); seconds++) driver.Run(1);
        var reason = driver.Find("The enemy has no village left. Sleeping in the hay tonight: Ben the Unbeaten.").placeOnStage;
        Assert.InRange(WindowSystem.Find<NotificationScreen>()!.placeOnStage.yMax, 1, reason.y);
    }

    private static Driver Open(string scene, float scale, int width, int height = 720)
    {
        var driver = new Driver(width, height, scale);
        Scene.Find(scene)!.Open(driver.stage, GameContent.Load());
        driver.SwitchToPad();
        driver.Settle();
        driver.Run(3);
        return driver;
    }

    private static Rect[] FindFighters(string scene, int width, float scale)
    {
        Open(scene, scale, width);
        var fighters = WindowSystem.root.FindAllInChildren<ButtonComponent>()
            .Where(button => button.isActiveInTree && button.description?.StartsWith("fighter", StringComparison.Ordinal) == true);
        return [.. fighters.Select(fighter => fighter.placeOnStage)];
    }
}
