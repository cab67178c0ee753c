/*
 * Drives a MultiplayerManager against a ScriptedServer in the same process, with a clock that
 * moves only when a test moves it. Say puts messages on the line, and subscribers get them during
 * manager.Update, so a test says something, updates and then looks at what was received or at what
 * the server heard. The tests cover bad input, redirection, subscriptions, the change from one
 * match to the next, lost connections and limits on how much is read or sent.
 */
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Netplay.Tests;

public sealed class MultiplayerManagerTests
{
    private readonly ScriptedServer server = new();
    private readonly MultiplayerManager manager;
    private int losses;

    public MultiplayerManagerTests()
    {
        manager = server.manager;
        // Counts only onDisconnect, the loss of a connection; a server that says goodbye sends
        // Disconnected, which is a different message.
        manager.Subscribe(MessageName.onDisconnect, () => losses++);
    }

    [Theory]
    [InlineData("onPing", "[1]")]
    [InlineData("onPing", "[1,\"2\"]")]
    [InlineData("Match.onReady", "{\"mapId\":1")]
    [InlineData("Match.onReady", "")]
    [InlineData("Match.onReady", "3")]
    [InlineData("Dance", "{}")]
    public void UnknownAndInvalidMessagesAreIgnored(string name, string text)
    {
        var matches = new List<Matching.Result>();
        manager.Subscribe<Matching.Result>("Match.onReady", matches.Add);
        server.Say(name, text);
        // This valid message follows the bad one on the same line, so receiving exactly this one
        // shows that the bad one was dropped without a loss and that reading went on. Its null
        // list of players must arrive as an empty one.
        server.Say("Match.onReady", "{\"mapId\":7,\"connectedPlayers\":null}");
        manager.Update(0);
        Assert.Equal((7, 0), (Assert.Single(matches).mapId, losses));
        Assert.Empty(matches[0].connectedPlayers);
    }

    /// <summary>The client sends the ticket to this host, and another program could be listening there.</summary>
    [Theory]
    [InlineData("there", "0123456789abcdef0123456789abcdef", "there")]
    [InlineData(null, "0123456789abcdef0123456789abcdef", "here")] // an older server means its own host
    [InlineData("there", "0123456789ABCDEF0123456789ABCDEF")]
    [InlineData("there", "0123456789abcdef0123456789abcde")]
    [InlineData("there", "0123456789abcdef0123456789abcdef0")]
    [InlineData("there", "\r\n0123456789abcdef0123456789ab\r\n")]
    [InlineData("there", null)]
    public void ARedirectionNeedsATicket(string? host, string? ticket, string? expected = null)
    {
        var answer = new ChooseGameServerResponseTO { host = host, port = 5, ticket = ticket };
        server.Say(MessageName.onMove, answer);
        manager.Update(0);
        // Without an expected host, the manager must keep the address it was connected to,
        // including its old ticket.
        Assert.Equal(expected == null ? new("here", 0, "ticket") : new(expected, 5, ticket!), manager.address);
        // MatchAddress.Of needs a host in the answer as well. With a valid ticket but no host it
        // gives null, although the manager still moves to port 5 on its own host.
        Assert.Equal(expected == "there", MatchAddress.Of(answer) != null);
    }

    [Fact]
    public void SeveralSubscribersReceiveMessageUntilDisposed()
    {
        var received = new List<string>();
        IDisposable? second = null;
        manager.Subscribe("News", message => received.Add($"first {message.msg}"));
        // Runs while "a" is being delivered, before the next subscriber has its turn. That one
        // must then be skipped, the third must still be reached, and the repeated Dispose on "c"
        // must do no harm.
        manager.Subscribe("News", () => second!.Dispose());
        second = manager.Subscribe("News", () => received.Add("second"));
        manager.Subscribe("News", message => received.Add($"third {message.msg}"));
        server.Say("News", "a");
        server.Say("Gossip", "b");
        server.Say("News", "c");
        manager.Update(0);
        Assert.Equal(["first a", "third a", "first c", "third c"], received);
    }

    [Fact]
    public void SubscriberErrorDoesntAffectOtherSubscribers()
    {
        var received = new List<string>();
        // Subscribed first, so its exception comes before the other subscriber's turn for both
        // messages.
        manager.Subscribe("News", () => throw new InvalidOperationException("I can't stand that"));
        manager.Subscribe("News", message => received.Add(message.msg));
        server.Say("News", "a");
        server.Say("News", "b");
        manager.Update(0);
        Assert.Equal(["a", "b"], received);
    }

    /// <summary>The last windows of a match can still be open when the player looks for another one.</summary>
    [Fact]
    public void NewMatchDisconnectsPreviousMatch()
    {
        var received = new List<string>();
        server.Say(MessageName.Connected);
        manager.Update(0);
        server.match.Subscribe("News", () => received.Add("old"));
        // BeginMatch makes the new match current, and from then on subscriptions made through the
        // old one receive nothing.
        manager.BeginMatch().Subscribe("News", () => received.Add("new"));
        server.Say("News");
        manager.Update(0);
        // Forgets what was heard so far, so that the calls on the old match below can be seen to
        // send nothing.
        server.heard.Clear();
        server.match.Update();
        server.match.EndGame(0, new());
        server.match.Leave();
        Assert.Equal(["new"], received);
        Assert.Empty(server.heard);
        manager.match!.Leave();
        // Leaving the current match sends one message and clears manager.match, but the connection
        // stays open for other uses.
        Assert.Equal((MessageName.Leave, null, true), (Assert.Single(server.heard).func, manager.match, manager.IsConnected()));
    }

