using KX;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Notifications;
using VL2.Profiles;
using VL2.Quests;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace Game.Tests.Quests;

/// <summary>Tests for notices about quest progress, in a main menu with some quests.</summary>
public sealed class QuestNotifierTests
{
    private readonly Driver driver = new();

    public QuestNotifierTests()
    {
        Scene.Find("screens/quests/full")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        driver.Click("Home");
        driver.Settle();
        SocialUtils.player.features.SetData(1 << (int)FeatureId.Quests);
        QuestNotifier.instance.InitializeAfterAuth(null);
    }

    private static NotificationScreen? notice => WindowSystem.Windows.OfType<NotificationScreen>().FirstOrDefault();

    [Fact]
    public void QuestProgressNoticesComeOnceAndInTurn()
    {
        Move(0, 2);
        List<string> seen = [];
        for (var step = 0; step < 200; step++)
        {
            Run(0.05f);
            var text = notice?.FindInChildren<TextComponent>(words => words.text.Contains(": "))!.text.Split(": ")[1];
            if (text != null && seen.LastOrDefault() != text) seen.Add(text);
        }
        Assert.Equal(["7\u00a0/\u00a010", "8\u00a0/\u00a010", "9\u00a0/\u00a010", "1\u00a0/\u00a04", "2\u00a0/\u00a04", "3\u00a0/\u00a04"], seen);
        Move();
        Run(1);
        Assert.Null(notice);
        driver.Click("Quests");
        Run(1);
        Assert.Contains("3\u00a0/\u00a04", driver.Dump());
    }

    [Fact]
    public void QuestNoticeWaitsUntilMainMenuIsShown()
    {
        var window = WindowSystem.Show<NoInternetScreen>()!; // like any window above the menu, such as a battle
        Move(0);
        Run(2);
        Assert.Null(notice);
        window.Hide();
        Run(1);
        Assert.NotNull(notice);
    }

    /// <summary>Quests are unlocked by a match, but explained only in the main menu.</summary>
    [Fact]
    public void QuestNoticesStartAfterTheExplanationOfQuests()
    {
        SocialUtils.player.binDataRaw.Set($"Features.Untold.{(int)FeatureId.Quests}", 1);
        Move(0);
        Run(2);
        Assert.Null(notice);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(0.45f, true)]
    [InlineData(0.55f, false)]
    [InlineData(-0.9f, true)]
    public void NoticeIsDismissedByClickOrSwipeToTheRight(float share, bool stays)
    {
        Move(0);
        Run(1);
        var bounds = notice!.placeOnStage;
        driver.Press(bounds.center);
        for (var step = 1; step <= 10 && share != 0; step++)
        {
            driver.Move(bounds.center + new Vector2(share * bounds.width * step / 10, 0));
            driver.Run(0.01f);
        }
        driver.Release(bounds.center + new Vector2(share * bounds.width, 0));
        Run(1);
        Assert.Equal(stays, notice != null);
        if (stays) Assert.Equal(bounds.x, notice!.placeOnStage.x, 1f);
    }

    /// <summary>Updates quests as a server's answer does.</summary>
    private static void Move(params int[] moved)
    {
        var quests = QuestsManager.GetQuests();
        foreach (var index in moved) quests[index].progress += 2;
        SocialUtils.player.SetQuests(new QuestsResponseTO { quests = quests });
    }

    private void Run(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.05f)
        {
            QuestNotifier.instance.UpdateTick(0.05f);
            NotificationsManager.instance.UpdateTick(0.05f);
            driver.Run(0.05f);
        }
    }
}
