using Server.Battles.Meeting;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>
/// One person at the match server, as long as that runs. Each copy of the game that they have open has a client here. With one of these they can look
/// for a match and play it; the others only wait.
/// </summary>
internal sealed class Session(MatchServer server, long person)
{
    /// <summary>How many games somebody can have open: more than anybody has at the same time, also on lines that are lost without a word.</summary>
    private const int MostClients = 8;

    /// <summary>How many words it costs to come, since friends hear of whoever comes and goes.</summary>
    private const int CostOfComing = 20;

    private readonly Lock access = new();

    /// <summary>How much they may say on all their lines together.</summary>
    private readonly Allowance words = new(() => server.now, perSecond: 100, atOnce: 1000);

    /// <summary>
    /// How often they may look for a match. Each search can lead into one, which computer players load at once. Somebody who begins more than anybody
    /// can play keeps those of others waiting.
    /// </summary>
    private readonly Allowance searches = new(() => server.now, perSecond: 1, atOnce: 10);
    private volatile IClient[] clients = [];

    /// <summary>The client with which they look for a match, or play it.</summary>
    private volatile IClient? player;
    private volatile Seat? seat;
    private LastMatch? lastMatch;

    /// <summary>Names the person and the friend with whom they have looked for a match; empty if they came alone.</summary>
    private string pair = "";

    /// <summary>The people of whom they were told last, who look for the same match.</summary>
    private string? company;

    /// <summary>Whether the next match is about to begin. The last one may still hear that the person leaves it.</summary>
    private bool isExpected;

    public readonly long person = person;

    public bool isPlaying => seat != null;

    /// <summary>Whether they play a match that counts, with others.</summary>
    public bool isInEarnest => seat is { running.match.matcher: not (int)BattleType.Custom };

    /// <summary>The match that they play.</summary>
    public RunningMatch? match => seat?.running;

    /// <summary>Whether they play a match, or look for one.</summary>
    public bool isBusy => isPlaying || player != null;

    /// <inheritdoc cref="OnePlace.GetBegin"/>
    public long begin { get; private set; }

    /// <summary>Whether they have the game open.</summary>
    public bool isHere => clients.Length > 0;

    /// <summary>Whether they do what nobody wants to break off, on their own machine, too.</summary>
    public bool hasReasonToStay => isBusy || server.customRooms.FindRoomOf(person) != null || Array.Exists(clients, server.spectators.IsWatching)
        || server.gameServer.presence.Get(person) is OnlineState.Playing or OnlineState.OnlineAndBusy;

    /// <summary>A client has said that it is theirs. If they are missed in a match, that client hears so.</summary>
    /// <returns>False if they come too often.</returns>
    public bool TryEnter(IClient newcomer)
    {
        if (!MaySpeak(CostOfComing)) return false;
        newcomer.Send(new(MessageName.Connected));
        IClient? oldest = null;
        lock (access)
        {
            if (clients.Length == MostClients) (oldest, clients) = (clients[0], clients[1..]);
            clients = [.. clients, newcomer];
        }
        oldest?.Close();
        server.gameServer.presence.Enter(person, isPlaying ? OnlineState.Playing : OnlineState.Online);
        server.gameServer.caretaker.Greet(newcomer.Send);
        if (seat is { } place) place.running.Invite(place.member, newcomer);
        server.customRooms.Remind(person, newcomer);
        return true;
    }

    /// <param name="cost">How many words it costs.</param>
    public bool MaySpeak(int cost = 1)
    {
        lock (words) return words.Take(cost);
    }

    public void Receive(IClient from, Message message)
    {
        if (server.hearing.Tell(this, from, message)) return;
        if (message.func == MessageName.Match) Search(from, message);
        else if (message.func == MessageName.MatchReconnect) Return(from, message);
        else if (message.func == MessageName.Leave) Leave(from, message);
        else if (from == player && seat is { } place) place.running.Receive(place.member, message);
        else if (message.func == MessageName.Ready && from == player) server.lobby.OnReady(this);
        else if (message.func == MessageName.Ping) server.Answer(from, message);
    }

