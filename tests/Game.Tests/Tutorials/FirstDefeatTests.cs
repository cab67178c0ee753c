using Stage.Windows;
using VL2.Chat;
using VL2.Menu;
using VL2.People;
using VL2.ServerApi;

namespace Game.Tests.Tutorials;

/// <summary>A new player loses the first battles, and gets a message from a neighbour when the menu has more than the campaign.</summary>
public sealed class FirstDefeatTests : LessonTest
{
    private static ChatButtonComponent door => WindowSystem.Find<MainScreen>()!.FindInChildren<ChatButtonComponent>()!;

    [Fact]
    public void BotFriendSendsInvitationOnce()
    {
        var battles = CountBattlesUntil(FeatureId.Quests);
        Fight(battles - 1);
        Assert.False(door.active);
        Fight(battles);
        Assert.Equal((true, 1), (door.active, ChatManager.instance.talks.unreadCount));
        driver.ClickAt(door.placeOnStage.center);
        driver.Settle();
        var page = driver.Dump();
        Assert.Contains("Come over in the daytime", page);
        Assert.Contains("You can't write back", page);
        Assert.DoesNotContain("Write something", page);
        driver.Click("Visit them");
        driver.Settle();
        Assert.IsType<BotFriendScreen>(WindowSystem.Current);
        GoHome();
        Fight(battles + 1);
        Assert.Equal((true, 0), (door.active, ChatManager.instance.talks.unreadCount));
    }
}
