using Game.Tests.Online;
using KX;
using Stage.Windows;
using VL2.Chat;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Matches;
using VL2.Menu;
using VL2.Notifications;
using VL2.Online;
using VL2.ServerApi;

namespace Game.Tests.Matches.Results;

/// <summary>The player reads the result for a long time, while the server is away.</summary>
public sealed class ServerAwayAfterMatchTests : NewcomerTest
{
    private readonly MultiplayerManager friend;
    private readonly long friendId;
    private readonly List<AcceptedLocalClient> clients = [];
    private bool isAway;

    public ServerAwayAfterMatchTests()
    {
        friendId = server.Befriend(player.serverUserId);
        server.Change(friendId, person => person.heroes.Add(new() { clientId = 1 }));
        friend = new(new LocalConnection(server.Accept, ConnectionClock.GetMonotonicTime), ConnectionClock.GetMonotonicTime);
        accept = Accept;
        RoomInvitations.Register(auto: false);
        ChatManager.instance.InitializeAfterAuth(null);
        Coroutines.Run(MatchConnectionManager.instance.InitializeAfterAuth(null), MatchConnectionManager.instance);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
    }

    public override void Dispose()
    {
        friend.Disconnect();
        base.Dispose();
    }

    [Fact]
    public void ChatAndInvitationsArriveOnEndWindowAfterReconnect()
    {
        SeeResults();
        isAway = true;
        clients[^1].Close();
        Run(8);
        isAway = false;
        Run(8);
        friend.Connect(new("", 0, server.OpenTicket(friendId)));
        Run(0.5f);
        var room = ChatRoomName.OfPair(player.serverUserId, friendId);
        friend.Send(MessageName.OnMsg, new ChatMsg { room = room, senderId = friendId, msg = "Well fought!", mark = 1 });
        new RoomClient(friend).Create(new(), created => created.SendInvite(player.serverUserId, 1), _ => { });
        Run(2);
        Assert.IsType<CompletedMatchScreen>(WindowSystem.Current);
        Assert.Equal(1, ChatManager.instance.talks.unreadCount);
        Assert.Contains("icon/check", driver.Dump());
    }

    private void SeeResults()
    {
        driver.Click(WindowSystem.Current!.Get<MpRatingBattleButtonComponent>()!);
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        WindowSystem.Find<GameplayScreen>()!.gameplay.actor!.Surrender();
        driver.WaitUntil(WindowSystem.IsOpen<CompletedMatchScreen>);
    }

    private void Accept(AcceptedLocalClient client)
    {
        clients.Add(client);
        if (isAway) client.Send(new(MessageName.onDisconnect, IMatchConnection.NobodyListens));
        else server.Accept(client);
    }

    private void Run(float seconds) => Run(seconds, friend);
}
