using System.Collections.Concurrent;
using Server.Battles.Matchmaking;
using Server.Battles.Rooms;
using Server.Social;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>Brings players together for matches, and runs the matches.</summary>
public sealed class MatchServer : IDisposable
{
    private static readonly TimeSpan shutdownTimeout = TimeSpan.FromSeconds(3), timeBetweenLooks = TimeSpan.FromSeconds(1);

    private readonly Lazy<MatchComposer> loadedComposer;
    private readonly ConcurrentDictionary<long, Session> sessions = new();
    private readonly MatchTickets tickets = new();
    private readonly BotAndRefereeQueues workQueues = new(Environment.ProcessorCount / 2);

    /// <summary>
    /// The work queues for matches among friends, which can need much computing time. They are separate, so that such matches delay only each other.
    /// </summary>
    private readonly BotAndRefereeQueues roomWorkQueues = new(Environment.ProcessorCount / 4);

    /// <param name="time">Null for the server's clock.</param>
    public MatchServer(GameServer server, TimeProvider? time = null)
    {
        time ??= server.clock;
        gameServer = server;
        matches = new(time);
        loadedComposer = new(() => new MatchComposer(records, server.economy, new Random()));
        lobby = new(this, time);
        customRooms = new(this, time);
        crossServerRooms = new(this);
        invitations = new(this, time);
        crossServerInvitations = new(invitations, server.otherServers);
        spectatorAccess = new(this);
        serverSelector = new(this);
        singleSessionGuard = new(this);

        messageHandlers.Add(customRooms.messages);
        messageHandlers.Add(new LegacyTeamInvitations(this, time));
        messageHandlers.Add(server.presence);
        messageHandlers.Add(spectatorAccess);
        server.otherServers.Subscribe<SentAway>((_, sent) => DisconnectHere(sent.person));
        server.otherServers.Subscribe<PersonalMessage>((_, sent) => SendHere(sent.person, sent.message));
        server.otherServers.Recovered += () => new OutageCleanup(this, time).Run()
            .LogErrors("Players who left during the outage couldn't be removed");
    }

    /// <summary>The whole server, which stores the players and gives them their rewards.</summary>
    internal GameServer gameServer { get; }

    internal RunningMatches matches { get; }

    internal Lobby lobby { get; }

    /// <summary>The rooms in which players agree on a match.</summary>
    internal CustomRooms customRooms { get; }

    internal CrossServerRooms crossServerRooms { get; }

    /// <summary>The handlers of messages. Each group of them has a line in the constructor: <c>messageHandlers.Add(subject)</c>.</summary>
    internal MessageHandlerTable messageHandlers { get; } = new();

    internal Invitations invitations { get; }

    internal CrossServerInvitations crossServerInvitations { get; }

    internal SpectatorAccess spectatorAccess { get; }

    internal ServerSelector serverSelector { get; }

    internal SingleSessionGuard singleSessionGuard { get; }

    /// <summary>Whether the server shuts down or closes for maintenance. New rooms and searches are refused then.</summary>
    internal bool isEnding => mustEnd || gameServer.maintenance.isClosed;

    private volatile bool mustEnd;

    /// <summary>The computing time used by the current thread, in milliseconds. Tests replace this clock.</summary>
    internal Func<double> getWorkTime { get; set; } = () => ThreadCpuTime.now;

    internal MatchRecords records => gameServer.records;

    internal MatchComposer composer => loadedComposer.Value;

    /// <summary>The clock that all clients follow, in milliseconds. It is monotonic, whatever happens to the system's clock.</summary>
    internal long now => matches.now;

    internal BotAndRefereeQueues FindWorkQueues(Matching.Result match) => match.isAmongFriends ? roomWorkQueues : workQueues;

    /// <summary>The computing time that a match may use. Null for the game's own maps, which need no limit.</summary>
    internal CpuTimeBudget? CreateWorkBudget(Matching.Result match) => match.pack == null ? null : new(getWorkTime);

    /// <summary>Loads what every match needs, so that the first one doesn't wait for it.</summary>
    public void Prepare() => _ = (records, gameServer.rulebook.mark);