    /// <summary>The line of this client is lost.</summary>
    public void OnLost(IClient lost)
    {
        server.customRooms.OnLost(person, lost);
        server.spectators.Leave(lost);
        lock (access)
        {
            clients = Array.FindAll(clients, client => client != lost);
            if (!isHere) server.gameServer.presence.Leave(person);
            if (player != lost) return;
            player = null;
        }
        if (seat is { } place) place.running.OnLost(place.member, lost);
        else server.lobby.Leave(this);
    }

    /// <summary>Tells all of their clients something.</summary>
    public void Send(Message message)
    {
        foreach (var client in clients) client.Send(message);
    }

    /// <summary>
    /// This server ends. Somebody who only waits here goes on at another one; all others stay until they have played or seen their match.
    /// </summary>
    public void LeadAway()
    {
        if (isBusy || server.customRooms.FindRoomOf(person) != null) return;
        foreach (var client in clients)
            if (!server.spectators.IsWatching(client)) server.ways.LeadAway(person, client);
    }

    /// <summary>None of their clients stays.</summary>
    public void Close()
    {
        foreach (var client in clients) client.Close();
    }

    /// <summary>Somebody has gone whom the person was about to meet. The search goes on.</summary>
    public void SearchOn() => player?.Send(new(MessageName.onUpdate, JSON.Serialize(new Matching.Result())));

    /// <summary>Tells the person who looks for the same match. They hear only of changes.</summary>
    public void TellCompany(string names, Matching.Result news)
    {
        if (company == names) return;
        company = names;
        player?.Send(new(MessageName.onUpdate, JSON.Serialize(news)));
    }

    /// <summary>Tells the person whom they will meet.</summary>
    public void TellMatch(Matching.Result match)
    {
        player?.Send(new(MessageName.onUpdate, JSON.Serialize(match)));
        player?.Send(new(MessageName.onReadyToCountdown));
    }

    public void Sit(RunningMatch running, Member member)
    {
        var place = new Seat(running, member);
        lock (access)
        {
            (seat, lastMatch, isExpected) = (place, new(running.match), false);
            if (player != null) running.Enter(member, player);
        }
        server.gameServer.presence.Set(person, OnlineState.Playing, isInEarnest);
        running.ended.ContinueWith(_ => Stand(place), TaskScheduler.Default);
    }

    /// <summary>The person comes to a match with this client. Whatever they have looked for or played before is over.</summary>
    public void Come(IClient client)
    {
        lock (access) isExpected = true;
        Play(client, isNew: true);
        TryBegin(client);
        LeaveMatch();
        server.lobby.Leave(this);
    }

    /// <summary>The person plays at another server, and so leaves whatever they do here.</summary>
    /// <returns>False if they have begun here later than there. The numbers of the servers decide about those who do both at once.</returns>
    public bool TryGoElsewhere(long time, int where)
    {
        IClient? left;
        lock (access)
        {
            if ((begin, server.gameServer.otherServers.own).CompareTo((time, where)) > 0) return false;
            (left, player, lastMatch) = (player, null, null);
        }
        server.customRooms.Leave(person);
        server.lobby.Leave(this);
        LeaveMatch();
        SendAway(left);
        return true;
    }

    /// <summary>Sends away the client with which they play or look for a match, since it doesn't come to one.</summary>
    public void SendAway() => SendAway(player);

    private static void SendAway(IClient? client)
    {
        client?.Send(new(MessageName.Disconnected));
        client?.Close();
    }

