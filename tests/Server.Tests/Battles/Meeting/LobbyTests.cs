/*
 * Tests the way from a ticket through the search to a running match, against a real MatchServer
 * with a store in memory. Guests send messages by name and check the names that come back, and
 * hearing empties their line, so each check covers only what came since the last one. Time stands
 * still until a test calls Pass, which moves the clock in small steps and rings the server's
 * timers on the test's own thread.
 */
using Server.Battles;
using Server.Store;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles.Meeting;

/// <summary>What people hear on their way into a match, when all goes well and when it doesn't.</summary>
public sealed class LobbyTests : IDisposable
{
    private const string Found = "Match.onReadyToCountdown", Ready = "Match.onReady";

    private readonly ManualTime time = new();
    private readonly GameServer server = new(new MemoryStore());
    private readonly MatchServer matches;

    public LobbyTests() => matches = new(server, time);

    public void Dispose()
    {
        // The match server goes first because it was built on the game server.
        matches.Dispose();
        server.Dispose();
    }

    [Fact]
    public void WhoDoesNotAnswerIsSentAwayAndTheOtherPlays()
    {
        var (ann, bob) = (Enter(), Enter());
        ann.Search();
        // Nobody else is searching yet, so there is no offer. Hearing here also ensures that the
        // offer checked below came after bob's search.
        Assert.DoesNotContain(Found, ann.Hear());
        bob.Search();
        Assert.Contains(Found, ann.Hear());
        ann.Say(MessageName.Ready);
        time.Pass(seconds: 9);
        // After 9 seconds the offer is still the last thing bob has heard; at 11 seconds he is
        // sent away. The time allowed for an answer therefore ends between the two.
        Assert.Equal([Found], bob.Hear()[^1..]);
        time.Pass(seconds: 2);
        Assert.Equal("Disconnected Int.onDisconnect", string.Join(' ', bob.Hear()));
        time.Pass(seconds: 10);
        // Ann had answered, so she gets a new offer without searching again, and must answer that
        // one, too.
        Assert.Contains(Found, ann.Hear());
        ann.Say(MessageName.Ready);
        Assert.Contains(Ready, ann.Hear());
    }

    [Fact]
    public void OnlyATicketOpensTheDoor()
    {
        var stranger = new Guest(matches, "0123456789abcdef");
        Assert.Equal(["Disconnected", "Int.onDisconnect"], stranger.Hear());

        var id = new Player(server).id;
        // Opening a second ticket for the same person makes the first one worthless, even though
        // it was never used.
        var (earlier, later) = (matches.OpenTicket(id), matches.OpenTicket(id));
        Assert.Contains("Disconnected", new Guest(matches, earlier).Hear());
        Assert.Equal(["Connected"], new Guest(matches, later).Hear());
    }

    [Fact]
    public void ANewClientTakesThePlaceOfTheOldOneInTheSameMatch()
    {
        var ann = Enter();
        ann.Search();
        // Someone alone can answer at once, without an offer, and gets a match although no time
        // passes.
        ann.Say(MessageName.Ready);
        Assert.Contains(Ready, ann.Hear());
        // The same ticket opens the door a second time, and the older line is closed for it.
        var again = new Guest(matches, ann.ticket);
        Assert.Contains("Disconnected", ann.Hear());
        again.Say(MessageName.MatchReconnect, new ReconnectTO());
        Assert.Contains("onSyncComplete", again.Hear());
    }

    [Fact]
    public void NewsReachWhomeverTheyAreMeantForIfTheyAreThere()
    {
        var (ann, bob) = (Enter(), Enter());
        matches.Tell(ann.person, new("News"));
        // Nobody with this id is connected; the message must vanish without an error and without
        // reaching ann or bob.
        matches.Tell(person: 1, new("News"));
        Assert.Equal(["Connected", "News"], ann.Hear());
        Assert.Equal(["Connected"], bob.Hear());
    }

    private Guest Enter()
    {
        var player = new Player(server);
        player.Call(Calls.Profile.Get, new ProfileRequestTO());
        return new(matches, matches.OpenTicket(player.id)) { person = player.id };
    }

    /// <summary>A client that says only what a test wants.</summary>
    private sealed class Guest
    {
        private readonly LinePair line;

        public readonly string ticket;

        public long person { get; init; }

        public Guest(MatchServer server, string ticket)
        {
            (this.ticket, line) = (ticket, new(server.Accept, () => 0));
            // Connects right away, so the server's welcome or refusal is the first thing that Hear
            // returns.
            line.Connect(new("", 0, ticket));
        }

        public void Search() => Say(MessageName.Match, new Matching.Parameters { exact = RulesMark.Current });

        public void Say(string name, object? record = null) => line.SendData(new(name, record == null ? "" : JSON.Serialize(record)));

        /// <summary>The names of all messages since the last time.</summary>
        public string[] Hear()
        {
            var heard = new List<string>();
            while (line.TryReceive(out var message, out _)) heard.Add(message.func);
            return [.. heard];
        }
    }

    /// <summary>Passes when the test says so.</summary>
    private sealed class ManualTime : TimeProvider
    {
        private readonly List<Timer> timers = [];
        private long now;

        /// <summary>
        /// Timestamps count milliseconds, so 1000 of them make a second for whoever measures
        /// elapsed time.
        /// </summary>
        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => now;

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            // The due time and period are ignored: a timer rings at each step of Pass, whatever it
            // was set to.
            var timer = new Timer(this, () => callback(state));
            timers.Add(timer);
            return timer;
        }

        public void Pass(int seconds)
        {
            // Goes on in steps of 250 milliseconds, so 9 seconds ring each timer 36 times. Limits
            // are thus met at most one step late.
            for (var end = now + seconds * 1000; now < end;)
            {
                now += 250;
                // Works on a copy, because a callback may create or dispose timers, which changes
                // the list.
                foreach (var timer in timers.ToArray()) timer.Ring();
            }
        }

        private sealed class Timer(ManualTime time, Action ring) : ITimer
        {
            public void Ring() => ring();

            public bool Change(TimeSpan dueTime, TimeSpan period) => true;

            public void Dispose() => time.timers.Remove(this);

            public ValueTask DisposeAsync()
            {
                Dispose();
                return default;
            }
        }
    }
}