    /// <summary>
    /// Returns a ticket by which the player's clients connect to the match server. It identifies the player there, and gives access to nothing else.
    /// </summary>
    /// <param name="address">The network address of the player's client.</param>
    public string OpenTicket(long person, string address = "") => tickets.Open(person, address);

    /// <summary>
    /// The network address from which the player has last requested a ticket. Some limits apply to addresses instead of players, since new accounts
    /// cost nothing.
    /// </summary>
    internal string GetAddress(long person) => tickets.GetAddress(person);

    /// <summary>Refuses new rooms and searches from now on, and moves players to other servers once they have nothing left to finish here.</summary>
    /// <returns>Completes when nobody plays a match, searches for one or is in a room any more.</returns>
    public async Task Empty()
    {
        mustEnd = true;
        while (true)
        {
            customRooms.CloseIdle();
            var isEmpty = matches.isEmpty && lobby.isEmpty && customRooms.isEmpty;
            foreach (var session in sessions.Values) session.MoveToOtherServer();
            // clients that were just moved to another server need time to leave, even if nobody plays here any more
            if (!isEmpty || gameServer.otherServers.all.Count > 0) await Task.Delay(timeBetweenLooks, gameServer.clock);
            if (isEmpty) return;
        }
    }

    /// <summary>Closes all rooms and tells players why. After that their connections can be closed.</summary>
    public void CloseRooms() => customRooms.Close();

    /// <summary>Closes all rooms, ends all matches, and waits a moment until the rewards are saved.</summary>
    public void Dispose()
    {
        CloseRooms();
        matches.End().Wait(shutdownTimeout);
    }

    /// <summary>Closes all connections of the player. Clients that are still signed in get another ticket, and reconnect with that.</summary>
    internal void Disconnect(long person)
    {
        DisconnectHere(person);
        gameServer.otherServers.Send(new SentAway(person));
    }

    /// <summary>
    /// Disconnects players who are also connected to another server, and removes them from their rooms here. Players in a match stay. Called when
    /// this server works again after it was cut off.
    /// </summary>
    internal void DisconnectMovedPlayers()
    {
        foreach (var (person, session) in sessions)
        {
            if (session.isPlaying || !gameServer.presence.FindServers(person).Any(server => server != gameServer.otherServers.own)) continue;
            customRooms.Leave(person);
            session.Close();
        }
    }

    private void DisconnectHere(long person)
    {
        tickets.Revoke(person);
        invitations.EndAllOf(person);
        if (!sessions.TryGetValue(person, out var session)) return;
        using (ExecutionContext.SuppressFlow()) // this work isn't part of the call that starts it
            Task.Run(session.Close).LogErrors($"The connections of player {person} can't be closed");
    }

    /// <summary>Sends a message to the player's clients. If none is connected, it is lost.</summary>
    public void Send(long person, Message message)
    {
        SendHere(person, message);
        foreach (var server in gameServer.presence.FindServers(person))
            if (server != gameServer.otherServers.own) gameServer.otherServers.Send(new PersonalMessage(person, message), server);
    }

    /// <summary>Sends a message to the player's clients that are connected to this server.</summary>
    internal void SendHere(long person, Message message)
    {
        if (sessions.TryGetValue(person, out var session)) session.Send(message);
    }

    /// <summary>
    /// Tells others that a player wants a rematch. Runs in the background, since it can take long to find out who has muted the player.
    /// </summary>
    internal void NotifyOfRematch(Matching.UserInfo person, IEnumerable<long> others) => Task.Run(() =>
    {
        var user = new Matching.UserInfo
        {
            id = person.id, name = person.name, premiumFlag = person.premiumFlag,
            avatarIndex = person.avatarIndex, avatarBorderIndex = person.avatarBorderIndex,
        };
        var message = new Message(MessageName.onWantsAgain, JSON.Serialize(user));
        foreach (var other in others)
            if (other != person.id && !gameServer.friendships.IsMuted(person.id, by: other)) Send(other, message);
    }).LogErrors("Some players weren't told that somebody wants a rematch");

