/*
 * Checks what spectators of a match receive and when: delayed commands, the commands before their
 * arrival, the end of the match, the number of places and pauses. Time moves on through Pass of
 * the test match, so a delay of twenty seconds is stepped through rather than measured. The
 * players' clients send commands, MatchSpectators passes them on, and each Spectator collects its
 * messages for the test to search. As messages can arrive on other threads, a test first waits for
 * an expected message and only then checks what else has or hasn't come.
 */
using System.Collections.Concurrent;
using Server.Battles.Rules;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

public sealed class MatchSpectatorsTests
{
    /// <summary>
    /// The delay in milliseconds with which strangers receive commands, and how long before their time trusted spectators get them.
    /// </summary>
    private const int Delay = 20_000, Lead = 1000;

    private readonly TestMatch match = new TestMatch().Start();

    private MatchSpectators matchSpectators => match.rules.matchSpectators;

    /// <summary>If spectators received commands at once, a player could watch what the opponents are doing.</summary>
    [Fact]
    public void SpectatorsReceiveCommandsTwentySecondsLate()
    {
        var (stranger, mate) = (Enter(1), Enter(2, isTrusted: true));
        // The delay is built into the start time that a spectator is told: a later start makes the
        // same tick fall later on that spectator's clock.
        Assert.Equal([match.startTime + Delay, match.startTime + Lead], [stranger.FindStart(), mate.FindStart()]);
        var text = match.clients[0].Give(match.clients[0].Emotion(match.tick + 1));
        match.Pass(0.25);
        Assert.Equal(text, mate.WaitFor(MessageName.onNotifyGame));
        // In total 18.5 seconds have passed now, and 19.25 after the next step. Commands are sent
        // about one second (Lead) before they are due, so the stranger's arrives between the two,
        // at about 20 - 1 = 19 seconds.
        match.Pass(18.25);
        Assert.Empty(stranger.Receive(MessageName.onNotifyGame));
        match.Pass(0.75);
        Assert.Equal(text, stranger.WaitFor(MessageName.onNotifyGame));
    }

    [Fact]
    public void LateSpectatorReceivesAllCommandsOnceAndInOrder()
    {
        var given = new List<string>();
        for (var i = 0; i < 30; i++)
        {
            given.Add(match.clients[i % 2].Give(match.clients[i % 2].Emotion(match.tick + 1)));
            match.Pass(1);
        }
        // The 30 commands are now between 1 and 30 seconds old. Only those older than about 19
        // seconds may be shown to a stranger, which is roughly 12 of them, and the range below
        // leaves some room for the timing.
        var newcomer = Enter(1);
        newcomer.WaitFor(MessageName.onSyncComplete);
        var sofar = newcomer.Receive(MessageName.onNotifyGame);
        Assert.InRange(sofar.Length, 9, 13);
        // After 25 more seconds even the last command is about 26 seconds old, so none may be held
        // back any longer.
        match.Pass(25);
        newcomer.WaitFor(MessageName.onNotifyGame, given.Count);
        // Comparing the whole lists also finds a command that was sent twice, at the change from
        // the stored commands to the current ones, or in the wrong order.
        Assert.Equal(given, newcomer.Receive(MessageName.onNotifyGame));
    }

    [Fact]
    public void SpectatorsReceiveDelayedCommandsWhenTheMatchEnds()
    {
        var (spectator, late) = (Enter(1), new Spectator());
        var text = match.clients[0].Give(match.clients[0].Emotion(match.tick + 1));
        match.Pass(3);
        match.rules.Close();
        // Only 3 of the 20 seconds have passed, so the command is still held back when the match
        // closes. Because the test waits for the closing message first, the command must have been
        // sent before it.
        Assert.Equal(match.tick, JSON.Deserialize<SyncedTill>(spectator.WaitFor(MessageName.onClose))!.tick);
        Assert.Equal([text], spectator.Receive(MessageName.onNotifyGame));
        // Who comes after the end still gets an answer, with an error in it, instead of waiting
        // without result.
        matchSpectators.Enter(2, late, isTrusted: false);
        Assert.NotEqual("", JSON.Deserialize<SyncComplete>(late.WaitFor(MessageName.onSyncComplete))!.error);
    }

