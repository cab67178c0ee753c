/*
 * Exercises friend requests, presence and player search through the calls a game client makes,
 * with Ann, Bob and Cid on one server. A request or a removal changes the caller's own list at
 * once and reaches the other player as a letter, which they take in with a later call such as
 * GetAll. Many tests therefore depend on who calls what first, and some fill the mailbox on
 * purpose. The helpers at the end set up friendships, read one side's state and drain a
 * connection's messages.
 */
using Server.People;
using Server.Store;
using Server.Tests.Battles.Played;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.FriendConnection;

namespace Server.Tests.Social;

[Trait("Store", "any")]
public sealed class FriendTests
{
    private readonly Player ann = new(), bob, cid;

    /// <summary>
    /// Bob and Cid must live on Ann's server, and a field initializer can't refer to another
    /// instance field, so they are created here.
    /// </summary>
    public FriendTests() => (bob, cid) = (new(ann.server), new(ann.server));

    /// <summary>What Ann and the other player do one after the other, and the resulting states. Capital letters stand for Ann.</summary>
    [Theory]
    [InlineData("A", AtoB, BtoA)]
    [InlineData("Aa", Both, Both)]
    [InlineData("AaA", Both, Both)]
    [InlineData("Ar", None, None)]
    [InlineData("AR", None, None)]
    [InlineData("AaR", None, None)]
    [InlineData("Aara", BtoA, AtoB)]
    public void FriendshipNeedsTheConsentOfBothPlayers(string steps, FriendConnection annsBob, FriendConnection bobsAnn)
    {
        // An A in either case adds and an R removes. In "Aara" Ann asks and Bob accepts, which
        // gives Both. Bob then ends it and asks anew, so he holds AtoB as the one who asked and
        // Ann holds BtoA.
        foreach (var step in steps)
        {
            var (who, whom) = char.IsUpper(step) ? (ann, bob) : (bob, ann);
            who.Do(char.ToUpperInvariant(step) == 'A' ? Calls.Friends.Add : Calls.Friends.Remove, new IdTO { id = whom.id });
        }
        Assert.Equal((annsBob, bobsAnn), (Look(ann, bob), Look(bob, ann)));
        // A request that is still open doesn't count as friendship, so AreFriends must be true for
        // Both alone.
        Assert.Equal(annsBob == Both, ann.server.friendships.AreFriends(ann.id, bob.id));
    }

    /// <summary>Neither of them opens the other's letter before both have acted.</summary>
    [Theory]
    [InlineData(None, None, true, true, Both)] // both have sent a request
    [InlineData(AtoB, BtoA, false, true, None)] // one withdraws the request, the other accepts
    [InlineData(Both, Both, false, false, None)]
    [InlineData(Both, None, true, true, Both)] // the end of their friendship has never reached Ann, whose letter box was full
    public void CrossingFriendRequestsLeadToTheSameResult(FriendConnection annsBob, FriendConnection bobsAnn, bool annWants, bool bobWants,
        FriendConnection end)
    {
        // The first two calls only write the starting states, which may contradict each other, and
        // the next two let both players act on them. Look comes last because it calls GetAll,
        // which would let a player see the other's letter too early.
        Change(ann, bob, annsBob, null);
        Change(bob, ann, bobsAnn, null);
        Change(ann, bob, annsBob, annWants);
        Change(bob, ann, bobsAnn, bobWants);
        Assert.Equal((end, end), (Look(ann, bob), Look(bob, ann)));

        // Works on the person directly instead of using a client call, so that nothing but the
        // given action happens. It blocks until the change is stored, which keeps the four steps
        // in order.
        void Change(Player who, Player whom, FriendConnection connection, bool? wants) => who.server.players.Change(who.id, null, person =>
        {
            var context = new CallContext(who.server, person);
            // With None there is nothing to add, and the person stays unchanged since the other
            // branches need true or false.
            if (wants == null && connection != None) person.friends.Add(new() { id = whom.id, connection = connection });
            else if (wants == true) Server.Social.Friendships.Add(context, whom.id);
            else if (wants == false) Server.Social.Friendships.Remove(context, whom.id);
            return Task.FromResult("");
        }).GetAwaiter().GetResult();
    }

