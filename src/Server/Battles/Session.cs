using Server.Battles.Matchmaking;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>
/// A player who has connected to the match server. The object is kept until the server shuts down. Each running copy of the player's game is a
/// client, and only one client at a time can search for a match or play it.
/// </summary>
internal sealed class Session(MatchServer server, long person)
{
    /// <summary>The maximum number of clients of a player. Another one replaces the oldest.</summary>
    private const int MaxClients = 8;

    /// <summary>For the limit on messages, a new connection counts as this many, since the player's friends can be told of it.</summary>
    private const int CostOfComing = 20;

    private readonly Lock mutex = new();

    /// <summary>Limits the messages on all connections of the player together.</summary>
    private readonly RateLimit words = new(() => server.now, perSecond: 100, atOnce: 1000);

    /// <summary>
    /// Limits how often the player can search for a match. A search can start a match at once, and loading it takes computing time from other
    /// matches.
    /// </summary>
    private readonly RateLimit searches = new(() => server.now, perSecond: 1, atOnce: 10);
    private volatile IClient[] clients = [];

    /// <summary>The client with which the player searches for a match, or plays it.</summary>
    private volatile IClient? player;
    private volatile Seat? seat;
    private LastMatch? lastMatch;

    /// <summary>An id shared by the player and the friend with whom they last searched for a match; empty if the player was alone.</summary>
    private string pair = "";

    /// <summary>The ids of the players who search for the same match, as last sent to the client.</summary>
    private string? lastGroup;

    /// <summary>Whether a match of the player's room is about to begin. Messages about leaving an earlier match are ignored meanwhile.</summary>
    private bool isExpected;

    public readonly long person = person;

    public bool isPlaying => seat != null;

    /// <summary>Whether the player is in a match that counts. Custom matches don't count.</summary>
    public bool isInOfficialMatch => seat is { running.match.matcher: not (int)BattleType.Custom };

    /// <summary>The match that the player is in; null for none.</summary>
    public RunningMatch? match => seat?.running;

    /// <summary>Whether the player plays a match, or searches for one.</summary>
    public bool isBusy => isPlaying || player != null;

    /// <summary>When the player last began a search or a match here, as returned by <see cref="SingleSessionGuard.GetBegin"/>; 0 if never.</summary>
    public long begin { get; private set; }

    /// <summary>Whether any client of the player is connected to this server.</summary>
    public bool isConnected => clients.Length > 0;

    /// <summary>Whether the player does something that shouldn't be interrupted, such as a match.</summary>
    public bool hasReasonToStay => isBusy || server.customRooms.FindRoomOf(person) != null || Array.Exists(clients, server.spectatorAccess.IsWatching)
        || server.gameServer.presence.Get(person) is OnlineState.Playing or OnlineState.OnlineAndBusy;

    /// <summary>Adds a client of this player, and tells it about a match or a room to which the player can return.</summary>
    /// <returns>False if the player connects or sends messages too often.</returns>
    public bool TryEnter(IClient newcomer)
    {
        if (!TryCountMessage(CostOfComing)) return false;
        newcomer.Send(new(MessageName.Connected));
        IClient? oldest = null;
        lock (mutex)
        {
            if (clients.Length == MaxClients) (oldest, clients) = (clients[0], clients[1..]);
            clients = [.. clients, newcomer];
        }
        oldest?.Close();
        server.gameServer.presence.Enter(person, isPlaying ? OnlineState.Playing : OnlineState.Online);
        server.gameServer.maintenance.SendAnnouncement(newcomer.Send);
        if (seat is { } currentSeat) currentSeat.running.Invite(currentSeat.member, newcomer);
        server.customRooms.NotifyOfKeptSeat(person, newcomer);
        return true;
    }

    /// <param name="cost">How many messages to count.</param>
    public bool TryCountMessage(int cost = 1)
    {
        lock (words) return words.Take(cost);
    }

    public void Receive(IClient from, Message message)
    {
        if (server.messageHandlers.TryHandle(this, from, message)) return;
        if (message.func == MessageName.Match) Search(from, message);
        else if (message.func == MessageName.MatchReconnect) Return(from, message);
        else if (message.func == MessageName.Leave) Leave(from, message);
        else if (from == player && seat is { } currentSeat) currentSeat.running.Receive(currentSeat.member, message);
        else if (message.func == MessageName.Ready && from == player) server.lobby.OnReady(this);
        else if (message.func == MessageName.Ping) server.Answer(from, message);
    }

