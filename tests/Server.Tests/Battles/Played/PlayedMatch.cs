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
/// Clients without windows play a match by the rules of the server, through a bad network. All of it happens on one thread and in a time of its
/// own, so the same seed brings the same match and the same troubles.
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

    public PlayedMatch(string map, long seed, int people)
    {
        chance = new(seed);
        match = SeededMatch.Create(map, seed, [.. Enumerable.Range(1001, people).Select(id => (long)id)]);
        var members = SeededMatch.CreateMembers(match);
        var referee = new MatchReferee(SeededMatch.records, match);
        rules = new(match, members, new(() => now),
            (tick, commands, answer) => Do(() => answer(referee.PlayUntil(tick, commands).Result), 0),
            (member, judged, answer) =>
            {
                settled.Add(member.person, judged);
                Do(() => answer([new(MessageName.onBattleResults, JSON.Serialize(new HistoryListTO.HistoryItem()))]), 0);
            });
        this.people = [.. members.Where(member => member.isPerson).Select(member => new PlayingClient(this, member))];
        if (members[^1].isPerson) return;
        var line = new LinePair(client => Accept(members[^1], client, longestWay: 0), () => now);
        line.Connect(new("", 0, ""));
        computers = new(SeededMatch.records, line, () => now);
    }

    /// <summary>How the match stood when it was over for a person.</summary>
    public readonly Dictionary<long, JudgedMatch> settled = [];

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

    /// <summary>Lets something happen to somebody's machine or line, for a while. The others play on.</summary>
    public void Disturb(PlayingClient client, Trouble trouble, int seconds)
    {
        client.isReachable = trouble != Trouble.LostLine;
        client.isAwake = trouble != Trouble.LongFrame;
        if (trouble == Trouble.LostLine) client.line!.Cut();
        if (trouble == Trouble.SilentLine) client.line!.FallSilent();
        if (trouble == Trouble.LateWords) client.line!.Stall(now + seconds * 1000);
        if (trouble == Trouble.HiddenWindow) client.battle!.session.OnFocusChanged(false);
        Pass(seconds);
        client.isReachable = client.isAwake = true;
        if (trouble == Trouble.HiddenWindow) client.battle!.session.OnFocusChanged(true);
        Pass(3);
    }

    /// <summary>
    /// Whether everybody has seen the match that the server knows, and its end. To be asked a while after the last trouble; nobody gives orders
    /// any more.
    /// </summary>
    /// <returns>Who hasn't, and since when.</returns>
    public string? FindFault()
    {
        foreach (var client in people) client.givesOrders = false;
        Pass(1);
        var (right, end) = PlayAgain();
        foreach (var client in people)
        {
            if (client.witness!.FindDifference(right, long.Min(end, client.lastTick) - 1) is { } tick)
                return $"{client.person} plays another match since tick {tick}";
            if (client.hasAnswer && client.hasWon != settled[client.person].sides[client.seat].won)
                return $"{client.person} has seen another end than the referee";
        }
        return null;
    }

    /// <summary>Whether somebody who watches has seen the same as the first of those who play, up to their end.</summary>
    public long? FindDifference(WatchingClient spectator) => spectator.witness!.FindDifference(people[0].witness!, people[0].lastTick - 1);

    /// <summary>Opens a new line, good or bad.</summary>
    public BadLine Accept(Member member, LocalClient client) => Accept(member, client, chance.Next(LongestWay));

    /// <param name="time">When it happens; what is late already comes with the next step.</param>
    public void Do(Action action, long time) => underway.Enqueue(action, (time, sent++));

    /// <summary>Plays the match straight on, from all commands that the server has kept.</summary>
    private (Witness witness, long end) PlayAgain()
    {
        JudgedMatch? judged = null;
        rules.JudgeAll(answer => judged = answer);
        Pass(0.1);
        Witness? witness = null;
        var battle = new Battle(SeededMatch.records.Create(match, match.CreateParameters()) with { mode = Battle.Mode.Replay },
            new() { createModule = (slot, battle) => slot == ModuleSlot.FogOfWar ? witness = new(battle) : null });
        battle.Load();
        battle.Start();
        foreach (var command in judged!.commands) battle.network.AddNetworkPackage(command, isLocal: true);
        while (battle.tick < judged.tick) battle.AdvanceTick();
        return (witness!, judged.tick);
    }

    private BadLine Accept(Member member, LocalClient client, int longestWay)
    {
        var line = new BadLine(this, member, client, longestWay);
        member.client?.Close();
        member.client = line;
        return line;
    }
}
