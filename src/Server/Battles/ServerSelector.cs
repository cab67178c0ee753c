using System.Net;
using KX.Engine;
using Server.Machines;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>
/// Decides to which server a player connects. Players can only meet at the same server, so the servers are filled one after the other.
/// </summary>
internal sealed class ServerSelector
{
    private readonly MatchServer server;
    private readonly OtherServers otherServers;

    public ServerSelector(MatchServer server)
    {
        (this.server, otherServers) = (server, server.gameServer.otherServers);
        otherServers.Answer<OpenWay, string>(way => Task.FromResult(server.OpenTicket(way.person, way.address)));
        otherServers.Answer<KnowsPerson, bool>(wanted => Task.FromResult(IsExpected(wanted.person)));
        otherServers.Answer<KnowsRoom, bool>(wanted => Task.FromResult(server.customRooms.Has(wanted.person, wanted.name)));
        otherServers.Answer<KnowsMatch, bool>(wanted => Task.FromResult(
            server.spectatorAccess.Find(JSON.Deserialize<SpectateTO>(wanted.wish)!) != null));
    }

    /// <summary>
    /// Returns the address of a server, with a ticket for the player. A server where they still have a match or a room is preferred.
    /// </summary>
    /// <param name="rules">The hash of the rules by which the player wants to play; null for any.</param>
    /// <param name="group">An id shared by the player and the friend with whom they search for a match.</param>
    public async Task<ChooseGameServerResponseTO> Find(long person, CallOrigin callOrigin, string? rules = null, string? group = null)
    {
        if (rules != null && server.isEnding && otherServers.all.All(serverInfo => serverInfo.isEnding || serverInfo.rules != rules))
        {
            server.gameServer.maintenance.CheckOpen(); // throws during maintenance, so that players learn at once how long it takes
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The server ends", ErrorKey.RoomServerEnds);
        }
        var host = new Uri(callOrigin.server).DnsSafeHost;
        if (otherServers.self is not { } self)
            return Describe(host, callOrigin.matchPort, server.OpenTicket(person, callOrigin.address), server.gameServer.certificate?.hash);
        var last = otherServers.all.Count == 0 || IsExpected(person) ? self : await otherServers.Find(new KnowsPerson(person));
        var leader = ChatRoomName.ReadPair(group) is var (one, other) ? long.Min(one, other) : 0; // friends go where the one with the lower id is
        var best = FindAll(person, rules).OrderByDescending(serverInfo => serverInfo.number == last?.number).ThenBy(serverInfo => serverInfo.isEnding)
            .ThenByDescending(serverInfo => server.gameServer.presence.FindServers(leader).Contains(serverInfo.number));
        foreach (var serverInfo in best)
            try
            {
                return await Open(serverInfo, person, callOrigin.address, host);
            }
            catch (IOException) { } // it doesn't answer, so the next server is tried
        throw new RefusedException(ErrorCode.NOT_AVAILABLE, "No server can accept the player now");
    }

    /// <summary>Whether a player still has a match or a room, here or at another server.</summary>
    public async ValueTask<bool> IsExpectedAnywhere(long person)
        => IsExpected(person) || (otherServers.all.Count > 0 && await otherServers.Find(new KnowsPerson(person)) != null);

    /// <summary>Whether people can play by these rules, here or at another server.</summary>
    public bool SupportsRules(string? rules)
        => otherServers.all.Any(serverInfo => serverInfo.rules == rules) || rules == server.gameServer.rulebook.mark;

    /// <summary>Moves a player to the server that has the requested room, or to one where a new room can be opened.</summary>
    /// <param name="name">The number of the room, or the name of a player in it; null for a new room.</param>
    /// <param name="refuse">Called if the player can't be moved.</param>
    public void MoveToRoom(Sender sender, string? name, string? rules, Action refuse) => Move(sender.person, sender.client, refuse, async () =>
        name != null ? await otherServers.Find(new KnowsRoom(sender.person, name)) : FindAll(sender.person, rules).FirstOrDefault(IsOpenElsewhere));

    /// <summary>Moves a client to the server where the requested match runs.</summary>
    public void MoveToMatch(long person, IClient client, SpectateTO request, Action refuse)
        => Move(person, client, refuse, () => otherServers.Find(new KnowsMatch(JSON.Serialize(request))));

    /// <summary>Moves a client to another server, since this one shuts down. Servers with the same rules are preferred.</summary>
    public void MoveToOtherServer(long person, IClient client) => Move(person, client, () => { }, () => Task.FromResult(
        FindAll(person, server.gameServer.rulebook.mark).FirstOrDefault(IsOpenElsewhere)
            ?? FindAll(person, rules: null).FirstOrDefault(IsOpenElsewhere)));

    /// <summary>Tells a client to connect to another server, if a suitable one is found.</summary>
    private async void Move(long person, IClient client, Action refuse, Func<Task<ServerInfo?>> find)
    {
        try
        {
            if (otherServers.all.Count > 0 && await find() is { } serverInfo)
            {
                var response = await Open(serverInfo, person, server.GetAddress(person), host: null);
                client.Send(new(MessageName.onMove, JSON.Serialize(response)));
                return;
            }
        }
        catch (IOException) { } // the other server doesn't answer
        catch (Exception error) // this method is async void, so an exception would end the server
        {
            Log.Error($"Player {person} can't be moved to another server", error);
        }
        refuse();
    }

    /// <summary>The servers with these rules, or all servers if the rules are null. The best one for the player comes first.</summary>
    private IEnumerable<ServerInfo> FindAll(long person, string? rules)
    {
        var present = server.gameServer.presence.FindServers(person).ToArray();
        return otherServers.all.Append(otherServers.self!).Where(serverInfo => rules == null || serverInfo.rules == rules)
            .OrderBy(serverInfo => serverInfo.isEnding)
            .ThenBy(serverInfo => serverInfo.isFull && !present.Contains(serverInfo.number) ? serverInfo.people : 0)
            .ThenByDescending(serverInfo => serverInfo.program).ThenBy(serverInfo => serverInfo.number);
    }

    private bool IsOpenElsewhere(ServerInfo serverInfo) => serverInfo.number != otherServers.own && !serverInfo.isEnding;

    /// <param name="host">
    /// The host name by which the player has reached this server. Other servers on the same machine can be reached by it, too.
    /// </param>
    private async Task<ChooseGameServerResponseTO> Open(ServerInfo serverInfo, long person, string address, string? host)
    {
        var ticket = serverInfo.number == otherServers.own ? server.OpenTicket(person, address)
            : await otherServers.Ask<OpenWay, string>(new(person, address), serverInfo.number);
        var isNamed = serverInfo.host != "localhost" && !(IPAddress.TryParse(serverInfo.host, out var own) && IPAddress.IsLoopback(own));
        return Describe(isNamed ? serverInfo.host : host, serverInfo.port, ticket, serverInfo.certificate);
    }

    private static ChooseGameServerResponseTO Describe(string? host, int port, string ticket, string? certificate)
        => new() { isLike = true, host = host, port = port, ticket = ticket, certificate = certificate };

    private bool IsExpected(long person) => server.FindMatchOf(person) != null || server.customRooms.FindRoomOf(person) != null;

    private sealed record OpenWay(long person, string address);

    private sealed record KnowsPerson(long person);

    private sealed record KnowsRoom(long person, string name);

    /// <param name="wish">A <see cref="SpectateTO"/> as JSON.</param>
    private sealed record KnowsMatch(string wish);
}
