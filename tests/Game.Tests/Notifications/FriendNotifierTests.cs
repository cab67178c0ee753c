using Game.Tests.Online;
using Server.Social;
using VL2.Notifications;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Notifications;

public sealed class FriendNotifierTests : NewcomerTest
{
    [Fact]
    public void FriendRequestIsListedOnceAfterReconnect()
    {
        FriendNotifier.Register(auto: false);
        var ann = server.Invite();
        server.Change(ann, person => person.friends.Add(new() { id = player.serverUserId, connection = FriendConnection.AtoB }));
        server.Send(player.serverUserId, new FriendRequest { from = ann });
        for (var i = 0; i < 2; i++)
        {
            FriendsManager.instance.InitializeAfterAuth(null);
            driver.Run(1);
            Assert.Equal(ann, Assert.Single(NotificationsManager.GetList()).sender.userId);
        }
        FriendsManager.Add(ann); // as on the page of friends
        driver.Run(1);
        Assert.Empty(NotificationsManager.GetList());
    }

    /// <summary>A player who has withdrawn a request isn't notified.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADeclinedFriendRequestIsReported(bool isTakenBack)
    {
        var (ann, declined) = (server.Invite(), new List<long>());
        FriendsManager.onDeclined += person => declined.Add(person.serverUserId);
        FriendsManager.Add(ann);
        driver.Run(1);
        if (isTakenBack) FriendsManager.Remove(ann);
        else server.Send(player.serverUserId, new FriendRemoval { from = ann });
        driver.Run(1);
        FriendsManager.Refresh();
        driver.Run(1);
        Assert.Null(FriendsManager.Find(ann));
        Assert.Equal(isTakenBack ? [] : [ann], declined);
    }
}