    /// <summary>Called when a client has lost its connection.</summary>
    public void OnLost(IClient lost)
    {
        server.customRooms.OnLost(person, lost);
        server.spectatorAccess.Leave(lost);
        lock (mutex)
        {
            clients = Array.FindAll(clients, client => client != lost);
            if (!isConnected) server.gameServer.presence.Leave(person);
            if (player != lost) return;
            player = null;
        }
        if (seat is { } currentSeat) currentSeat.running.OnLost(currentSeat.member, lost);
        else server.lobby.Leave(this);
    }

    /// <summary>Sends a message to all clients of the player.</summary>
    public void Send(Message message)
    {
        foreach (var client in clients) client.Send(message);
    }

    /// <summary>Moves the player to another server, since this one shuts down. Searches, matches and rooms aren't interrupted.</summary>
    public void MoveToOtherServer()
    {
        if (isBusy || server.customRooms.FindRoomOf(person) != null) return;
        foreach (var client in clients)
            if (!server.spectatorAccess.IsWatching(client)) server.serverSelector.MoveToOtherServer(person, client);
    }

    /// <summary>Disconnects all clients of the player.</summary>
    public void Close()
    {
        foreach (var client in clients) client.Close();
    }

    /// <summary>Called when the match found for the player can't begin, because another player is missing. The search continues.</summary>
    public void ContinueSearch() => player?.Send(new(MessageName.onUpdate, JSON.Serialize(new Matching.Result())));

    /// <summary>Tells the player who else searches for the same match, if that has changed.</summary>
    public void SendGroup(string names, Matching.Result news)
    {
        if (lastGroup == names) return;
        lastGroup = names;
        player?.Send(new(MessageName.onUpdate, JSON.Serialize(news)));
    }

    /// <summary>Tells the player which match was found for them.</summary>
    public void SendFoundMatch(Matching.Result match)
    {
        player?.Send(new(MessageName.onUpdate, JSON.Serialize(match)));
        player?.Send(new(MessageName.onReadyToCountdown));
    }

    public void JoinMatch(RunningMatch running, MatchMember member)
    {
        var currentSeat = new Seat(running, member);
        lock (mutex)
        {
            (seat, lastMatch, isExpected) = (currentSeat, new(running.match), false);
            if (player != null) running.Enter(member, player);
        }
        server.gameServer.presence.Set(person, OnlineState.Playing, isInOfficialMatch);
        running.ended.ContinueWith(_ => ReleaseSeat(currentSeat), TaskScheduler.Default);
    }

    /// <summary>Called when a match begins in the player's room. Ends everything that they searched for or played before.</summary>
    public void EnterRoomMatch(IClient client)
    {
        lock (mutex) isExpected = true;
        Play(client, isNew: true);
        TryBegin(client);
        LeaveMatch();
        server.lobby.Leave(this);
    }

    /// <summary>
    /// Ends the player's search and match here, and removes them from their room. Called when they search for a match or play at another server.
    /// </summary>
    /// <returns>
    /// False if the player has begun something here later than there. At equal times, the server with the higher number keeps the player.
    /// </returns>
    public bool TryYield(long time, int where)
    {
        IClient? left;
        lock (mutex)
        {
            if ((begin, server.gameServer.otherServers.own).CompareTo((time, where)) > 0) return false;
            (left, player, lastMatch) = (player, null, null);
        }
        server.customRooms.Leave(person);
        server.lobby.Leave(this);
        LeaveMatch();
        Disconnect(left);
        return true;
    }

    /// <summary>Disconnects the client with which the player searches for a match.</summary>
    public void Disconnect() => Disconnect(player);

    private static void Disconnect(IClient? client)
    {
        client?.Send(new(MessageName.Disconnected));
        client?.Close();
    }

