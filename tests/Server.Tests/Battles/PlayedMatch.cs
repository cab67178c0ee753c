using Server.Battles;
using Server.Battles.Rules;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Network;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

/// <summary>Clients without windows play a match by the rules of the server. Each word between them takes its time.</summary>
internal sealed class PlayedMatch
{
    private const int LongestWay = 300;

    private readonly PriorityQueue<Action, (long time, long order)> underway = new();
    private readonly RandomGenerator chance;
    private long sent;

    public readonly MatchRules rules;
    public readonly PlayingClient[] people;
    public readonly BotClient? computers;
    public long now = 1_000_000;

    public PlayedMatch(string map, long seed, int people)
    {
        chance = new(seed);
        var match = LiveMatch.CreateResult(map, seed, [.. Enumerable.Range(1001, people).Select(id => (long)id)]);
        var members = TestMatch.CreateMembers(match);
        var referee = new MatchReferee(LiveMatch.records, match);
        rules = new(match, members, new(() => now),
            (tick, commands, answer) => Send(() => answer(referee.PlayUntil(tick, commands).Result), 0),
            (member, standing, answer) =>
            {
                settled.Add(member.person, standing);
                Send(() => answer([new(MessageName.onBattleResults, JSON.Serialize(new HistoryListTO.HistoryItem()))]), 0);
            });
        this.people = [.. members.Where(member => member.isPerson).Select(member => new PlayingClient(this, member))];
        if (members[^1].isPerson) return;
        var line = new LinePair(client => Accept(members[^1], client), () => now);
        line.Connect(new("", 0, ""));
        computers = new(LiveMatch.records, line, () => now);
    }

    /// <summary>How the match stood when it was over for a person.</summary>
    public readonly Dictionary<long, Standing> settled = [];

    public void Begin() => rules.Begin();

    public void Pass(double seconds)
    {
        for (var end = now + seconds * 1000; now < end;)
        {
            now += Module.ONE_TICK_TIME_MS;
            while (underway.TryPeek(out var arrive, out var arrival) && arrival.time <= now)
            {
                underway.Dequeue();
                arrive();
            }
            foreach (var client in people) client.Update();
            computers?.Update();
            rules.Update();
        }
    }

    /// <summary>Nothing comes through on a client's line for a while, and then all at once.</summary>
    public void Stall(PlayingClient client, int seconds)
    {
        foreach (var way in client.ways) way.last = now + seconds * 1000;
    }

    /// <summary>A new line. Words on it never overtake each other.</summary>
    public Way[] Accept(Member member, LocalClient client)
    {
        var (toServer, toClient) = (new Way(this), new Way(this));
        var end = new FarClient(client, toClient);
        member.client?.Close();
        member.client = end;
        client.onMessage = message => toServer.Send(() =>
        {
            if (member.client == end) rules.Hear(member, message);
        });
        client.onLost = () => toServer.Send(() =>
        {
            if (member.client == end) member.Lose();
        });
        return [toServer, toClient];
    }

    private void Send(Action arrive, long time) => underway.Enqueue(arrive, (time, sent++));

    public sealed class Way(PlayedMatch match)
    {
        /// <summary>When the last word arrives.</summary>
        public long last;

        public void Send(Action arrive) => match.Send(arrive, last = long.Max(last, match.now + match.chance.Next(LongestWay)));
    }

    private sealed class FarClient(LocalClient client, Way way) : IClient
    {
        public void Send(Message message) => way.Send(() => client.Send(message));

        public void Close() => way.Send(client.Close);
    }
}
