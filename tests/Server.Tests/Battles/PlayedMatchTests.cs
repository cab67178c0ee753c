using Server.Tests.Battles.Played;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;

namespace Server.Tests.Battles;

public sealed class PlayedMatchTests
{
    private static readonly (string map, int people)[] meetings = [("maps/two-fords", 2), ("maps/three-wells", 2), ("maps/three-wells", 3)];

    [Fact]
    public void ClientsStayInSyncDespiteConnectionAndMachineProblems()
    {
        for (var seed = 1; seed <= TestLength.Of(4); seed++)
        {
            var (map, peopleCount) = meetings[seed % meetings.Length];
            var match = Begin(map, seed, peopleCount);
            var mostCorrections = DisturbOften(match, new(seed));

            foreach (var client in match.people) client.givesOrders = false;
            var first = match.people[0];
            first.battle!.players.players[0].Surrender();
            match.Pass(12);
            Assert.Equal((seed, null), (seed, match.FindError()));
            Assert.InRange(match.people.Sum(client => client.corrections), 0, mostCorrections);
            Assert.All(match.people.Where(client => client == first || map == "maps/two-fords"), client => Assert.True(client.hasAnswer));
        }
    }

    [Fact]
    public void OpponentWinsAMinuteAfterAPlayerVanishes()
    {
        var match = Begin("maps/two-fords", 5);
        var (lost, other) = (match.people[0], match.people[1]);
        other.givesOrders = lost.isAwake = false;
        lost.line!.FallSilent();
        match.Pass(60);
        Assert.False(other.hasWon);
        match.Pass(15);
        Assert.True(other.hasWon);
        Assert.Null(match.FindError());
    }

    /// <summary>The next connection can also go silent, before the client has rejoined the match.</summary>
    [Fact]
    public void SilentConnectionIsReplacedWithinFiveSeconds()
    {
        var match = Begin("maps/two-fords", 6);
        var client = match.people[0];
        for (var losses = 0; losses < 2; losses++)
        {
            var (line, start) = (client.line, match.now);
            line!.FallSilent();
            while (client.line == line && match.now < start + 20_000) match.Pass(0.1);
            Assert.InRange(match.now - start, 3000, 5200);
        }
        match.Pass(5);
        Assert.Null(match.FindError());
    }

    /// <summary>
    /// Players continue to fight until they notice that their connection is lost. The others get these commands later, but wait for them only for a
    /// limited time.
    /// </summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(9.5, false)]
    public void LostOrdersCountIfTheClientReconnectsInTime(double seconds, bool count)
    {
        var match = Begin("maps/two-fords", 6);
        var (lost, other) = (match.people[0], match.people[1]);
        lost.line!.FallSilent();
        lost.isReachable = false;
        var tick = lost.battle!.tick;
        match.Pass(seconds);
        lost.givesOrders = false;
        var orders = FindOrders(lost.battle);
        lost.isReachable = true;
        match.Pass(10);
        Assert.NotEmpty(orders);
        Assert.Equal(count ? orders : [], FindOrders(other.battle!));
        Assert.Equal(0, lost.corrections);
        Assert.Null(match.FindError());

        RPCHeader[] FindOrders(Battle battle) => [.. from order in battle.network.playedCommands
                                                     where order.header.playerIndex == lost.seat && order.header.tick > tick + 1
                                                     select order.header];
    }

    /// <summary>On a slow machine it takes half a minute to replay what was missed, and the server has to wait for that.</summary>
    [Fact]
    public void RejoiningWorksOnASlowMachine()
    {
        var match = Begin("maps/two-fords", 8);
        var (slow, other) = (match.people[0], match.people[1]);
        slow.givesOrders = other.givesOrders = false; // otherwise they could lose before
        match.Pass(50);
        slow.mostTicksPerFrame = 3;
        match.Disturb(slow, ClientProblem.LostConnection, 5);
        match.Pass(10);
        Assert.True(slow.battle!.tick < other.battle!.tick - 300);
        match.Pass(30);
        Assert.InRange(slow.battle.tick, other.battle.tick - 3, other.battle.tick + 3);
        Assert.Equal(0, slow.corrections);
        Assert.Null(match.FindError());
    }

