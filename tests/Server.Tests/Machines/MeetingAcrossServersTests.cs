using Server.Social;
using Server.Tests.Social;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Machines;

/// <summary>People whose games are open at different servers notice nothing of that.</summary>
[Trait("Store", "any")]
public sealed class MeetingAcrossServersTests : IDisposable
{
    private readonly GameServer[] servers = TestStore.OpenServers(2);
    private readonly Talker ann, bob;

    public MeetingAcrossServersTests()
    {
        (ann, bob) = (new(servers[0], "Ann"), new(servers[1], "Bob"));
        ann.Befriend(bob);
        Await(() => servers[0].friendships.AreFriends(ann.id, bob.id) && servers[1].friendships.AreFriends(ann.id, bob.id));
    }

    public void Dispose() => Array.ForEach(servers, server => server.Dispose());

    [Fact]
    public void FriendsSeeWhatTheOtherDoesAndNothingOfAChangeOfServers()
    {
        servers[1].presence.Set(bob.id, OnlineState.Playing);
        Assert.Equal(OnlineState.Playing, AwaitState(ann));
        servers[1].presence.Set(bob.id, OnlineState.Online);
        Assert.Equal(OnlineState.Online, AwaitState(ann));

        bob.ConnectTo(servers[0]);
        Await(() => servers[0].presence.FindServers(bob.id).SequenceEqual([servers[0].neighbours.own]));
        servers[0].presence.Set(bob.id, OnlineState.OnlineAndBusy);
        Assert.Equal(OnlineState.OnlineAndBusy, AwaitState(ann)); // and nothing before that
    }

    private static OnlineState AwaitState(Talker friend) => (OnlineState)friend.Await<ChatOnStateList>(MessageName.OnStateList).list![0].state;

    private static void Await(Func<bool> hasHappened) => Assert.True(SpinWait.SpinUntil(hasHappened, Patience.Longest));
}