    /// <summary>Whether the person has the game open.</summary>
    internal bool IsOnline(long person) => gameServer.presence.Get(person) != OnlineState.Offline;

    /// <summary>Whether a message would reach the player. A client that moves to another server is open, but can't be reached for a moment.</summary>
    internal bool IsReachable(long person) => gameServer.presence.FindServers(person).Any();

    /// <summary>Whether the player must not be disturbed, since they play a match that counts.</summary>
    internal bool IsInOfficialMatch(long person)
        => sessions.TryGetValue(person, out var session) && session.isInOfficialMatch || gameServer.presence.IsInOfficialMatch(person);

    /// <summary>How many players with an open game are connected to this server.</summary>
    internal int CountPeople() => sessions.Values.Count(session => session.isConnected);

    /// <summary>The other players at this server who have the game open, or play a match.</summary>
    public OnlinePlayer[] FindOtherPlayers(long person)
        => [.. from session in sessions.Values
               where session.person != person && (session.isConnected || session.isPlaying)
               select new OnlinePlayer(session.person, gameServer.playerSummaries.Find(session.person)?.name ?? "", session.isPlaying)];

    /// <summary>The player's session; null if they haven't been at this server since it started.</summary>
    internal Session? FindSession(long person) => sessions.GetValueOrDefault(person);

    /// <summary>All players who have the game open and are connected to this server.</summary>
    internal IEnumerable<Session> FindPresent() => sessions.Values.Where(session => session.isConnected);

    /// <summary>All players who play a match here, or search for one.</summary>
    internal IEnumerable<Session> FindPlaying() => sessions.Values.Where(session => session.isBusy);

    /// <summary>The match that the player is in now.</summary>
    internal RunningMatch? FindMatchOf(long person) => FindSession(person)?.match;

    /// <summary>Connects a client that doesn't come through the network.</summary>
    public void Accept(AcceptedLocalClient client)
    {
        var clientHandler = new ClientHandler(this, client);
        (client.onMessage, client.onLost) = (clientHandler.Receive, clientHandler.OnLost);
    }

    /// <summary>Identifies a client by its ticket, and adds it to the player's session.</summary>
    /// <returns>Null if the ticket isn't valid, or if the player is banned or connects too often.</returns>
    internal Session? Enter(string ticket, IClient client)
    {
        if (tickets.Find(ticket) is not { } person) return null;
        if (gameServer.owner.removed.Has(person, gameServer.players)) return null; // a call can have opened a new ticket during the player's removal
        var session = sessions.GetOrAdd(person, person => new Session(this, person));
        if (!session.TryEnter(client)) return null;
        if (tickets.Find(ticket) == null) client.Close(); // the ticket was revoked while this client was being added
        return session;
    }

    /// <param name="onMissing">Called with the missing players if the match can't begin.</param>
    /// <returns>Completes when the match is over, and returns the winners.</returns>
    internal Task<long[]> OpenMatch(Matching.Result match, Session[] people, Action<long[]>? onMissing = null)
    {
        var members = Array.ConvertAll(people, session => new MatchMember
        {
            person = session.person,
            players = FindIndexes(match, player => LocalGuestId.GetPerson(player.user.id) == session.person),
        });
        var computers = new MatchMember { players = FindIndexes(match, player => player.isBot) };
        var running = new RunningMatch(this, match, computers.players.Length > 0 ? [.. members, computers] : members, onMissing);
        foreach (var (session, member) in people.Zip(members)) session.JoinMatch(running, member);
        running.Open();
        return running.ended;
    }

    internal void Answer(IClient client, Message ping)
    {
        if (JSON.Deserialize<PingTO>(ping.msg) is { } question) client.Send(new(MessageName.onPing, $"[{question.ms},{now}]"));
    }

    private static byte[] FindIndexes(Matching.Result match, Predicate<Matching.PlayerConnectionInfo> isIncluded)
        => [.. match.connectedPlayers.Index().Where(player => isIncluded(player.Item)).Select(player => (byte)player.Index)];

    private sealed record SentAway(long person);

    private sealed record PersonalMessage(long person, Message message);
}
