using Server.Battles;
using Server.Battles.Judging;
using Server.Battles.Rules;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Network;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles.Played;

/// <summary>
/// Clients without windows play a match by the server's rules, through a bad network. Everything happens on one thread and with a simulated clock, so
/// the same seed always produces the same match and the same problems.
/// </summary>
internal sealed class PlayedMatch
{
    private const int LongestWay = 300;

    private readonly PriorityQueue<Action, (long time, long order)> underway = new();
    private readonly Matching.Result match;
    private long sent;

    public readonly MatchRules rules;
    public readonly PlayingClient[] people;
    public readonly BotClient? computers;
    public readonly List<WatchingClient> spectators = [];
    public RandomGenerator chance;
    public long now = 1_000_000;

    public PlayedMatch(string map, long seed, int peopleCount)
    {
        chance = new(seed);
        match = SeededMatch.Create(map, seed, [.. Enumerable.Range(1001, peopleCount).Select(id => (long)id)]);
        var members = SeededMatch.CreateMembers(match);
        var referee = new MatchReferee(SeededMatch.records, match);
        rules = new(match, members, new(() => now),
            (tick, commands, answer) => Do(() => answer(referee.PlayUntil(tick, commands).Result), 0),
            (member, snapshot, answer) =>
            {
                settled.Add(member.person, snapshot);
                Do(() => answer([new(MessageName.onBattleResults, JSON.Serialize(new HistoryListTO.HistoryItem()))]), 0);
            });
        this.people = [.. members.Where(member => member.isPerson).Select(member => new PlayingClient(this, member))];
        if (members[^1].isPerson) return;
        var connection = new LocalConnection(client => Accept(members[^1], client, longestWay: 0), () => now);
        connection.Connect(new("", 0, ""));
        computers = new(SeededMatch.records, connection, () => now);
    }

    /// <summary>The state of the match when it was over for each person.</summary>
    public readonly Dictionary<long, ReplaySnapshot> settled = [];

    public void Begin() => rules.Begin();

    public void Pass(double seconds)
    {
        for (var end = now + seconds * 1000; now < end;)
        {
            now += Module.ONE_TICK_TIME_MS;
            while (underway.TryPeek(out var action, out var place) && place.time <= now)
            {
                underway.Dequeue();
                action();
            }
            foreach (var client in people) client.Update();
            computers?.Update();
            foreach (var client in spectators) client.Update();
            rules.Update();
        }
    }

    /// <summary>Causes a problem on a client's machine or connection for a while. The others continue to play.</summary>
    public void Disturb(PlayingClient client, ClientProblem clientProblem, int seconds)
    {
        client.isReachable = clientProblem != ClientProblem.LostConnection;
        client.isAwake = clientProblem != ClientProblem.LongFrame;
        if (clientProblem == ClientProblem.LostConnection) client.line!.Cut();
        if (clientProblem == ClientProblem.SilentConnection) client.line!.FallSilent();
        if (clientProblem == ClientProblem.LateMessages) client.line!.Stall(now + seconds * 1000);
        if (clientProblem == ClientProblem.HiddenWindow) client.battle!.session.OnFocusChanged(false);
        Pass(seconds);
        client.isReachable = client.isAwake = true;
        if (clientProblem == ClientProblem.HiddenWindow) client.battle!.session.OnFocusChanged(true);
        Pass(3);
    }

    /// <summary>
    /// Checks that all clients have played the same match as the server, with the same end. To be called a while after the last problem; from then on
    /// no commands are given.
    /// </summary>
    /// <returns>The client with a different match, and since when; null if there is none.</returns>
    public string? FindError()
    {
        foreach (var client in people) client.givesOrders = false;
        Pass(1);
        var (right, end) = PlayAgain();
        foreach (var client in people)
        {
            if (client.stateRecorder!.FindDifference(right, long.Min(end, client.lastTick) - 1) is { } tick)
                return $"{client.person} plays another match since tick {tick}";
            if (client.hasAnswer && client.hasWon != settled[client.person].sides[client.seat].won)
                return $"{client.person} has seen another end than the referee";
        }
        return null;
    }

    /// <summary>
    /// The first tick at which a spectator has seen something different from the first player, up to that player's end; null if there is none.
    /// </summary>
    public long? FindDifference(WatchingClient spectator)
        => spectator.stateRecorder!.FindDifference(people[0].stateRecorder!, people[0].lastTick - 1);

    /// <summary>Opens a new connection with a random delay.</summary>
    public BadConnection Accept(MatchMember member, AcceptedLocalClient client) => Accept(member, client, chance.Next(LongestWay));

    /// <param name="time">When it happens. What is already late happens with the next step.</param>
    public void Do(Action action, long time) => underway.Enqueue(action, (time, sent++));

    /// <summary>Replays the match without interruption, from all commands that the server has stored.</summary>
    private (StateRecorder recorder, long end) PlayAgain()
    {
        ReplaySnapshot? snapshot = null;
        rules.JudgeAll(answer => snapshot = answer);
        Pass(0.1);
        StateRecorder? stateRecorder = null;
        var battle = new Battle(SeededMatch.records.Create(match, match.CreateParameters()) with { mode = Battle.Mode.Replay },
            new() { createModule = (slot, battle) => slot == ModuleSlot.FogOfWar ? stateRecorder = new(battle) : null });
        battle.Load();
        battle.Start();
        foreach (var command in snapshot!.commands) battle.network.AddNetworkPackage(command, isLocal: true);
        while (battle.tick < snapshot.tick) battle.AdvanceTick();
        return (stateRecorder!, snapshot.tick);
    }

    private BadConnection Accept(MatchMember member, AcceptedLocalClient client, int longestWay)
    {
        var connection = new BadConnection(this, member, client, longestWay);
        member.client?.Close();
        member.client = connection;
        return connection;
    }
}
