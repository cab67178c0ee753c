using Stage.Windows;
using VL2.Chat;
using VL2.Menu;
using VL2.People;

namespace Game.Tests.Tutorials;

/// <summary>A new player loses the first battles, and gets a message from a neighbour.</summary>
public sealed class FirstDefeatTests : LessonTest
{
    private static ChatButtonComponent door => WindowSystem.Find<MainScreen>()!.FindInChildren<ChatButtonComponent>()!;

    [Fact]
    public void ANeighbourInvitesThePlayerOnce()
    {
        Assert.False(door.active);
        Fight(games: 1);
        Assert.Equal((true, 1), (door.active, ChatManager.instance.talks.unreadCount));
        driver.ClickAt(door.placeOnStage.center);
        driver.Settle();
        var page = driver.Dump();
        Assert.Contains("Come over in the daytime", page);
        Assert.Contains("You can't write back", page);
        Assert.DoesNotContain("Write something", page);
        driver.Click("Visit them");
        driver.Settle();
        Assert.IsType<NeighbourScreen>(WindowSystem.Current);
        GoHome();
        Fight(games: 2);
        Assert.Equal((true, 0), (door.active, ChatManager.instance.talks.unreadCount));
    }
}
