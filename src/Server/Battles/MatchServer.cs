using System.Collections.Concurrent;
using Server.Battles.Custom;
using Server.Battles.Meeting;
using Server.Social;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>Brings people together for matches, and leads these.</summary>
public sealed class MatchServer : IDisposable
{
    private static readonly TimeSpan longestEnd = TimeSpan.FromSeconds(3), timeBetweenLooks = TimeSpan.FromSeconds(1);

    private readonly Lazy<MatchComposer> loadedComposer;
    private readonly ConcurrentDictionary<long, Session> sessions = new();
    private readonly Tickets tickets = new();
    private readonly MatchWorkshops workshops = new(Environment.ProcessorCount / 2);

    /// <summary>Friends can wish for matches that take much work. So these workshops keep only friends waiting.</summary>
    private readonly MatchWorkshops workshopsOfRooms = new(Environment.ProcessorCount / 4);

    /// <param name="time">The server's clock, if no other is given.</param>
    public MatchServer(GameServer server, TimeProvider? time = null)
    {
        time ??= server.clock;
        gameServer = server;
        matches = new(time);
        loadedComposer = new(() => new MatchComposer(records, server.economy, new Random()));
        lobby = new(this, time);
        customRooms = new(this, time);
        distantRooms = new(this);
        invitations = new(this, time);
        distantInvitations = new(invitations, server.otherServers);
        spectators = new(this);
        ways = new(this);
        onePlace = new(this);

        hearing.Add(customRooms.messages);
        hearing.Add(new Partners(this, time));
        hearing.Add(server.presence);
        hearing.Add(spectators);
        server.otherServers.Hear<SentAway>((_, sent) => SendAwayHere(sent.person));
        server.otherServers.Hear<PersonalMessage>((_, sent) => TellHere(sent.person, sent.message));
        server.otherServers.GivenUp += () => new Awakening(this, time).LetGo().LogFaults("Whoever has gone is still held here");
    }

    /// <summary>The whole server, which knows the people and gives them what a match brings.</summary>
    internal GameServer gameServer { get; }

    /// <summary>All matches that go on.</summary>
    internal RunningMatches matches { get; }

    internal Lobby lobby { get; }

    /// <summary>Where people agree on a match among themselves.</summary>
    internal CustomRooms customRooms { get; }

    internal DistantRooms distantRooms { get; }

    /// <summary>Each subject about which people talk with the server has a line in the constructor: <c>hearing.Add(subject)</c>.</summary>
    internal HearingTable hearing { get; } = new();

    /// <summary>Who asks whom to come.</summary>
    internal Invitations invitations { get; }

    internal DistantInvitations distantInvitations { get; }

    internal Spectators spectators { get; }

    internal Ways ways { get; }

    internal OnePlace onePlace { get; }

    /// <summary>Nothing new begins here any more.</summary>
    internal bool isEnding => mustEnd || gameServer.caretaker.isClosed;

    private volatile bool mustEnd;

    /// <summary>What a thread has worked, in milliseconds. Tests lead this clock.</summary>
    internal Func<double> getWorkTime { get; set; } = () => ThreadTime.now;

    internal MatchRecords records => gameServer.records;

    internal MatchComposer composer => loadedComposer.Value;

    /// <summary>The clock that all clients follow, in milliseconds. Nobody sets it.</summary>
    internal long now => matches.now;

    internal MatchWorkshops FindWorkshops(Matching.Result match) => match.isAmongFriends ? workshopsOfRooms : workshops;

    /// <summary>The budget of whoever plays a match here. On the game's own maps none is needed.</summary>
    internal WorkBudget? LimitWork(Matching.Result match) => match.pack == null ? null : new(getWorkTime);

    /// <summary>Reads what every match needs, so that the first one doesn't wait for it.</summary>
    public void Prepare() => _ = (records, gameServer.rulebook.mark);

    /// <summary>A ticket with which the person can come to the match server. It tells who they are there, and opens nothing else.</summary>
    /// <param name="address">The address from which they come.</param>
    public string OpenTicket(long person, string address = "") => tickets.Open(person, address);

    /// <summary>
    /// The address from which somebody has come. New accounts cost nothing, so where there isn't enough for all, those who come from one address
    /// share a part.
    /// </summary>
    internal string GetAddress(long person) => tickets.GetAddress(person);

    /// <summary>Takes nobody new from now on, and sends all who don't play to the other servers.</summary>
    /// <returns>Ends with the last match.</returns>
    public async Task Empty()
    {
        mustEnd = true;
        while (true)
        {
            customRooms.CloseIdle();
            var isEmpty = matches.isEmpty && lobby.isEmpty && customRooms.isEmpty;
            foreach (var session in sessions.Values) session.LeadAway();
            // games that were sent away go meanwhile
            if (!isEmpty || gameServer.otherServers.all.Count > 0) await Task.Delay(timeBetweenLooks, gameServer.clock);
            if (isEmpty) return;
        }
    }

    /// <summary>People hear why their rooms close. Then the lines can go, too.</summary>
    public void CloseRooms() => customRooms.Close();

    /// <summary>Ends all matches. Whoever closes the game right after a victory gets what it has brought.</summary>
    public void Dispose()
    {
        CloseRooms();
        matches.End().Wait(longestEnd);
    }

    /// <summary>Ends all lines of the person. Whoever is still signed in as them gets another ticket, and comes back with that.</summary>
    internal void SendAway(long person)
    {
        SendAwayHere(person);
        gameServer.otherServers.Tell(new SentAway(person));
    }

    /// <summary>Lets go of people who have gone on at another server: they have no line here any more, whatever this one believes.</summary>
    internal void LetGoOfThoseElsewhere()
    {
        foreach (var (person, session) in sessions)
        {
            if (session.isPlaying || !gameServer.presence.FindServers(person).Any(server => server != gameServer.otherServers.own)) continue;
            customRooms.Leave(person);
            session.Close();
        }
    }