    private void Search(IClient from, Message message)
    {
        server.customRooms.Leave(person);
        company = null;
        Play(from, isNew: true);
        LeaveMatch();
        if (ReadSeeker(message) is not { } seeker)
        {
            SendAway();
            return;
        }
        if (!TryBegin(from)) return;
        server.lobby.Search(this, seeker);
        if (seeker.isWithFriend) server.customRooms.OnSearch(seeker);
    }

    /// <returns>Null if they can't look for such a match now.</returns>
    private Seeker? ReadSeeker(Message message)
    {
        if (!MaySearch() || JSON.Deserialize<Matching.Parameters>(message.msg) is not { } parameters) return null;
        return server.ReadSeeker(person, parameters) is { } seeker ? Remember(seeker, parameters.again) : null;
    }

    /// <summary>Says that the person plays nowhere else from now on.</summary>
    /// <returns>False if they have gone on at another server meanwhile, which mustn't hear that they are here.</returns>
    private bool TryBegin(IClient client)
    {
        if (player != client) return false;
        server.onePlace.Tell(this);
        return true;
    }

    private bool MaySearch()
    {
        lock (access) return !server.isEnding && searches.Take();
    }

    /// <summary>
    /// Adds what the person has played before. Whoever wants the same people again comes with the same friend, too, also if their game is older and
    /// doesn't say so.
    /// </summary>
    private Seeker Remember(Seeker seeker, bool again)
    {
        var rematch = again ? lastMatch?.FindRematch(seeker.wish) ?? 0 : 0;
        if (rematch == 0 || seeker.isWithFriend) pair = seeker.group;
        seeker = seeker with { justSeen = lastMatch?.justSeen ?? seeker.justSeen, rematch = rematch, group = pair };
        if (rematch == 0) return seeker;
        server.TellOfRematch(seeker.user, lastMatch!.people.Select(other => other.id));
        return seeker with { lastTeam = Array.Find(lastMatch.people, other => other.id == seeker.person).team };
    }

    /// <summary>Brings them back into the match that they have been in before. Until now this client may only have waited.</summary>
    private void Return(IClient from, Message message)
    {
        var match = JSON.Deserialize<ReconnectTO>(message.msg)?.roomId ?? 0;
        if (seat is not { } place || match != place.running.match.roomId)
        {
            server.spectators.Enter(this, from, match);
            return;
        }
        Play(from, isNew: false);
        place.running.Enter(place.member, from);
        place.running.Receive(place.member, message);
    }

    /// <summary>From now on they play with this client. Another one with which they have done so is sent away.</summary>
    /// <param name="isNew">
    /// Whether they begin something. It counts from now, so that the late word of what they have begun elsewhere before doesn't end it.
    /// </param>
    private void Play(IClient client, bool isNew)
    {
        server.spectators.Leave(client);
        IClient? earlier;
        lock (access)
        {
            (earlier, player) = (player, client);
            if (isNew) begin = server.onePlace.GetBegin();
        }
        if (earlier != client) SendAway(earlier);
    }

    /// <summary>The person looks for no match any more, or won't play on. The client waits again.</summary>
    private void Leave(IClient client, Message message)
    {
        server.spectators.Leave(client);
        Seat? place;
        lock (access)
        {
            place = seat;
            if (player is { } other && other != client) return; // also whose game was killed can give up
            _ = long.TryParse(message.msg, out var left);
            var isInNext = isExpected || (place != null && place.running.match.roomId != left);
            if (left != 0 && isInNext) return; // they mean an earlier match, which they have left already
            player = null;
        }
        LeaveMatch(place);
        server.lobby.Leave(this);
    }

    private void LeaveMatch() => LeaveMatch(seat);

    private void LeaveMatch(Seat? place)
    {
        if (place == null) return;
        Stand(place);
        place.running.Leave(place.member);
    }

    private void Stand(Seat place)
    {
        if (Interlocked.CompareExchange(ref seat, null, place) == place) server.gameServer.presence.Set(person, OnlineState.Online);
    }

    private sealed record Seat(RunningMatch running, Member member);
}
