using Server.Tests.Social;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Machines;

/// <summary>Players who are connected to different servers notice no difference.</summary>
[Trait("Store", "any")]
public sealed class MeetingAcrossServersTests : IDisposable
{
    private readonly GameServer[] servers = TestStore.OpenServers(2);
    private readonly ChatPlayer ann, bob;

    public MeetingAcrossServersTests()
    {
        foreach (var server in servers) server.Join("localhost", port: 0);
        Await(() => Array.TrueForAll(servers, server => server.otherServers.all.Count == 1));
        (ann, bob) = (new(servers[0], "Ann"), new(servers[1], "Bob"));
        ann.Befriend(bob);
        Await(() => servers[0].friendships.AreFriends(ann.id, bob.id) && servers[1].friendships.AreFriends(ann.id, bob.id));
        Await(() => servers[0].matches.IsOnline(bob.id) && servers[1].matches.IsOnline(ann.id));
    }

    public void Dispose() => Array.ForEach(servers, server => server.Dispose());

    [Fact]
    public void FriendStateIsShownAcrossServersWithoutGoingOffline()
    {
        servers[1].presence.Set(bob.id, OnlineState.Playing);
        AwaitState(OnlineState.Playing);
        servers[1].presence.Set(bob.id, OnlineState.Online);
        AwaitState(OnlineState.Online);

        bob.ConnectTo(servers[0]);
        Await(() => servers[0].presence.FindServers(bob.id).SequenceEqual([servers[0].otherServers.own]));
        servers[0].presence.Set(bob.id, OnlineState.OnlineAndBusy);
        AwaitState(OnlineState.OnlineAndBusy);

        void AwaitState(OnlineState expected)
        {
            OnlineState state;
            do Assert.NotEqual(OnlineState.Offline, state = (OnlineState)ann.Await<ChatOnStateList>(MessageName.OnStateList).list![0].state);
            while (state != expected);
        }
    }

    [Fact]
    public async Task InvitationsAndChatWorkAcrossServers()
    {
        servers[0].matches.invitations.Send(ann.id, bob.id, new(room: 7));
        Assert.Equal(7, bob.Await<NotifyGameRequestTO>(MessageName.OnNotifyGameRequest).roomId);
        foreach (var server in servers) // the first answer gets lost, and the game repeats the request on another server
            Assert.True(bob.player.At(server).Call(Calls.Matches.Join, new CustomGameCheckTO { roomId = 7 }, idempotencyKey: "yes").isLike);
        Assert.Equal(InvitationState.Asked, ann.Await<NotifyGameAnswerTO>(MessageName.OnNotifyGameAnswer).state);
        Assert.Equal(InvitationState.Accepted, ann.Await<NotifyGameAnswerTO>(MessageName.OnNotifyGameAnswer).state);

        ann.Read(ChatRoomName.Common);
        bob.Say(ChatRoomName.Common, "Hello!");
        Assert.Equal("Bob: Hello!", ReceiveLine(ann));

        var call = ann.GetRoomWith(bob);
        ann.Say(call, ChatCommand.VoiceStart);
        Assert.Equal($"Ann: {ChatCommand.VoiceStart}", ReceiveLine(bob));
        await Task.Delay(1100); // messages may not be sent faster
        bob.Say(call, ChatCommand.VoiceAccept);
        Assert.Equal($"Bob: {ChatCommand.VoiceAccept}", ReceiveLine(ann));
        bob.Send(MessageName.OnVoiceChat, new ChatMsgVoice { room = call, dataStr = "voice" });
        Assert.Equal("voice", ann.Await<ChatMsgVoice>(MessageName.OnVoiceChat).dataStr);

        static string ReceiveLine(ChatPlayer listener)
        {
            ChatMsg line;
            do line = listener.Await<ChatMsg>(MessageName.OnMsg);
            while (line.senderId == listener.id);
            return $"{line.sender}: {line.msg}";
        }
    }

    [Fact]
    public void InvitationArrivesAfterAChangeOfServers()
    {
        bob.Leave();
        Await(() => !servers[0].matches.IsReachable(bob.id));
        servers[0].matches.invitations.Send(ann.id, bob.id, new(room: 7));
        Assert.Equal(InvitationState.Asked, ann.Await<NotifyGameAnswerTO>(MessageName.OnNotifyGameAnswer).state);
        bob.ConnectTo(servers[0]);
        Assert.Equal(7, bob.Await<NotifyGameRequestTO>(MessageName.OnNotifyGameRequest).roomId);
    }

    [Fact]
    public async Task MutualInvitationsAcrossServersLeadToTheFirstRoom()
    {
        servers[0].matches.invitations.Send(ann.id, bob.id, new(room: 7));
        await Task.Delay(10); // otherwise the order would be undefined
        servers[1].matches.invitations.Send(bob.id, ann.id, new(room: 8));
        NotifyGameAnswerTO answer;
        do answer = bob.Await<NotifyGameAnswerTO>(MessageName.OnNotifyGameAnswer);
        while (answer.state == InvitationState.Asked);
        Assert.Equal((InvitationState.Mutual, 7), (answer.state, answer.roomId));
        Assert.True(servers[0].matches.invitations.Accept(bob.id, room: 7)); // the invitation is still valid
    }

    private static void Await(Func<bool> hasHappened) => Assert.True(SpinWait.SpinUntil(hasHappened, TestTimeout.Longest));
}