    [Fact]
    public void FriendRequestToOneselfOrAnUnknownPlayerIsRefused()
    {
        Assert.Equal(ErrorCode.NOT_FOUND, ann.Fail(Calls.Friends.Add, new IdTO { id = ann.id }));
        Assert.Equal(ErrorCode.NOT_FOUND, ann.Fail(Calls.Friends.Add, new IdTO { id = 5 }));
    }

    /// <summary>
    /// A player keeps sending and withdrawing requests. Other letters must still arrive, and friends must still be able to end a friendship.
    /// </summary>
    [Fact]
    public void RepeatedRequestsDontFillTheMailboxOfOthers()
    {
        Befriend(bob, cid);
        ErrorCode? refusal = null;
        for (var i = 0; i < 20; i++)
        {
            // The right side of ??= runs only while refusal is null. After the first refusal Ann
            // stops asking and merely repeats the withdrawal, which must not fill the box either.
            refusal ??= ann.Ask(Calls.Friends.Add, new IdTO { id = bob.id });
            ann.Do(Calls.Friends.Remove, new IdTO { id = bob.id });
        }
        Assert.Equal(ErrorCode.NOT_AVAILABLE, refusal);
        // Bob makes no call during the loop, so his letters stay unread. Twenty rounds may leave
        // ten at most, and at least one shows that requests do arrive.
        Assert.InRange(bob.server.players.CountLetters(bob.id).GetBlocking(), 1, 10);
        // Cid has to learn of this by letter, and his list must be empty although Bob's own box
        // has been under load.
        bob.Do(Calls.Friends.Remove, new IdTO { id = cid.id });
        Assert.Empty(cid.Call(Calls.Friends.GetAll).list!);
    }

    [Fact]
    public async Task EndOfAFriendshipArrivesEvenIfTheMailboxIsFull()
    {
        Befriend(ann, bob);
        await ann.server.players.Change(cid.id, null, person =>
        {
            // Cid sends parcels until TrySend returns false, so Ann's mailbox is full before Bob
            // ends the friendship.
            while (new CallContext(ann.server, person).TrySend(ann.id, new Parcel())) { }
            return Task.FromResult("");
        });
        bob.Do(Calls.Friends.Remove, new IdTO { id = ann.id });
        // Gives Ann's side the chance to notice the end of the friendship. The next line reads her
        // stored data rather than the answer to this call.
        ann.Do(Calls.Friends.GetAll);
        Assert.Empty((await ann.server.players.Read(ann.id))!.friends);
    }

    /// <summary>The game announces each request at once, whatever the player is doing.</summary>
    [Fact]
    public void RepeatedFriendRequestsAreLimited()
    {
        var asked = 0;
        // Bob turns down each request, so the next one starts from nothing again. A refusal ends
        // the loop without being counted: three requests pass, the fourth fails. The bound of 20
        // keeps the test finite if no limit applies.
        for (; asked < 20 && ann.Ask(Calls.Friends.Add, new IdTO { id = bob.id }) == null; asked++)
            bob.Do(Calls.Friends.Remove, new IdTO { id = ann.id });
        Assert.Equal(3, asked);
        // Bob can still be asked by Cid, so the limit belongs to the pair and not to Bob as the
        // receiver.
        Befriend(cid, bob);
        // Bob asks first here, which makes Ann's Add an acceptance, and that must work although
        // her own requests to him are used up.
        Befriend(bob, ann); // unless they send the request themselves
    }

    /// <summary>However many strangers send requests, a player whom Ann has asked can still accept.</summary>
    [Fact]
    public void RequestsFromStrangersDoNotFillTheMailbox()
    {
        ann.Do(Calls.Friends.Add, new IdTO { id = bob.id });
        // Up to 30 times 3 requests reach Ann, who reads nothing meanwhile. A stranger withdraws
        // only a request that went through.
        foreach (var stranger in Enumerable.Range(0, 30).Select(_ => new Player(ann.server)))
            for (var i = 0; i < 3; i++)
                if (stranger.Ask(Calls.Friends.Add, new IdTO { id = ann.id }) == null) stranger.Do(Calls.Friends.Remove, new IdTO { id = ann.id });
        // Bob's acceptance is the letter that must still find room. If it were lost, Ann would
        // keep seeing AtoB.
        bob.Do(Calls.Friends.Add, new IdTO { id = ann.id });
        Assert.Equal(Both, Look(ann, bob));
    }

