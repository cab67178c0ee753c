using Game.Tests.Online;
using KX;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Matches;
using VL2.Menu;
using VL2.Notifications;
using VL2.Online;
using VL2.People;
using VL2.ServerApi;
using VL2.UI;

namespace Game.Tests.Notifications;

/// <summary>The player and a friend invite each other on a real server.</summary>
public sealed class RoomInvitationsTests : NewcomerTest
{
    private readonly MultiplayerManager friend;
    private readonly long friendId;
    private readonly List<AcceptedLocalClient> clients = [];

    public RoomInvitationsTests()
    {
        MatchConnectionManager.OpenConnection = () => new LocalConnection(Accept, ConnectionClock.GetMonotonicTime);
        RoomInvitations.Register(auto: false);
        Coroutines.Run(MatchConnectionManager.instance.InitializeAfterAuth(null), MatchConnectionManager.instance);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        friendId = server.Invite();
        server.Change(friendId, person => person.heroes.Add(new() { clientId = 1 }));
        friend = new(MatchConnectionManager.OpenConnection(), ConnectionClock.GetMonotonicTime);
        Run(1);
    }

    public override void Dispose()
    {
        friend.Disconnect();
        base.Dispose();
    }

    [Fact]
    public void AcceptedInvitationLeadsToFriendsRoom()
    {
        Room? room = null;
        ComeFriend();
        new RoomClient(friend).Create(new(), created => (room = created).SendInvite(player.serverUserId, 1), _ => { });
        Run(2);
        driver.Click("icon/check");
        Run(1);
        Assert.Equal(player.serverUserId, room!.slots[1].user.id);
        Assert.Equal(room.id, CustomGameManager.GetRoom()?.id);
    }

    /// <summary>Without this rule each of the two would wait for the other in a room of their own.</summary>
    [Fact]
    public void MutualInvitationsLeadToOneRoom()
    {
        Room? room = null;
        ComeFriend();
        new RoomClient(friend).Create(new(), created => (room = created).SendInvite(player.serverUserId, 1), _ => { });
        RoomInvitations.Invite(friendId);
        Run(2);
        Assert.Equal(player.serverUserId, room!.slots[1].user.id);
        Assert.Equal(room.id, CustomGameManager.GetRoom()?.id);
    }

    /// <summary>The player who is left behind chooses again, and is told why.</summary>
    [Fact]
    public void SearchForTwoStartsOnlyWhenBothFriendsAreReady()
    {
        ComeFriend();
        var room = Meet();
        driver.Click("Ready!");
        Run(0.5f);
        Assert.True(room.IsReady(player.serverUserId));
        room.Leave();
        Run(1);
        Assert.Contains("Who fights at your side?", driver.Dump());
        Assert.Contains("can't fight at your side after all", driver.Dump());
        Run(5); // until the notice was read
        Meet().SetReady(true);
        Run(0.5f);
        driver.Click("Play");
        Run(1);
        Assert.True(WindowSystem.IsOpen<WaitingScreen>());
        Assert.Null(CustomGameManager.GetRoom());

        Room Meet()
        {
            Room? room = null;
            new RoomClient(friend).Create(new() { matcher = (int)BattleType.Unranked2x2 },
                created => (room = created).SendInvite(player.serverUserId, 1), _ => { });
            Run(2);
            driver.Click("icon/check");
            Run(1);
            return room!;
        }
    }

    [Fact]
    public void InvitingCreatesRoomAndReservesSeat()
    {
        NotifyGameRequestTO? question = null;
        friend.Subscribe<NotifyGameRequestTO>(MessageName.OnNotifyGameRequest, request => question = request);
        ComeFriend();
        RoomInvitations.Invite(friendId);
        Run(1);
        var room = CustomGameManager.GetRoom()!;
        Assert.Equal((room.id, friendId), ($"{question?.roomId}", room.slots[1].custom!.invitedUserId));
        Assert.False(WindowSystem.IsOpen<NotificationScreen>(), "That somebody was asked is seen in the room");
    }

    [Fact]
    public void FailedInvitationIsReported()
    {
        RoomInvitations.Invite(friendId);
        Run(2);
        Assert.Contains("isn't here", driver.Dump());
        Assert.Equal(0, CustomGameManager.GetRoom()!.slots[1].custom!.invitedUserId);
    }

    [Theory]
    [InlineData("{}", true)]
    [InlineData("""{"i":true}""", false)]
    [InlineData("""{"n":true}""", false)]
    public void StrangersCanInviteOnlinePlayersUnlessForbidden(string choices, bool isOpenToAll)
    {
        var isAsked = false;
        friend.Subscribe<NotifyGameRequestTO>(MessageName.OnNotifyGameRequest, _ => isAsked = true);
        server.Change(friendId, person =>
        {
            (person.name, person.sharedData) = ("Joanna", choices);
            person.keys.Add(Server.People.Key.OfName("Joanna"));
        });
        ComeFriend();
        WindowSystem.Show<FriendsScreen>();
        Run(1);
        WindowSystem.Find<FriendsScreen>()!.FindAllInChildren<InputFieldComponent>().Single().OnText("joanna");
        Run(1);
        Assert.Equal(isOpenToAll, driver.Dump().Contains("icon/sword"));
        if (isOpenToAll) driver.Click("icon/sword");
        Run(1);
        Assert.Equal(isOpenToAll, isAsked);
    }

    /// <summary>Only a player who still looks at the end of the match is told who wants another one. Elsewhere it would be too late.</summary>
    [Theory]
    [InlineData(true, 0, true)]
    [InlineData(false, 0, false)]
    [InlineData(true, 10, true)]
    [InlineData(true, 25, false)]
    public void RematchRequestsAreShownOnlyOnTheEndWindow(bool isOpen, float secondsToFight, bool isNotified)
    {
        var match = isOpen ? WindowSystem.Show<SharedMatch>(_ => { }) : null;
        clients[0].Send(new(MessageName.onWantsAgain, JSON.Serialize(new Matching.UserInfo { id = friendId, name = "Ann" })));
        Run(secondsToFight);
        match?.End();
        Run(1);
        Assert.Equal(isNotified, driver.Dump().Contains("wants to play again"));
        Assert.Equal(isNotified ? 1 : 0, RoomInvitations.instance.CountRematches());
    }

    private void Accept(AcceptedLocalClient client)
    {
        clients.Add(client);
        server.Accept(client);
    }

    private void ComeFriend()
    {
        friend.Connect(new("", 0, server.OpenTicket(friendId)));
        Run(0.1f);
    }

    private void Run(float seconds) => Run(seconds, friend);

    private sealed class SharedMatch : MatchScreen
    {
        private bool hasEnded;

        public override bool isRunning => !hasEnded;

        public override bool isCompetitive => true;

        public void End() => hasEnded = true;

        protected override void BuildLayout(UiBuilder ui) { }
    }
}