    /// <summary>A client must recover from any error on its machine.</summary>
    [Fact]
    public void ClientWithADifferentStateIsCorrected()
    {
        var match = Begin("maps/two-fords", 7);
        match.people[1].givesOrders = false; // a late command would roll the match back to a state before the error
        match.Pass(2);
        var changed = match.people[0];
        changed.battle!.currentState.points[0].garrisonValues.value += 5;
        match.Pass(15);
        Assert.InRange(changed.corrections, 1, 3);
        Assert.Equal(0, match.people[1].corrections);
        Assert.Null(match.FindError());
    }

    /// <summary>The connection may be lost just when the player pauses the match. Then the others are told after the reconnect.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(8)]
    public void ComputerPlayersWaitWhileASinglePlayerPauses(int secondsWithoutConnection)
    {
        var match = Begin("maps/three-wells", 3, peopleCount: 1);
        var (person, computers) = (match.people[0], match.computers!);
        if (secondsWithoutConnection > 0)
        {
            person.isReachable = false;
            person.line!.Cut();
            match.Pass(1);
        }
        person.battle!.Pause();
        match.Pass(secondsWithoutConnection);
        person.isReachable = true;
        match.Pass(2);
        var tick = computers.battle!.tick;
        match.Pass(30);
        Assert.Equal(tick, computers.battle.tick);

        person.battle.Resume();
        match.Pass(10);
        Assert.InRange(computers.battle.tick, tick + 270, tick + 310);
        Assert.InRange(person.battle.tick - computers.battle.tick, 0, 10);
        // a client that was disconnected may need one correction
        Assert.Equal(0, person.corrections);
    }

    /// <summary>Spectators join in the middle, and lose their connection. They still see the rest after the players have finished.</summary>
    [Fact]
    public void SpectatorsSeeTheWholeMatch()
    {
        var match = Begin("maps/two-fords", 5);
        match.Pass(30);
        var spectator = Watch(match, 1);
        Assert.InRange(match.people[0].battle!.tick - spectator.battle!.tick, 590, 640);
        spectator.CutConnection();
        match.Pass(5);
        Await(spectator, () => !spectator.battle.session.isOffline);
        match.people[0].battle!.players.players[0].Surrender();
        match.Pass(12);
        Assert.All(match.people, client => Assert.True(client.hasAnswer));
        match.rules.Close();
        Assert.True(SpinWait.SpinUntil(() => spectator.knowsEnd, TestTimeout.Longest));
        match.Pass(5);
        Assert.False(spectator.battle.isQuitCalled);
        match.Pass(20);
        Assert.Equal(Battle.Status.Stopped, spectator.battle.status);
        Assert.Null(match.FindDifference(spectator));
    }

    private static WatchingClient Watch(PlayedMatch match, long person)
    {
        var spectator = new WatchingClient(match, person);
        match.spectators.Add(spectator);
        Await(spectator, () => spectator.isWatching);
        match.Pass(1);
        return spectator;
    }

    /// <summary>Waits for messages to spectators, which come from other threads that may be busy. The match is frozen meanwhile.</summary>
    private static void Await(WatchingClient spectator, Func<bool> hasHappened) => Assert.True(SpinWait.SpinUntil(() =>
    {
        spectator.Update();
        return hasHappened();
    }, TestTimeout.Longest));

    private static PlayedMatch Begin(string map, int seed, int peopleCount = 2)
    {
        var match = new PlayedMatch(map, seed, peopleCount);
        match.Pass(1);
        match.Begin();
        match.Pass(10);
        return match;
    }

    /// <returns>How often the server may have had to correct a client because its commands came too late for the others.</returns>
    private static int DisturbOften(PlayedMatch match, RandomGenerator chance)
    {
        var tooLate = 0;
        for (var i = 0; i < 4; i++)
        {
            var (client, clientProblem, seconds) = (match.people[chance.Next(match.people.Length)], (ClientProblem)chance.Next(5), chance.Next(20));
            if (clientProblem == ClientProblem.LateMessages && seconds >= 5) tooLate++;
            match.Disturb(client, clientProblem, seconds);
        }
        match.Pass(10);
        return tooLate;
    }
}