    private void SendAwayHere(long person)
    {
        tickets.Revoke(person);
        invitations.Forget(person);
        if (!sessions.TryGetValue(person, out var session)) return;
        using (ExecutionContext.SuppressFlow()) // what comes of it isn't part of the call that wants it
            Task.Run(session.Close).LogFaults($"The lines of {person} don't end");
    }

    /// <summary>Tells a person's game something at once, if that is open. Otherwise nobody hears it.</summary>
    public void Tell(long person, Message message)
    {
        TellHere(person, message);
        foreach (var server in gameServer.presence.FindServers(person))
            if (server != gameServer.otherServers.own) gameServer.otherServers.Tell(new PersonalMessage(person, message), server);
    }

    /// <summary>Tells a person's game something, if that is open at this server.</summary>
    internal void TellHere(long person, Message message)
    {
        if (sessions.TryGetValue(person, out var session)) session.Send(message);
    }

    /// <summary>
    /// Tells others that somebody wants another match with them. To find out who wants to hear them can take long, and nobody waits for it.
    /// </summary>
    internal void TellOfRematch(Matching.UserInfo person, IEnumerable<long> others) => Task.Run(() =>
    {
        var user = new Matching.UserInfo
        {
            id = person.id, name = person.name, premiumFlag = person.premiumFlag,
            avatarIndex = person.avatarIndex, avatarBorderIndex = person.avatarBorderIndex,
        };
        var news = new Message(MessageName.onWantsAgain, JSON.Serialize(user));
        foreach (var other in others)
            if (other != person.id && !gameServer.friendships.IsMuted(person.id, by: other)) Tell(other, news);
    }).LogFaults("Not everybody has heard who wants another match");

    /// <summary>Whether the person has the game open.</summary>
    internal bool IsHere(long person) => gameServer.presence.Get(person) != OnlineState.Offline;

    /// <summary>Whether a word would reach the person. Whoever changes servers has the game open, and still hears nothing for a moment.</summary>
    internal bool IsReachable(long person) => gameServer.presence.FindServers(person).Any();

    /// <summary>Whether nobody may disturb the person now.</summary>
    internal bool IsInEarnest(long person)
        => sessions.TryGetValue(person, out var session) && session.isInEarnest || gameServer.presence.IsInEarnest(person);

    /// <summary>How many people have the game open.</summary>
    internal int CountPeople() => sessions.Values.Count(session => session.isHere);

    /// <summary>Who else has the game open at this moment.</summary>
    public PresentPerson[] FindOthers(long person)
        => [.. from session in sessions.Values
               where session.person != person && (session.isHere || session.isPlaying)
               select new PresentPerson(session.person, gameServer.faces.Find(session.person)?.name ?? "", session.isPlaying)];

    /// <summary>Somebody's session; null if they haven't been at this server since it has begun.</summary>
    internal Session? FindSession(long person) => sessions.GetValueOrDefault(person);

    /// <summary>Everybody who has the game open, and whose line leads here.</summary>
    internal IEnumerable<Session> FindPresent() => sessions.Values.Where(session => session.isHere);

    /// <summary>Everybody who plays a match here, or looks for one.</summary>
    internal IEnumerable<Session> FindPlaying() => sessions.Values.Where(session => session.isBusy);

    /// <summary>The match that somebody plays at this moment.</summary>
    internal RunningMatch? FindMatchOf(long person) => FindSession(person)?.match;

    /// <summary>Lets a client in that doesn't come through the network.</summary>
    public void Accept(LocalClient client)
    {
        var entrance = new Entrance(this, client);
        (client.onMessage, client.onLost) = (entrance.Receive, entrance.OnLost);
    }

    /// <summary>A client has said who it is.</summary>
    /// <returns>Null if the ticket isn't valid, or they come too often.</returns>
    internal Session? Enter(string ticket, IClient client)
    {
        if (tickets.Find(ticket) is not { } person) return null;
        if (gameServer.owner.removed.Has(person, gameServer.people)) return null; // a call that was underway meanwhile has brought another ticket
        var session = sessions.GetOrAdd(person, person => new Session(this, person));
        if (!session.TryEnter(client)) return null;
        if (tickets.Find(ticket) == null) client.Close(); // revoked in this moment
        return session;
    }

    /// <param name="onMissing">Hears without whom the match can't begin.</param>
    /// <returns>Ends with the match, and tells who has won.</returns>
    internal Task<long[]> OpenMatch(Matching.Result match, Session[] people, Action<long[]>? onMissing = null)
    {
        var members = Array.ConvertAll(people, session => new Member
        {
            person = session.person,
            players = FindPlaces(match, player => GuestId.GetPerson(player.user.id) == session.person),
        });
        var computers = new Member { players = FindPlaces(match, player => player.isBot) };
        var running = new RunningMatch(this, match, computers.players.Length > 0 ? [.. members, computers] : members, onMissing);
        foreach (var (session, member) in people.Zip(members)) session.Sit(running, member);
        running.Open();
        return running.ended;
    }

    internal void Answer(IClient client, Message ping)
    {
        if (JSON.Deserialize<PingTO>(ping.msg) is { } question) client.Send(new(MessageName.onPing, $"[{question.ms},{now}]"));
    }

    private static byte[] FindPlaces(Matching.Result match, Predicate<Matching.PlayerConnectionInfo> isMeant)
        => [.. match.connectedPlayers.Index().Where(player => isMeant(player.Item)).Select(player => (byte)player.Index)];

    private sealed record SentAway(long person);

    private sealed record PersonalMessage(long person, Message message);
}
