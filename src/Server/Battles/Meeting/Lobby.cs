using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Meeting;

/// <summary>Players who search for a match, and matches that wait until all their players are ready.</summary>
internal sealed class Lobby(MatchServer server, TimeProvider time)
{
    /// <summary>After their match couldn't begin, players wait at least this many milliseconds for others who could still come.</summary>
    private const long TimeToGather = 3000;

    private static readonly TimeSpan period = TimeSpan.FromMilliseconds(250);

    private readonly ActionQueue queue = new();
    private readonly Matchmaking matchmaking = new();
    private readonly Dictionary<long, Session> sessions = [];
    private readonly List<Encounter> encounters = [];

    /// <summary>
    /// The earlier searches of players whose match couldn't begin because others didn't load it. A search continues when the player's client searches
    /// again.
    /// </summary>
    private readonly Dictionary<long, Seeker> returning = [];

    /// <summary>Updates the search regularly, while players wait.</summary>
    private readonly RepeatedWork timer = new(time, period);

    /// <summary>Whether nobody searches for a match or is about to begin one.</summary>
    public bool isEmpty => sessions.Count == 0;

    public void Search(Session session, Seeker seeker) => queue.Do(() =>
    {
        if (!session.isBusy) return; // the player has stopped searching meanwhile, and Leave may already have run
        Forget(session.person);
        sessions[session.person] = session;
        if (returning.Remove(session.person, out var earlier)) seeker = seeker with { since = earlier.since, letdowns = earlier.letdowns };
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
        if (encounters.Find(encounter => encounter.Has(session.person)) is not { } encounter) return;
        encounter.ready.Add(session.person);
        Update();
    });

    private void Update()
    {
        foreach (var encounter in encounters.ToArray())
            if (encounter.ready.Count == encounter.people.Length) Begin(encounter);
            else if (server.now >= encounter.end) GiveUp(encounter);
        foreach (var people in matchmaking.Meet(server.now, CanOthersCome())) Introduce(people);
        foreach (var people in matchmaking.gatherings) TellCompany(people);
        SetTimer();
    }

    /// <summary>
    /// Whether others could still join the search. These are players who may have the game open, but neither play nor search. Players in a room don't
    /// count, since they have company.
    /// </summary>
    private bool CanOthersCome() => server.gameServer.attendance.FindPresent().Any(person => !sessions.ContainsKey(person)
        && server.customRooms.FindRoomOf(person) == null && server.FindMatchOf(person) == null
        && server.gameServer.presence.Get(person) != OnlineState.Playing);

    /// <summary>Shows players who else is waiting, if their match can have more than two players.</summary>
    private void TellCompany(Seeker[] people)
    {
        var wanted = people[0].wish.mostPeople;
        if (wanted == 2) return;
        var names = string.Join(' ', people.Select(person => person.person));
        var news = new Matching.Result
        {
            players = wanted, connectedPlayers = [.. people.Select(person => new Matching.PlayerConnectionInfo { user = person.user })],
        };
        foreach (var person in people) sessions[person.person].TellCompany(names, news);
    }

    private void Introduce(Seeker[] people)
    {
        var encounter = new Encounter(people, server.composer.Compose(people), server.now);
        encounters.Add(encounter);
        foreach (var person in people) sessions[person.person].TellMatch(encounter.match);
    }

    private void Begin(Encounter encounter)
    {
        encounters.Remove(encounter);
        var guests = encounter.people.Select(person => sessions[person.person]).ToArray();
        foreach (var guest in guests) sessions.Remove(guest.person);
        server.OpenMatch(encounter.match, guests, missing => queue.Do(() => OnNotLoaded(encounter, missing)));
    }

    private void OnNotLoaded(Encounter encounter, long[] missing)
    {
        foreach (var other in matchmaking.Part(encounter.people, missing, server.now))
            returning[other.person] = other with { since = long.Max(other.since, server.now - Matchmaking.Patience + TimeToGather) };
    }

    /// <summary>Ends an encounter that has taken too long. Players who aren't ready are disconnected.</summary>
    private void GiveUp(Encounter encounter)
    {
        var silent = encounter.people.Select(person => person.person).Except(encounter.ready).ToArray();
        foreach (var person in silent)
            if (sessions.Remove(person, out var session)) session.SendAway();
        BreakUp(encounter, silent);
    }

    private void Forget(long person)
    {
        matchmaking.Remove(person);
        sessions.Remove(person);
        if (encounters.Find(encounter => encounter.Has(person)) is { } encounter) BreakUp(encounter, [person]);
    }

    /// <summary>Returns the remaining players to the search.</summary>
    private void BreakUp(Encounter encounter, long[] missing)
    {
        encounters.Remove(encounter);
        foreach (var other in matchmaking.Part(encounter.people, missing, server.now))
        {
            matchmaking.Add(other);
            sessions[other.person].SearchOn();
        }
    }

    private void SetTimer() => timer.Set(sessions.Count > 0, () => queue.Do(Update));

    /// <summary>Players who were matched, and see each other for a moment before the match begins.</summary>
    private sealed class Encounter(Seeker[] people, Matching.Result match, long begin)
    {
        private const long Patience = 10_000;

        public readonly Seeker[] people = people;
        public readonly Matching.Result match = match;
        public readonly long end = begin + Patience;
        public readonly HashSet<long> ready = [];

        public bool Has(long person) => Array.Exists(people, other => other.person == person);
    }
}
