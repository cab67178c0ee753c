using Stage.Windows;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Menu;
using VL2.Notifications;
using VL2.Online;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.MessageName;

namespace Game.Tests.Matches.Rooms;

/// <summary>Tests for rooms on servers that are slow or want to keep the player.</summary>
public sealed class JoinRoomTests : Online.NewcomerTest
{
    private const long Friend = 1234567;

    /// <summary>The messages about rooms that the game has sent.</summary>
    private readonly List<string> received = [];
    private AcceptedLocalClient line = null!;

    public JoinRoomTests()
    {
        accept = client =>
        {
            line = client;
            Listen(client, message => received.AddRange(message.func.StartsWith("Custom.", StringComparison.Ordinal) ? [message.func] : []));
        };
        RoomInvitations.Register(auto: false);
        MatchConnectionManager.instance.server.Connect(new("here", 0, "ticket"));
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Pass(1);
    }

    [Fact]
    public void RoomThatOpensAfterTimeoutIsLeftAgain()
    {
        CustomRoomScreen.Join("482913650");
        Pass(29);
        Assert.True(Loader.isShown);
        Pass(2);
        Assert.Contains("The messenger hasn't come back", driver.Dump());
        Assert.Equal([CustomJoin], received);
        LetIn("482913650");
        Assert.Equal([CustomJoin, CustomLeave], received);
        Assert.False(CustomGameManager.IsInRoom());
    }

    /// <summary>The game has started this by itself, not the player.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void ReturningToASlowRoomDoesntBlockThePlayer(bool isElsewhere, bool comes)
    {
        Say(onCustomAwaits, new Matching.CustomJoined { roomId = "7" });
        Pass(4);
        Assert.True(Loader.isShown);
        Pass(2);
        Assert.False(Loader.isShown);
        if (isElsewhere) driver.Click("icon/gear");
        Pass(30);
        LetIn("7");
        Assert.Equal(comes, CustomGameManager.IsInRoom());
        Assert.Equal(!comes, received.Contains(CustomLeave));
    }

    [Fact]
    public void RepeatedRoomAndRejoinRequestsOfServerAreIgnored()
    {
        for (var times = 1; times <= 3; times++)
        {
            Say(onCustomAwaits, new Matching.CustomJoined { roomId = $"{times}" });
            Pass(1);
            LetIn($"{times}");
            Say(onCustomLeave, new Error { code = ErrorCode.CUSTOM_KICKED });
            Pass(1);
            foreach (var window in WindowSystem.Windows.Where(window => window is not MainScreen).ToArray()) window.Hide();
            Say(onMatchGoesOn, new OngoingMatchTO { match = new() { roomId = times }, timeToReturn = 40_000 });
            Pass(1);
            Assert.Equal(times == 1, WindowSystem.IsOpen<RejoinMatchScreen>());
            WindowSystem.Find<RejoinMatchScreen>()?.Hide();
            Pass(1);
        }
        Assert.Single(received, CustomJoin);
    }

    /// <summary>The player's return to the match has failed once, and the others continue it.</summary>
    [Fact]
    public void AnInterruptedMatchCanBeRejoinedFromItsRoom()
    {
        CustomRoomScreen.Join("7");
        var playing = Describe("7");
        (playing.room!.matchId, playing.connectedPlayers[0].custom!.isFighting) = (8, true);
        playing.connectedPlayers[1] = new() { user = new() { id = Friend, hero = new() { clientId = 1 } } };
        foreach (var (place, seat) in FreePlayMaps.all.First(map => map.mapId == playing.mapId).players!.Index())
            playing.connectedPlayers[place].info = new() { color = seat.player!.color, team = seat.team };
        Say(onCustomJoin, new Matching.CustomJoined { roomId = "7", userId = player.serverUserId });
        Say(onUpdate, playing);
        Pass(1);
        Assert.Contains("A battle is on", driver.Dump());
        Say(onMatchGoesOn, new OngoingMatchTO { match = playing, timeToReturn = 40_000 });
        Say(onUpdate, playing);
        WindowSystem.Find<RejoinMatchScreen>()?.Hide();
        driver.Run(1);
        driver.Click("Back to the battle");
        Assert.Equal(MatchPreparation.JoinMode.Return, WindowSystem.Find<WaitingScreen>()!.preparation.joinMode);
    }

    /// <summary>Two invitations can only cross if the player has invited that person from their own room.</summary>
    [Fact]
    public void OnlyMutualInvitationsMoveThePlayerToAnotherRoom()
    {
        Meet(Friend);
        RoomInvitations.Invite(Friend);
        LetIn("7");
        foreach (var friend in new[] { Friend + 1, Friend, Friend }) Meet(friend);
        Assert.Equal([CustomCreate, CustomUpdate, CustomLeave, CustomJoin], received);

        void Meet(long friend) => Say(OnNotifyGameAnswer, new NotifyGameAnswerTO { userId = friend, state = InvitationState.Mutual, roomId = 8 });
    }

    /// <summary>Otherwise a server could start one match after the other, and the player would never reach the exit.</summary>
    [Fact]
    public void AServerCantStartAMatchForAPlayerWhoIsntReady()
    {
        var matches = 0;
        CustomGameManager.CreateRoom(new(), room => room.onBattle += _ => matches++, _ => { });
        LetIn("7");
        foreach (var (isReady, expected) in new[] { (false, 0), (true, 1), (false, 1) })
        {
            if (isReady) CustomGameManager.GetRoom()!.SetReady(true);
            Say(onReady, Describe("7"));
            Assert.Equal(expected, matches);
        }
    }

    private void LetIn(string room)
    {
        Say(onCustomJoin, new Matching.CustomJoined { roomId = room, userId = player.serverUserId });
        Say(onUpdate, Describe(room));
    }

    private static Matching.Result Describe(string room) => new()
    {
        roomId = long.Parse(room), matcher = (int)BattleType.Custom, room = new(), mapId = 1, gameOwnerId = player.serverUserId,
        connectedPlayers = [new() { user = new() { id = player.serverUserId, hero = new() { clientId = 1 } }, custom = new() }, new()],
    };

    private void Say(string name, object record)
    {
        line.Send(new(name, JSON.Serialize(record)));
        MatchConnectionManager.instance.UpdateTick(0);
    }

    private void Pass(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.5f)
        {
            MatchConnectionManager.instance.UpdateTick(0);
            RejoinMatchManager.instance.UpdateTick(0.5f);
            driver.Run(0.5f);
        }
    }
}
