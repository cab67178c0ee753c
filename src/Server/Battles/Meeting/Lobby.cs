using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Meeting;

/// <summary>Where people wait for others, and then until all of them are ready.</summary>
internal sealed class Lobby(MatchServer server, TimeProvider time)
{
    /// <summary>Milliseconds in which those who were let down together find each other again, however long they have waited.</summary>
    private const long TimeToGather = 3000;

    private static readonly TimeSpan period = TimeSpan.FromMilliseconds(250);

    private readonly ActionQueue queue = new();
    private readonly Matchmaking matchmaking = new();
    private readonly Dictionary<long, Session> sessions = [];
    private readonly List<Encounter> encounters = [];

    /// <summary>People whose match couldn't begin because of others. Their games look for the next one at once, and they keep their places.</summary>
    private readonly Dictionary<long, Seeker> returning = [];

    /// <summary>Looks around now and then, while somebody waits.</summary>
    private readonly RepeatedWork timer = new(time, period);

    /// <summary>Whether nobody looks for a match, or is about to begin one.</summary>
    public bool isEmpty => sessions.Count == 0;

    public void Search(Session session, Seeker seeker) => queue.Do(() =>
    {
        if (!session.isBusy) return; // they have gone on meanwhile, and their leaving may have been quicker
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
    /// Whether there are people who have the game open, and neither play nor look for a match yet. Whoever is in a room has company already.
    /// </summary>
    private bool CanOthersCome() => server.gameServer.attendance.FindPresent().Any(person => !sessions.ContainsKey(person)
        && server.customRooms.FindRoomOf(person) == null && server.FindMatchOf(person) == null
        && server.gameServer.presence.Get(person) != OnlineState.Playing);

    /// <summary>Where more than two are needed, people see who is there already.</summary>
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

    /// <summary>Ends an encounter that has taken too long. People who haven't answered are gone.</summary>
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

    /// <summary>People who would have met the missing ones look for somebody else.</summary>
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

    /// <summary>People who have found each other, and look at each other for a moment.</summary>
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