    [Fact]
    public async Task FriendRequestOfAMutedPlayerIsNotDelivered()
    {
        await ann.server.players.Change(bob.id, null, person =>
        {
            person.muted.Add(ann.id);
            return Task.FromResult("");
        });
        ann.Do(Calls.Friends.Add, new IdTO { id = bob.id });
        // Ann still sees her request as sent, so the answer doesn't tell her that Bob has muted
        // her.
        Assert.Equal((AtoB, None), (Look(ann, bob), Look(bob, ann)));
    }

    [Fact]
    public void DeletedPlayerDisappearsFromFriendsLists()
    {
        Befriend(ann, bob);
        // Ann must be connected before Bob deletes his profile, or there would be no connection on
        // which to receive the update.
        var connection = Enter(ann);
        bob.Do(Calls.Profile.Delete);
        Assert.Contains(MessageName.UpdateProfile, Receive(connection).Select(message => message.func));
        Assert.Empty(ann.Call(Calls.Friends.GetAll).list!);
        // The list sent to the client could merely leave Bob out, so the stored friends are
        // checked as well.
        Assert.Empty(ann.server.players.Read(ann.id).GetBlocking()!.friends);
        Assert.False(ann.server.friendships.AreFriends(ann.id, bob.id));
    }

    [Fact]
    public void OnlyFriendsReceiveThePresenceOfAPlayer()
    {
        Befriend(ann, bob);
        ann.Do(Calls.Friends.Add, new IdTO { id = cid.id });
        // The tuple is evaluated from left to right, so Bob and Cid are already connected when Ann
        // enters, and Bob sees her arrive with state 0. Cid has only a request from her.
        var (friend, other, self) = (Enter(bob), Enter(cid), Enter(ann));
        var presence = ann.server.presence;
        Assert.Equal([(0, null)], ReceiveStates(friend));
        presence.Set(ann.id, OnlineState.Playing);
        Assert.Equal([(4, null)], ReceiveStates(friend));
        // Setting the same state again changes nothing and must not send another message.
        presence.Set(ann.id, OnlineState.Playing);
        Assert.Empty(ReceiveStates(friend));
        presence.SetRoom(ann.id, 7);
        Assert.Equal([(4, "7")], ReceiveStates(friend));
        Assert.Equal((OnlineState.Playing, 7), Describe(bob));
        Assert.Equal(0, Describe(cid).room);
        // Ann stays in room 7, but Bob was thrown out of it. He still sees her playing, now
        // without a room number that he could use to come back.
        presence.SetRoom(ann.id, 7, thrownOut: [bob.id]);
        Assert.Equal([(4, null)], ReceiveStates(friend));
        Assert.Equal(0, Describe(bob).room);
        self.Close();
        Assert.Equal([(3, null)], ReceiveStates(friend));
        Assert.Equal((OnlineState.Offline, 0), Describe(bob));
        // Cid's connection is read here for the first time, so this covers all changes since Ann
        // entered.
        Assert.Empty(ReceiveStates(other));

        (OnlineState, long room) Describe(Player who)
        {
            // Looks Ann up in the list that the other player gets. Single also fails if she is
            // missing or listed twice.
            var item = Assert.Single(who.Call(Calls.Friends.GetAll).list!, item => item.userId == ann.id);
            return ((OnlineState)item.state, item.room);
        }
    }

    [Fact]
    public void ReportedStateIsAcceptedUnlessInvalidOrPlaying()
    {
        var connection = Enter(ann);
        var presence = ann.server.presence;
        Assert.Equal(OnlineState.OnlineAndAway, Report(OnlineState.OnlineAndAway));
        // A rejected report leaves the earlier state in place, so the expected value is the one
        // from the line before. The same holds for the undefined 77.
        Assert.Equal(OnlineState.OnlineAndAway, Report(OnlineState.Offline));
        Assert.Equal(OnlineState.OnlineAndAway, Report((OnlineState)77));
        presence.Set(ann.id, OnlineState.Playing);
        // Playing is set by the server, and a client that reports Online must not override it.
        Assert.Equal(OnlineState.Playing, Report(OnlineState.Online));

        OnlineState Report(OnlineState state)
        {
            connection.SendData(new(MessageName.SetState, JSON.Serialize(new ChatSetState { state = (byte)state })));
            return presence.Get(ann.id);
        }
    }