    private void Search(IClient from, Message message)
    {
        server.customRooms.Leave(person);
        lastGroup = null;
        Play(from, isNew: true);
        LeaveMatch();
        if (ReadSeeker(message) is not { } seeker)
        {
            Disconnect();
            return;
        }
        if (!TryBegin(from)) return;
        server.lobby.Search(this, seeker);
        if (seeker.isWithFriend) server.customRooms.OnSearch(seeker);
    }

    /// <returns>Null if the search is refused.</returns>
    private MatchSeeker? ReadSeeker(Message message)
    {
        if (!TryCountSearch() || JSON.Deserialize<Matching.Parameters>(message.msg) is not { } parameters) return null;
        return server.ReadSeeker(person, parameters) is { } seeker ? Remember(seeker, parameters.again) : null;
    }

    /// <summary>Tells other servers that the player now searches for a match or plays here.</summary>
    /// <returns>False if the player no longer searches or plays with this client. Then the other servers aren't told.</returns>
    private bool TryBegin(IClient client)
    {
        if (player != client) return false;
        server.singleSessionGuard.NotifyServers(this);
        return true;
    }

    private bool TryCountSearch()
    {
        lock (mutex) return !server.isEnding && searches.Take();
    }

    /// <summary>
    /// Adds what the search has to know about the player's last match. For a rematch, the player keeps the friend with whom they searched last.
    /// </summary>
    private MatchSeeker Remember(MatchSeeker seeker, bool again)
    {
        var rematch = again ? lastMatch?.FindRematch(seeker.criteria) ?? 0 : 0;
        if (rematch == 0 || seeker.isWithFriend) pair = seeker.group;
        seeker = seeker with { justSeen = lastMatch?.previousMatch ?? seeker.justSeen, rematch = rematch, group = pair };
        if (rematch == 0) return seeker;
        server.NotifyOfRematch(seeker.user, lastMatch!.people.Select(other => other.id));
        return seeker with { lastTeam = Array.Find(lastMatch.people, other => other.id == seeker.person).team };
    }

    /// <summary>
    /// Brings the player back into their match, even with another client than before. A request for another match counts as a request to watch it.
    /// </summary>
    private void Return(IClient from, Message message)
    {
        var match = JSON.Deserialize<ReconnectTO>(message.msg)?.roomId ?? 0;
        if (seat is not { } currentSeat || match != currentSeat.running.match.roomId)
        {
            server.spectatorAccess.Enter(this, from, match);
            return;
        }
        Play(from, isNew: false);
        currentSeat.running.Enter(currentSeat.member, from);
        currentSeat.running.Receive(currentSeat.member, message);
    }

    /// <summary>Makes this the client with which the player searches and plays. The previous one is disconnected.</summary>
    /// <param name="isNew">Whether the player begins a search or a match, instead of returning to one.</param>
    private void Play(IClient client, bool isNew)
    {
        server.spectatorAccess.Leave(client);
        IClient? earlier;
        lock (mutex)
        {
            (earlier, player) = (player, client);
            if (isNew) begin = server.singleSessionGuard.GetBegin();
        }
        if (earlier != client) Disconnect(earlier);
    }

    /// <summary>Called when the player cancels a search, or leaves a match that they play or watch.</summary>
    private void Leave(IClient client, Message message)
    {
        server.spectatorAccess.Leave(client);
        Seat? currentSeat;
        lock (mutex)
        {
            currentSeat = seat;
            if (player is { } other && other != client) return; // if the playing client has lost its connection, any other client can leave the match
            _ = long.TryParse(message.msg, out var left);
            var isInNext = isExpected || (currentSeat != null && currentSeat.running.match.roomId != left);
            if (left != 0 && isInNext) return; // the message is about an earlier match, which the player has left already
            player = null;
        }
        LeaveMatch(currentSeat);
        server.lobby.Leave(this);
    }

    private void LeaveMatch() => LeaveMatch(seat);

    private void LeaveMatch(Seat? currentSeat)
    {
        if (currentSeat == null) return;
        ReleaseSeat(currentSeat);
        currentSeat.running.Leave(currentSeat.member);
    }

    private void ReleaseSeat(Seat currentSeat)
    {
        if (Interlocked.CompareExchange(ref seat, null, currentSeat) == currentSeat) server.gameServer.presence.Set(person, OnlineState.Online);
    }

    private sealed record Seat(RunningMatch running, MatchMember member);
}
