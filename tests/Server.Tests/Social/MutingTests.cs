using Server.Tests.Battles.Played;
using Server.Tests.Battles.Rooms;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Social;

/// <summary>Friends see each other's state everywhere, until one of them mutes the other.</summary>
public sealed class MutingTests : IDisposable
{
    private readonly GameServer game = new(TestStore.Open(), records: SeededMatch.records);
    private readonly Friend ann, bob, cat;

    public MutingTests()
    {
        (ann, bob, cat) = (new(game, "Ann"), new(game, "Bob"), new(game, "Cat"));
        Befriend(ann, bob);
        Befriend(ann, cat);
        Befriend(bob, cat);
        foreach (var friend in new[] { ann, bob, cat }) friend.ReceiveStates(); // discards the messages about friends who came online before
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void MutedFriendSeesNoPresenceAndCannotJoinOrWatch()
    {
        Assert.Equal(OnlineState.Online, bob.Look(ann).state);
        ann.player.Do(Calls.Friends.Mute, new MuteTO { id = bob.id, isMuted = true });
        Assert.Equal([(ann.id, OnlineState.Offline)], bob.ReceiveStates()); // as if she had gone offline

        ann.Create();
        Assert.Equal("NoRoom", bob.Join("Ann").reason?.key);
        Assert.NotNull(cat.Join("Ann").room);
        cat.room!.Leave();
        ann.room!.InviteBot(AIComplexity.Easy, slotIndex: 1);
        ann.room.SetReady(true);
        Assert.True(SpinWait.SpinUntil(ann.IsPlaying, TestTimeout.Longest));
        Assert.Equal(("Over", ""), (bob.AskToWatch(ann), cat.AskToWatch(ann)));
        Assert.Empty(bob.ReceiveStates());
        Assert.Equal((OnlineState.Offline, 0), bob.Look(ann));
        Assert.Equal((ann.id, OnlineState.Playing), cat.ReceiveStates().Last());

        for (var i = 1; i <= 800; i++) bob.line.Send(MessageName.SetState, new ChatSetState { state = (byte)(1 + i % 2) });
        Assert.True(SpinWait.SpinUntil(() => cat.Look(bob).state == OnlineState.OnlineAndAway, TestTimeout.Longest));
        Assert.InRange(cat.ReceiveStates().Count(news => news.person == bob.id), 1, 50); // one per second, even on a busy machine
        Assert.Equal([(bob.id, OnlineState.Offline)], ann.ReceiveStates().Where(news => news.person == bob.id)); // because she has muted him

        ann.player.Do(Calls.Friends.Mute, new MuteTO { id = bob.id });
        Assert.Equal([(ann.id, OnlineState.Playing)], bob.ReceiveStates());
        Assert.Equal("", bob.AskToWatch(ann));
    }

    private static void Befriend(Friend one, Friend other)
    {
        one.player.Do(Calls.Friends.Add, new IdTO { id = other.id });
        other.player.Do(Calls.Friends.Add, new IdTO { id = one.id });
        one.Look(other);
    }

    private sealed class Friend : RoomGuest
    {
        private readonly List<(long person, OnlineState state)> states = [];
        private bool isPlaying;

        public Friend(GameServer game, string name) : base(game, game.matches, name, () => 0)
            => line.Subscribe<ChatOnStateList>(MessageName.OnStateList, news
                => states.AddRange(news.list!.Select(item => (item.senderId, (OnlineState)item.state))));

        /// <summary>All states of others that were received since the last call.</summary>
        public (long person, OnlineState state)[] ReceiveStates()
        {
            Assert.True(player.server.presence.Finish().Wait(TestTimeout.Longest));
            Listen();
            var received = states.ToArray();
            states.Clear();
            return received;
        }

        public (OnlineState state, long room) Look(Friend other)
        {
            var item = Array.Find(player.Call(Calls.Friends.GetAll).list!, item => item.userId == other.id)!;
            return ((OnlineState)item.state, item.room);
        }

        /// <returns>The reason why they can't watch, or an empty string.</returns>
        public string AskToWatch(Friend other)
        {
            string? answer = null;
            using (line.Subscribe<SpectateJoinTO>(MessageName.onSpectateJoin, joined => answer = joined.error))
            {
                line.Send(MessageName.Spectate, new SpectateTO { userId = other.id });
                Assert.True(SpinWait.SpinUntil(() => Listen() != null && answer != null, TestTimeout.Longest));
            }
            return answer!;
        }

        public bool IsPlaying() => Listen() != null && isPlaying;

        protected override void BeginMatch(Matching.Result match) => isPlaying = true;
    }
}
