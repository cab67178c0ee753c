/*
 * Checks the invitations that players on one match server send each other, with a clock that moves
 * only when a test calls time.Pass. InvitingPlayer wraps a connected guest and collects two things
 * from its messages: the questions the player can still answer and the news about invitations they
 * sent. Accept and Decline are called on the server directly with the invited player's id and the
 * room's number. The seat next to the inviting player shows whether a place is being held for
 * somebody.
 */
using Server.Battles;
using Server.People;
using Server.Social;
using Server.Tests.Battles;
using Server.Tests.Battles.Played;
using Server.Tests.Battles.Rooms;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.InvitationState;

namespace Server.Tests.Social;

/// <summary>Tests who can invite whom into a room, and which messages both get.</summary>
public sealed class InvitationTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly GameServer game = new(TestStore.Open(), records: SeededMatch.records);
    private readonly MatchServer server;

    /// <summary>
    /// The match server gets the manual clock, so timeouts can be tested without waiting.
    /// </summary>
    public InvitationTests() => server = new(game, time);

    public void Dispose()
    {
        // The match server was built on the game server, so it is disposed first.
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void AcceptingOneInvitationDeclinesAllOthers()
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob"), cat = Enter("Cat");
        // The two invitations differ in kind, one to play and one to watch, and accepting either
        // must end the other.
        ann.Invite(cat);
        bob.InviteToWatch(cat);
        Assert.Equal(["Ann", "Bob"], cat.questions.Select(question => question.senderName));
        Assert.True(server.invitations.Accept(cat.id, bob.room));
        Assert.Empty(cat.questions);
        Assert.Equal([Asked, Declined], ann.news);
        Assert.Equal([Asked, Accepted], bob.news);
        // Ann's invitation was declined along with the acceptance above, so it can't be accepted
        // afterwards.
        Assert.False(server.invitations.Accept(cat.id, ann.room));
    }

    /// <summary>Players don't leave friends who are already with them.</summary>
    [Theory]
    [InlineData(false, Mutual)]
    [InlineData(true, Asked)]
    public void AMutualInvitationJoinsTheOthersRoom(bool hasCompany, InvitationState answer)
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob");
        // Bob needs a room of his own before Ann invites him, since only then can he answer with
        // an invitation instead of accepting hers.
        bob.guest.Create(mapId: 3);
        if (hasCompany) Enter("Cat").guest.Join(bob.guest.room!.id);
        ann.Invite(bob);
        // Ann's invitation to Bob is still open at this point. If Bob is alone, his own one
        // settles the matter as Mutual and Ann gets no question. With Cat in his room it is an
        // ordinary invitation, and Ann is asked.
        bob.guest.room!.SendInvite(ann.id, 3);
        Assert.Equal([answer], bob.news);
        Assert.Equal(hasCompany ? 1 : 0, ann.questions.Count);
        // Bob's seat in Ann's room stays reserved in both cases.
        Assert.Equal(bob.id, ann.seat.custom!.invitedUserId);
    }

    [Fact]
    public void InvitedSeatIsReservedUntilJoinOrTimeout()
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob");
        ann.Invite(bob);
        // The two steps enclose the limit: after 28 seconds the seat is still held, after 31 it is
        // free and the question has gone from Bob's list.
        time.Pass(seconds: 28);
        Assert.Equal(bob.id, ann.seat.custom!.invitedUserId);
        time.Pass(seconds: 3);
        Assert.Equal(0, ann.seat.custom!.invitedUserId);
        Assert.Equal([Asked, Unanswered], ann.news);
        Assert.Empty(bob.questions);

        time.Pass(seconds: 6);
        ann.Invite(bob);
        // Bob enters the room's number himself instead of accepting. That counts as accepting, so
        // Ann gets the news and the question disappears.
        bob.guest.Join($"{ann.room}");
        Assert.Equal(bob.id, ann.seat.user.id);
        Assert.Equal(Accepted, ann.news[^1]);
        Assert.Empty(bob.questions);
    }

    [Fact]
    public void InvitationWaitsUntilARankedMatchEnds()
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob");
        // Bob must be in the match before he is invited, or he would be asked at once.
        bob.BeginMatch(time);
        ann.Invite(bob);
        // Far more than the half minute an ordinary invitation lasts. One that waits for a match
        // to end must not run out meanwhile.
        time.Pass(seconds: 100);
        Assert.Empty(bob.questions);
        Assert.Equal([Fighting], ann.news);
        Assert.True(ann.seat.custom!.isFighting);

        bob.guest.line.Send(MessageName.Leave);
        time.Pass(seconds: 1);
        // The time to answer starts when Bob gets the question, so he has the full 30 seconds
        // although Ann invited him over 100 seconds ago.
        Assert.Equal(30_000, Assert.Single(bob.questions).timeLeft);
        Assert.False(ann.seat.custom!.isFighting);
    }

    /// <param name="choice">The setting in the format in which the game saves it.</param>
    [Theory]
    [InlineData("""{}""", false, Asked)]
    [InlineData("""{"i":true}""", false, Refused)]
    [InlineData("""{"i":true}""", true, Asked)]
    [InlineData("""{"n":true}""", true, Refused)]
    public void InvitationSettingsOfThePlayerAreRespected(string choice, bool areFriends, InvitationState answer)
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob");
        // The setting and the friendship are stored before the invitation, because they decide how
        // it is answered.
        Change(bob, person => person.sharedData = choice);
        if (areFriends) Befriend(ann, bob);
        ann.Invite(bob);
        Assert.Equal(answer, Assert.Single(ann.news));
        // A refusal leaves no trace at Bob's end and holds no seat at Ann's. Only Asked does both.
        Assert.Equal(answer == Asked ? 1 : 0, bob.questions.Count);
        Assert.Equal(answer == Asked ? bob.id : 0, ann.seat.custom!.invitedUserId);
    }

    [Fact]
    public void InvitationsOfMutedPlayersAreRefused()
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob");
        // Friends may normally invite each other, so both refusals must come from Bob having muted
        // Ann.
        Befriend(ann, bob);
        Change(bob, person => person.muted.Add(ann.id));
        ann.Invite(bob);
        ann.InviteToWatch(bob);
        Assert.Equal([Refused, Refused], ann.news);
        Assert.Empty(bob.questions);
    }

    /// <summary>Everybody in a room can invite spectators.</summary>
    [Fact]
    public void GuestsCannotInviteMembersOrKickedPlayers()
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob"), cat = Enter("Cat");
        ann.guest.Create(mapId: 3);
        bob.guest.Join($"{ann.room}");
        cat.guest.Join($"{ann.room}");
        // Refused because Ann is already in the room.
        bob.InviteToWatch(ann);
        ann.guest.room!.Kick(cat.id);
        // Bob is a guest and can't bring back somebody whom the host has kicked. Ann, who did the
        // kicking, can do so below.
        bob.InviteToWatch(cat);
        Assert.Equal([Refused, Refused], bob.news);
        Assert.Empty(ann.questions.Concat(cat.questions));
        ann.InviteToWatch(cat);
        Assert.Equal("Ann", Assert.Single(cat.questions).senderName);
    }

    [Fact]
    public void ReceivedInvitationsAreLimited()
    {
        var bob = Enter("Bob");
        // One more than the limit. Adding i to 'a' gives names such as "Othera" and "Otherb",
        // which differ without digits.
        var others = Enumerable.Range(0, Invitations.MaxReceived + 1).Select(i => Enter($"Other{(char)('a' + i)}")).ToArray();
        foreach (var other in others)
        {
            // Strangers are stopped earlier, as another test shows. Friendship makes sure that
            // MaxReceived is the limit reached here.
            Befriend(other, bob);
            other.Invite(bob);
        }
        Assert.Equal(Invitations.MaxReceived, bob.questions.Count);
        Assert.Equal([Refused], others[^1].news);

        server.invitations.Decline(bob.id, others[0].room);
        // The other questions have run out by now, so the refusal can't come from a full list. The
        // block after a decline still holds at 50 seconds and is over at 61.
        time.Pass(seconds: 50);
        others[0].Invite(bob);
        Assert.Equal([Asked, Declined, JustDeclined], others[0].news);
        time.Pass(seconds: 11);
        others[0].Invite(bob);
        Assert.Equal(Asked, others[0].news[^1]);
    }

    [Fact]
    public void DeclinedInvitationBlocksOtherMembersOfTheRoom()
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob"), cat = Enter("Cat");
        ann.Invite(cat);
        // Bob joins after Cat was invited and has not asked her himself. Her decline applies to
        // the room, so it stops him too.
        bob.guest.Join($"{ann.room}");
        server.invitations.Decline(cat.id, ann.room);
        bob.InviteToWatch(cat);
        Assert.Equal([JustDeclined], bob.news);
        Assert.Empty(cat.questions);
    }

    [Fact]
    public void DeclinedSpectatorCanStillBeInvitedToPlay()
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob"), cat = Enter("Cat");
        ann.guest.Create(mapId: 3);
        bob.guest.Join($"{ann.room}");
        bob.InviteToWatch(cat);
        // Cat has declined to watch, which is not the same as declining to play, so Ann's
        // invitation to a seat still gets through.
        server.invitations.Decline(cat.id, ann.room);
        ann.guest.room!.SendInvite(cat.id, 3);
        Assert.Equal([Asked], ann.news);
    }

    /// <summary>Strangers keep inviting a player. Those who get no answer are stopped, and friends are always heard.</summary>
    [Fact]
    public void InvitationsFromStrangersDoNotBlockFriends()
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob");
        Befriend(ann, bob);
        var strangers = Enumerable.Range(0, 12).Select(i => Enter($"Stranger{(char)('a' + i)}")).ToArray();
        ann.guest.Create();
        for (var minute = 0; minute < 9; minute++)
        {
            // Twelve steps of 5 seconds make a minute. Over nine minutes the twelve strangers try
            // 12 * 12 * 9 = 1296 times.
            for (var second = 0; second < 60; second += 5)
            {
                foreach (var stranger in strangers) stranger.Invite(bob);
                time.Pass(seconds: 5);
            }
            ann.Invite(bob);
            Assert.Equal(Asked, ann.news[^1]);
            // Ends Ann's open invitation, so that her next one a minute later is a new question
            // and not a repetition.
            server.invitations.Accept(bob.id, ann.room);
        }
        // Of all those attempts just two may reach Bob. The other answers are not examined.
        Assert.Equal(2, strangers.Sum(stranger => stranger.news.Count(answer => answer == Asked)));
    }

    [Fact]
    public void InvitationEndsIfThePlayerIsAwayOrDisconnects()
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob"), cat = Enter("Cat");
        // Cat's line is cut before she is invited, which gives Away. Bob is disconnected after
        // being asked, so his invitation is withdrawn and the seat is freed.
        cat.guest.line.Disconnect();
        ann.InviteToWatch(cat);
        ann.Invite(bob);
        server.Disconnect(bob.id);
        Assert.Equal([Away, Asked, Withdrawn], ann.news);
        Assert.Equal(0, ann.seat.custom!.invitedUserId);
    }

    [Fact]
    public void InvitationIsWithdrawnWhenTheRoomIsEmpty()
    {
        InvitingPlayer ann = Enter("Ann"), bob = Enter("Bob");
        ann.Invite(bob);
        // Ann was alone in the room, so her leaving empties it, and Bob must not be left with a
        // question about it.
        ann.guest.room!.Leave();
        Assert.Empty(bob.questions);
    }

    /// <summary>
    /// The guest gets a function instead of a value, so it follows the clock as the test moves it.
    /// </summary>
    private InvitingPlayer Enter(string name) => new(new(game, server, name, () => time.now));

    private void Befriend(InvitingPlayer one, InvitingPlayer other)
    {
        Change(one, person => person.friends.Add(new() { id = other.id, connection = FriendConnection.Both }));
        Change(other, person => person.friends.Add(new() { id = one.id, connection = FriendConnection.Both }));
    }

    /// <summary>
    /// Blocks until the change is stored, so the next invitation already sees it.
    /// </summary>
    private void Change(InvitingPlayer invitingPlayer, Action<Person> change) => game.players.Change(invitingPlayer.id, null, person =>
    {
        change(person);
        return Task.FromResult("");
    }).GetAwaiter().GetResult();

    /// <summary>A player who creates a room when they invite others.</summary>
    private sealed class InvitingPlayer
    {
        /// <summary>
        /// Holds questions of both kinds. An entry goes when the server sends a removal with its
        /// id, so the list shows what can still be answered and not all that ever arrived.
        /// </summary>
        private readonly List<NotifyGameRequestTO> open = [];
        private readonly List<InvitationState> answers = [];

        public readonly RoomGuest guest;

        public InvitingPlayer(RoomGuest guest)
        {
            this.guest = guest;
            foreach (var name in new[] { MessageName.OnNotifyGameRequest, MessageName.OnNotifySpectatorInvite })
                guest.line.Subscribe<NotifyGameRequestTO>(name, open.Add);
            guest.line.Subscribe<NotifyRemoveRTO>(MessageName.OnNotifyRemove, end => open.RemoveAll(question => question.id == end.reqId));
            guest.line.Subscribe<NotifyGameAnswerTO>(MessageName.OnNotifyGameAnswer, answer => answers.Add(answer.state));
        }

        public long id => guest.id;

        public long room => long.Parse(guest.room!.id);

        /// <summary>The invitations that they can answer.</summary>
        public IReadOnlyList<NotifyGameRequestTO> questions => Listen(open);

        /// <summary>The answers to their own invitations.</summary>
        public IReadOnlyList<InvitationState> news => Listen(answers);

        /// <summary>The seat next to theirs.</summary>
        public Matching.PlayerConnectionInfo seat => guest.state.connectedPlayers[1];

        public void Invite(InvitingPlayer other)
        {
            // A player who has joined somebody else's room invites from there, so a guest can
            // invite too. A new room is created only if there is none.
            if (guest.room == null) guest.Create();
            guest.room!.SendInvite(other.id, 1);
        }

        public void InviteToWatch(InvitingPlayer other)
        {
            if (guest.room == null) guest.Create();
            guest.line.Send(MessageName.InviteSpectator, new SpectatorInviteTO { userId = other.id });
        }

        /// <summary>
        /// Handles the waiting messages before the list is read, as the handlers in the constructor
        /// fill it only then. The caller gets the live list, which can change with a later call.
        /// </summary>
        private List<T> Listen<T>(List<T> received)
        {
            guest.Listen();
            return received;
        }

        /// <summary>Starts a match against computer players.</summary>
        public void BeginMatch(ManualTime time)
        {
            var isFound = false;
            guest.line.Subscribe(MessageName.onReadyToCountdown, () => isFound = true);
            guest.line.Send(MessageName.Match, new Matching.Parameters { exact = RulesHash.Current });
            // Listening may set isFound through the handler above. Each round without a match lets
            // one more second pass, until computer players fill the places.
            for (guest.Listen(); !isFound; guest.Listen()) time.Pass(seconds: 1);
            guest.line.Send(MessageName.Ready);
            // Reports loading as complete right after Ready, so the match doesn't wait for this
            // player.
            guest.line.Send(MessageName.SetProgress, new SetProgressData { value = 1, completed = true });
        }
    }
}
