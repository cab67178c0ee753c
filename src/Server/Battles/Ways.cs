using System.Net;
using KX.Engine;
using Server.Machines;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>
/// To which server somebody's line leads. People only meet at the same one, so all go to the first that isn't full, and whoever wants something that
/// is elsewhere is sent there.
/// </summary>
internal sealed class Ways
{
    private readonly MatchServer server;
    private readonly Neighbours neighbours;

    public Ways(MatchServer server)
    {
        (this.server, neighbours) = (server, server.game.neighbours);
        neighbours.Answer<OpenWay, string>(way => Task.FromResult(server.OpenTicket(way.person, way.address)));
        neighbours.Answer<KnowsPerson, bool>(wanted => Task.FromResult(IsExpected(wanted.person)));
        neighbours.Answer<KnowsRoom, bool>(wanted => Task.FromResult(server.customRooms.Has(wanted.person, wanted.name)));
        neighbours.Answer<KnowsMatch, bool>(wanted => Task.FromResult(server.spectators.Find(JSON.Deserialize<SpectateTO>(wanted.wish)!) != null));
    }

    /// <summary>Where somebody still has a match or a room, or else where they can meet others.</summary>
    /// <param name="rules">By which they want to play; null if they don't say.</param>
    /// <param name="group">Names the friend who looks for a match with them.</param>
    public async Task<ChooseGameServerResponseTO> Find(long person, Visitor visitor, string? rules = null, string? group = null)
    {
        if (rules != null && server.isEnding && neighbours.others.All(machine => machine.isEnding || machine.rules != rules))
        {
            server.game.caretaker.CheckDoor(); // whoever wants to go on playing learns at once how long it takes, and where they can meanwhile
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "The server ends", ErrorKey.RoomServerEnds);
        }
        var host = new Uri(visitor.server).DnsSafeHost;
        if (neighbours.self is not { } self) return Describe(host, visitor.matchPort, server.OpenTicket(person, visitor.address));
        var last = neighbours.others.Count == 0 || IsExpected(person) ? self : await neighbours.Find(new KnowsPerson(person));
        var leader = ChatRoomName.ReadPair(group) is var (one, other) ? long.Min(one, other) : 0;
        var best = FindAll(person, rules).OrderByDescending(machine => machine.number == last?.number).ThenBy(machine => machine.isEnding)
            .ThenByDescending(machine => server.game.presence.FindServers(leader).Contains(machine.number));
        foreach (var machine in best)
            try
            {
                return await Open(machine, person, visitor.address, host);
            }
            catch (IOException) { } // it has just ended
        throw new Refusal(ErrorCode.NOT_AVAILABLE, "No server can take them now");
    }

    /// <summary>Whether they still have a match or a room, here or at another server.</summary>
    public async ValueTask<bool> IsExpectedAnywhere(long person)
        => IsExpected(person) || (neighbours.others.Count > 0 && await neighbours.Find(new KnowsPerson(person)) != null);

    /// <summary>Whether people can play by these rules.</summary>
    public bool Allow(string? rules) => neighbours.others.Any(machine => machine.rules == rules) || rules == server.game.rulebook.mark;

    /// <summary>Somebody can't come into a room here. If they can elsewhere, they are sent there.</summary>
    /// <param name="name">As they have called it; null for a new one.</param>
    /// <param name="refuse">Hears if they can't.</param>
    public void LeadToRoom(Speaker speaker, string? name, string? rules, Action refuse) => Lead(speaker.person, speaker.client, refuse, async () =>
        name != null ? await neighbours.Find(new KnowsRoom(speaker.person, name)) : FindAll(speaker.person, rules).FirstOrDefault(IsOpenElsewhere));

    /// <summary>The same for a match that others play.</summary>
    public void LeadToMatch(long person, IClient client, SpectateTO wish, Action refuse)
        => Lead(person, client, refuse, () => neighbours.Find(new KnowsMatch(JSON.Serialize(wish))));

    /// <summary>This server ends, so whoever can go on elsewhere does so: best where others play by the same rules.</summary>
    public void LeadAway(long person, IClient client) => Lead(person, client, () => { }, () => Task.FromResult(
        FindAll(person, server.game.rulebook.mark).FirstOrDefault(IsOpenElsewhere) ?? FindAll(person, rules: null).FirstOrDefault(IsOpenElsewhere)));

    /// <summary>Their game opens its line there, and says again what it wants.</summary>
    private async void Lead(long person, IClient client, Action refuse, Func<Task<Machine?>> find)
    {
        try
        {
            if (neighbours.others.Count > 0 && await find() is { } machine)
            {
                var way = await Open(machine, person, server.GetAddress(person), host: null);
                client.Send(new(MessageName.onMove, JSON.Serialize(way)));
                return;
            }
        }
        catch (IOException) { } // that server has just ended
        catch (Exception error) // nobody else hears of it, and it would end this server
        {
            Log.Error($"Person {person} can't be led to another server", error);
        }
        refuse();
    }

    /// <summary>The first one is where they should go.</summary>
    private IEnumerable<Machine> FindAll(long person, string? rules)
    {
        var present = server.game.presence.FindServers(person).ToArray();
        return neighbours.others.Append(neighbours.self!).Where(machine => rules == null || machine.rules == rules)
            .OrderBy(machine => machine.isEnding).ThenBy(machine => machine.isFull && !present.Contains(machine.number) ? machine.people : 0)
            .ThenByDescending(machine => machine.program).ThenBy(machine => machine.number);
    }

    private bool IsOpenElsewhere(Machine machine) => machine.number != neighbours.own && !machine.isEnding;

    /// <param name="host">By which they have reached this server. Others on the same machine have no other name.</param>
    private async Task<ChooseGameServerResponseTO> Open(Machine machine, long person, string address, string? host)
    {
        var ticket = machine.number == neighbours.own ? server.OpenTicket(person, address)
            : await neighbours.Ask<OpenWay, string>(new(person, address), machine.number);
        var isNamed = machine.host != "localhost" && !(IPAddress.TryParse(machine.host, out var own) && IPAddress.IsLoopback(own));
        return Describe(isNamed ? machine.host : host, machine.port, ticket);
    }

    private static ChooseGameServerResponseTO Describe(string? host, int port, string ticket)
        => new() { isLike = true, host = host, port = port, ticket = ticket };

    private bool IsExpected(long person) => server.FindMatchOf(person) != null || server.customRooms.FindRoomOf(person) != null;

    private sealed record OpenWay(long person, string address);

    private sealed record KnowsPerson(long person);

    private sealed record KnowsRoom(long person, string name);

    /// <param name="wish">As the game has sent it.</param>
    private sealed record KnowsMatch(string wish);
}
