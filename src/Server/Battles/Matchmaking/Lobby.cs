using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Matchmaking;

/// <summary>Players who search for a match, and matches that wait until all their players are ready.</summary>
internal sealed class Lobby(MatchServer server, TimeProvider time)
{
    /// <summary>After their match couldn't begin, players wait at least this many milliseconds for others who could still come.</summary>
    private const long TimeToGather = 3000;

    private static readonly TimeSpan period = TimeSpan.FromMilliseconds(250);

    private readonly ActionQueue queue = new();
    private readonly MatchmakingQueue matchmaking = new();
    private readonly Dictionary<long, Session> sessions = [];
    private readonly List<FoundMatch> foundMatches = [];

    /// <summary>
    /// The earlier searches of players whose match couldn't begin because others didn't load it. A search continues when the player's client searches
    /// again.
    /// </summary>
    private readonly Dictionary<long, MatchSeeker> returning = [];

    /// <summary>Updates the search regularly, while players wait.</summary>
    private readonly RepeatedWork timer = new(time, period);

    /// <summary>Whether nobody searches for a match or is about to begin one.</summary>
    public bool isEmpty => sessions.Count == 0;

    public void Search(Session session, MatchSeeker seeker) => queue.Do(() =>
    {
        if (!session.isBusy) return; // the player has stopped searching meanwhile, and Leave may already have run
        Forget(session.person);
        sessions[session.person] = session;
        if (returning.Remove(session.person, out var earlier)) seeker = seeker with { since = earlier.since, failedStarts = earlier.failedStarts };
        matchmaking.Add(seeker);
        Update();
    });

    public void Leave(Session session) => queue.Do(() =>
    {
        returning.Remove(session.person);
        Forget(session.person);
        Update();
    });

    public void OnReady(Session session) => queue.Do(() =>
    {
        if (foundMatches.Find(foundMatch => foundMatch.Has(session.person)) is not { } foundMatch) return;
        foundMatch.ready.Add(session.person);
        Update();
    });

    private void Update()
    {
        foreach (var foundMatch in foundMatches.ToArray())
            if (foundMatch.ready.Count == foundMatch.people.Length) Begin(foundMatch);
            else if (server.now >= foundMatch.end) Cancel(foundMatch);
        foreach (var seekers in matchmaking.TakeReadyGroups(server.now, CanOthersCome())) AddFoundMatch(seekers);
        foreach (var seekers in matchmaking.incompleteGroups) SendGroup(seekers);
        SetTimer();
    }

    /// <summary>
    /// Whether others could still join the search. These are players who may have the game open, but neither play nor search. Players in a room don't
    /// count, since they have company.
    /// </summary>
    private bool CanOthersCome() => server.gameServer.activePlayers.FindPresent().Any(person => !sessions.ContainsKey(person)
        && server.customRooms.FindRoomOf(person) == null && server.FindMatchOf(person) == null
        && server.gameServer.presence.Get(person) != OnlineState.Playing);

    /// <summary>Shows players who else is waiting, if their match can have more than two players.</summary>
    private void SendGroup(MatchSeeker[] seekers)
    {
        var wanted = seekers[0].criteria.maxPeople;
        if (wanted == 2) return;
        var names = string.Join(' ', seekers.Select(person => person.person));
        var news = new Matching.Result
        {
            players = wanted, connectedPlayers = [.. seekers.Select(person => new Matching.PlayerConnectionInfo { user = person.user })],
        };
        foreach (var person in seekers) sessions[person.person].SendGroup(names, news);
    }

    private void AddFoundMatch(MatchSeeker[] seekers)
    {
        var foundMatch = new FoundMatch(seekers, server.composer.Compose(seekers), server.now);
        foundMatches.Add(foundMatch);
        foreach (var person in seekers) sessions[person.person].SendFoundMatch(foundMatch.match);
    }

    private void Begin(FoundMatch foundMatch)
    {
        foundMatches.Remove(foundMatch);
        var guests = foundMatch.people.Select(person => sessions[person.person]).ToArray();
        foreach (var guest in guests) sessions.Remove(guest.person);
        server.OpenMatch(foundMatch.match, guests, missing => queue.Do(() => OnNotLoaded(foundMatch, missing)));
    }

    private void OnNotLoaded(FoundMatch foundMatch, long[] missing)
    {
        foreach (var other in matchmaking.Part(foundMatch.people, missing, server.now))
            returning[other.person] = other with { since = long.Max(other.since, server.now - MatchmakingQueue.MaxWait + TimeToGather) };
    }

    /// <summary>Cancels a match that has waited too long for its players. Those who aren't ready are disconnected.</summary>
    private void Cancel(FoundMatch foundMatch)
    {
        var silent = foundMatch.people.Select(person => person.person).Except(foundMatch.ready).ToArray();
        foreach (var person in silent)
            if (sessions.Remove(person, out var session)) session.Disconnect();
        BreakUp(foundMatch, silent);
    }

    private void Forget(long person)
    {
        matchmaking.Remove(person);
        sessions.Remove(person);
        if (foundMatches.Find(foundMatch => foundMatch.Has(person)) is { } foundMatch) BreakUp(foundMatch, [person]);
    }

    /// <summary>Returns the remaining players to the search.</summary>
    private void BreakUp(FoundMatch foundMatch, long[] missing)
    {
        foundMatches.Remove(foundMatch);
        foreach (var other in matchmaking.Part(foundMatch.people, missing, server.now))
        {
            matchmaking.Add(other);
            sessions[other.person].ContinueSearch();
        }
    }

    private void SetTimer() => timer.Set(sessions.Count > 0, () => queue.Do(Update));

    /// <summary>Players who were matched, and see each other for a moment before the match begins.</summary>
    private sealed class FoundMatch(MatchSeeker[] seekers, Matching.Result match, long begin)
    {
        private const long ReadyTimeout = 10_000;

        public readonly MatchSeeker[] people = seekers;
        public readonly Matching.Result match = match;
        public readonly long end = begin + ReadyTimeout;
        public readonly HashSet<long> ready = [];

        public bool Has(long person) => Array.Exists(people, other => other.person == person);
    }
}