    [Fact]
    public void SpectatorsAreLimitedAndCountedForThePlayers()
    {
        for (var person = 1; person <= MatchSpectators.MaxSpectators; person++) Enter(person);
        var (again, another) = (new Spectator(), new Spectator());
        // This person is already watching and may come again through another client, although the
        // places are taken. A new person is told that it is full. An invitation alone doesn't
        // change the count.
        matchSpectators.Invite(MatchSpectators.MaxSpectators, again);
        matchSpectators.Invite(MatchSpectators.MaxSpectators + 1, another);
        Assert.Equal(["", SpectateJoinTO.Full], [again.FindAnswer(), another.FindAnswer()]);
        Assert.Equal(MatchSpectators.MaxSpectators, CountSpectators());
        // Entering again replaces the person's earlier client instead of taking a second place,
        // which is why the count drops by one when the new client leaves.
        matchSpectators.Enter(MatchSpectators.MaxSpectators, again, isTrusted: false);
        matchSpectators.Enter(MatchSpectators.MaxSpectators + 1, another, isTrusted: false);
        Assert.Equal(MatchSpectators.MaxSpectators, CountSpectators());
        matchSpectators.Leave(again);
        Assert.Equal(MatchSpectators.MaxSpectators - 1, CountSpectators());

        // The number is read from the latest message to a player, so this also checks that the
        // players are informed of changes.
        int CountSpectators() => match.clients[1].Receive<SpectatorsTO>(MessageName.onSpectators).Last().count;
    }

    /// <summary>A player who is alone with computer players can pause. Spectators then pause for the same time, at the same moment.</summary>
    [Fact]
    public void SpectatorsPauseWithTheMatch()
    {
        var alone = new TestMatch(peopleCount: 1).Start();
        var spectator = new Spectator();
        alone.rules.matchSpectators.Enter(1, spectator, isTrusted: false);
        alone.Pass(5);
        foreach (var isPaused in new[] { true, false })
        {
            // The pause lasts 0.25 + 9.75 = 10 seconds, so the player's clock continues with a
            // start that is 10,000 ms later. Spectators must get the same shift on top of their
            // delay.
            var start = alone.startTime + (isPaused ? 0 : 10_000);
            alone.clients[0].Say(MessageName.SetClock, new ClockTO { gameStartTime = start, isPaused = isPaused });
            alone.Pass(0.25);
            // One clock message comes before the pause, so the pause brings the second and the
            // continuation the third.
            spectator.WaitFor(MessageName.SetClock, isPaused ? 2 : 3);
            var time = JSON.Deserialize<ClockTO>(spectator.Receive(MessageName.SetClock)[^1])!;
            Assert.Equal((start + Delay, isPaused), (time.gameStartTime, time.isPaused));
            alone.Pass(9.75);
        }
    }

    private Spectator Enter(long person, bool isTrusted = false)
    {
        var spectator = new Spectator();
        matchSpectators.Enter(person, spectator, isTrusted);
        return spectator;
    }

    /// <summary>A spectator, who receives messages on other threads.</summary>
    private sealed class Spectator : IClient
    {
        /// <summary>
        /// The queue keeps the order of arrival and can be read while another thread adds to it.
        /// </summary>
        private readonly ConcurrentQueue<Message> received = new();

        void IClient.Send(Message message) => received.Enqueue(message);

        void IClient.Close() { }

        /// <summary>
        /// Nothing is removed by reading, so a later call returns the earlier messages again, and
        /// counts refer to everything since the spectator was created.
        /// </summary>
        public string[] Receive(string name) => [.. received.Where(message => message.func == name).Select(message => message.msg)];

        /// <summary>
        /// Returns the message with the given number, counted from 1, and fails the test if it
        /// doesn't arrive within the time limit.
        /// </summary>
        public string WaitFor(string name, int count = 1)
        {
            Assert.True(SpinWait.SpinUntil(() => Receive(name).Length >= count, TestTimeout.Longest));
            return Receive(name)[count - 1];
        }

        public long FindStart() => JSON.Deserialize<LoadedTO>(WaitFor(MessageName.onProgressReady))!.gameStartTime;

        /// <summary>
        /// An empty text means that the spectator may join.
        /// </summary>
        public string FindAnswer() => JSON.Deserialize<SpectateJoinTO>(WaitFor(MessageName.onSpectateJoin))!.error;
    }
}