    [Fact]
    public void PeopleAreFoundByAPartOfTheirName()
    {
        foreach (var (who, name) in new[] { (ann, "Ann Oakley"), (bob, "Joanna"), (cid, "Annika") })
            who.Call(Calls.Profile.SaveName, new() { name = name });
        // Bob alone is connected, and the search below is expected to list him before Cid.
        Enter(bob);
        // Spaces at the ends and upper case don't matter, and the text may stand inside a name, as
        // in "Joanna". Ann doesn't find herself although her name matches.
        Assert.Equal([bob.id, cid.id], Search(ann, " ANN "));
        Assert.Equal([ann.id], Search(bob, "oak"));
        Assert.Empty(Search(bob, "  "));
        // A percent sign is searched for as a plain character. As an SQL wildcard it would match
        // all names.
        Assert.Empty(Search(bob, "%"));

        // The search must follow a new name and a deletion at once: "ann" now fits nobody but Ann
        // herself, who is left out.
        cid.Call(Calls.Profile.SaveName, new() { name = "Cid" });
        bob.Do(Calls.Profile.Delete);
        Assert.Empty(Search(ann, "ann"));
        Assert.Equal([cid.id], Search(ann, "ci"));
    }

    [Fact]
    public void PlayerNamesCanBeSearchedAfterARestart()
    {
        using var folder = new TestFolder();
        long id;
        // The first server must be disposed before the second one opens the same folder. The
        // second knows the name only from what was stored there.
        using (var before = new GameServer(TestStore.Open(folder), records: SeededMatch.records))
        {
            var player = new Player(before);
            id = player.id;
            player.Call(Calls.Profile.SaveName, new() { name = "Joanna" });
        }
        using var server = new GameServer(TestStore.Open(folder), records: SeededMatch.records);
        Assert.Equal([id], Search(new(server), "anna"));
    }

    /// <summary>
    /// The sequence is lazy, so the calls stop at the first refusal. If all 100 were answered,
    /// First would throw and the test would fail.
    /// </summary>
    [Fact]
    public void PlayerSearchIsRateLimited()
        => Assert.Equal(ErrorCode.NOT_AVAILABLE,
            Enumerable.Range(0, 100).Select(_ => ann.Ask(Calls.Friends.Search, new SearchUsersTO { search = "a" })).First(error => error != null));

    /// <summary>
    /// Leaves both sides at Both. The last call lets the first player take in the other's
    /// acceptance, which matters to tests that go on to read stored data or presence.
    /// </summary>
    private static void Befriend(Player one, Player other)
    {
        one.Do(Calls.Friends.Add, new IdTO { id = other.id });
        other.Do(Calls.Friends.Add, new IdTO { id = one.id });
        one.Do(Calls.Friends.GetAll);
    }

    /// <summary>
    /// Reads the state as this player sees it, so two players can differ until letters are read. A
    /// missing entry gives 0, which the tests compare with None.
    /// </summary>
    private static FriendConnection Look(Player who, Player whom)
        => (FriendConnection)(Array.Find(who.Call(Calls.Friends.GetAll).list!, item => item.userId == whom.id)?.connectionType ?? 0);

    private static long[] Search(Player who, string text)
        => [.. who.Call(Calls.Friends.Search, new() { search = text }).profiles!.Select(item => item.userId)];

    private static LocalConnection Enter(Player player)
    {
        var connection = new LocalConnection(player.server.matches.Accept, () => 0);
        connection.Connect(new("", 0, player.server.matches.OpenTicket(player.id)));
        return connection;
    }

    /// <summary>
    /// Empties the connection, so a second call returns just what has arrived since.
    /// </summary>
    private static List<Message> Receive(LocalConnection connection)
    {
        var received = new List<Message>();
        while (connection.TryReceive(out var message, out _)) received.Add(message);
        return received;
    }

    private IEnumerable<(int, string?)> ReceiveStates(LocalConnection connection)
    {
        // Presence is sent in the background. Without this wait an empty result could mean that a
        // message is still on its way.
        Assert.True(ann.server.presence.Finish().Wait(TestTimeout.Longest));
        return Receive(connection).Where(message => message.func == MessageName.OnStateList)
            .SelectMany(message => JSON.Deserialize<ChatOnStateList>(message.msg)!.list!).Select(item => ((int)item.state, item.room));
    }
}