    [Fact]
    public void AMatchThatCannotBeMadeIsLeft()
    {
        // The exception is thrown inside preparation.Update, which must not pass it on but give up
        // the match.
        var preparation = new MatchPreparation(server.match, new(), (match, _) => throw new InvalidDataException($"There is no map {match.mapId}"));
        preparation.Search(new("here", 0, "ticket"));
        server.Say("Match.onReady", "{\"mapId\":7}");
        preparation.Update(0.1f);
        Assert.Equal((MatchPreparation.State.Left, null), (preparation.state, manager.match));
    }

    [Fact]
    public void ServerDisconnectIsReportedOnce()
    {
        var farewells = 0;
        manager.Subscribe(MessageName.Disconnected, () => farewells++);
        server.Say("Disconnected");
        // The line closes after the farewell, and this must not be counted as a loss as well.
        server.client.Close();
        server.Run(1000);
        Assert.Equal((1, 0, false), (farewells, losses, manager.IsConnected()));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(40)]
    [InlineData(null)]
    public void ASilentServerIsLostWithinTenSeconds(int? battleTick)
    {
        server.isSilent = true;
        server.Run(5000, battleTick);
        Assert.Equal(0, losses);
        // The loss has to be noticed between 5 and 9.5 seconds of silence, whether or not a battle
        // tick is passed to Update.
        server.Run(4500, battleTick);
        Assert.Equal((1, false), (losses, manager.IsConnected()));
    }

    /// <summary>Loading a match can take a long time, and messages aren't read meanwhile.</summary>
    [Fact]
    public void LongLoadingDoesntCountAsALostConnection()
    {
        server.Run(1200);
        // The clock jumps by 20 seconds without an Update, like a client that is busy loading. The
        // silence in this gap must not be held against the server, which answers again as soon as
        // it is asked.
        server.now += 20_000;
        server.Run(20_000);
        server.Run(20_000, battleTick: null);
        Assert.Equal(0, losses);
    }

    [Fact]
    public void NewConnectionPingsAndDropsOldMessages()
    {
        server.Run(100);
        // Still unread when Connect replaces the line, so it belongs to the old connection and
        // must not be delivered.
        server.Say("onVictory");
        manager.Subscribe("onVictory", () => Assert.Fail("That was said on the old line"));
        server.heard.Clear();
        server.Connect();
        server.Run(3000, battleTick: null);
        // The new line starts with Connect, and without a battle tick only one ping follows within
        // three seconds.
        Assert.Equal(["Connect", "Ping"], server.heard.Select(message => message.func));
    }

    [Fact]
    public void EndlessMessagesDontBlockUpdate()
    {
        var received = 0;
        manager.Subscribe("News", () =>
        {
            // Each message takes a millisecond and brings the next one, so the queue is never
            // empty before the thousandth. One Update has to stop after at most 100 of them and
            // leave the rest to later calls.
            server.now++;
            if (++received < 1000) server.Say("News");
        });
        server.Say("News");
        manager.Update(0);
        Assert.InRange(received, 1, 100);
        while (received < 1000) manager.Update(0);
    }

    [Fact]
    public void MatchReconnectRequestGetsOneResponse()
    {
        var answers = new List<string?>();
        server.match.MatchReconnect(5, 0, _ => Assert.Fail("It was asked anew"));
        // A second request takes over from the first. The first onSyncComplete uses up its
        // callback, so the second finds nobody waiting.
        server.match.MatchReconnect(5, 0, answers.Add);
        server.Say("onSyncComplete", "{\"error\":\"too late\"}");
        server.Say("onSyncComplete");
        manager.Update(0);
        Assert.Equal(["too late"], answers);
    }

    [Fact]
    public void SmallLoadingProgressIsSentLessOften()
    {
        // A step is sent if the value has grown enough or 500 ms have passed since the last one
        // sent. 0.3 is only 0.02 above 0.28, and 0.36 comes 490 ms after 0.35, so both are left
        // out; 0.37 comes after exactly 500 ms. The completed step is sent at once, even with a
        // lower value.
        Load((0, 0, false), (100, 0.28f, false), (200, 0.3f, false), (300, 0.35f, false), (790, 0.36f, false), (800, 0.37f, false),
            (810, 0.2f, true));
        var sent = server.heard.Where(message => message.func == MessageName.SetProgress);
        Assert.Equal([0, 0.28f, 0.35f, 0.37f, 0.2f], sent.Select(message => JSON.Deserialize<SetProgressData>(message.msg)!.value));

        void Load(params (long time, float value, bool completed)[] steps)
        {
            var start = server.now;
            foreach (var (time, value, completed) in steps)
            {
                server.now = start + time;
                server.match.SetProgress(value, completed);
            }
        }
    }
}
