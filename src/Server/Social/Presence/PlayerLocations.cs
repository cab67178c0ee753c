using System.Collections.Concurrent;
using System.Collections.Immutable;
using Server.Machines;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// Knows at which servers players have the game open, and what they do there. Each server tells the others about its own players. If there are other
/// servers, players who disconnect still count as present for a few seconds, since they may just be moving to one of these.
/// </summary>
internal sealed class PlayerLocations
{
    private static readonly TimeSpan timeToMove = TimeSpan.FromSeconds(8);

    private readonly OtherServers otherServers;
    private readonly Action<long> onChange;
    private readonly Lock mutex = new();
    private readonly ConcurrentDictionary<long, PlayerLocation[]> all = new();

    /// <summary>
    /// Queues for telling friends of changes, which takes long while the database is unavailable. Neither matches nor other servers should wait for
    /// that.
    /// </summary>
    private readonly ActionQueues queues = new();

    /// <param name="onChange">Called for every player who does something else than before.</param>
    public PlayerLocations(OtherServers otherServers, Action<long> onChange) => (this.otherServers, this.onChange) = (otherServers, onChange);

    /// <summary>Starts to follow the players at other servers, too.</summary>
    public void Begin()
    {
        otherServers.Subscribe<PersonDoes>((from, news) => Follow(from, news.person, news.doing));
        otherServers.Subscribe<WhoIsThere>((from, _) => SendPresence(from));
        otherServers.Subscribe<AllPresent>(OnAllPresent);
        otherServers.ServerLost += serverInfo => OnAllPresent(serverInfo.number, new([]));
        otherServers.Missed += () =>
        {
            SendPresence(to: null);
            otherServers.Send(new WhoIsThere());
        };
        otherServers.Send(new WhoIsThere());
    }

    /// <returns>Completes when friends have been told of all earlier changes.</returns>
    public Task Finish() => queues.Finish();

    public ICollection<long> people => all.Keys;

    /// <summary>What a player does; null if they are offline. If they have the game open at several servers, a match takes precedence.</summary>
    public PlayerActivity? Find(long person) => all.TryGetValue(person, out var stays)
        ? (Array.Find(stays, playerLocation => playerLocation.activity.state == OnlineState.Playing) ?? stays[^1]).activity : null;

    /// <summary>The numbers of the servers with which a player is connected.</summary>
    public IEnumerable<int> FindServers(long person)
        => all.GetValueOrDefault(person, []).Where(playerLocation => !playerLocation.isLeaving).Select(playerLocation => playerLocation.server);

    public bool IsConnectedHere(long person) => FindServers(person).Contains(otherServers.own);

    /// <summary>Changes what a player does at this server.</summary>
    /// <param name="change">
    /// Receives what the player has done at this server until now, and returns what they do from now on. Null means that they don't have the game
    /// open there.
    /// </param>
    public void Change(long person, Func<PlayerActivity?, PlayerActivity?> change)
    {
        bool hasChanged;
        lock (mutex)
        {
            var before = FindHere(person);
            var after = change(before);
            if (after == before) return;
            otherServers.Send(new PersonDoes(person, after));
            hasChanged = Set(otherServers.own, person, after);
        }
        if (hasChanged) NotifyChanged(person);
    }

    private void Follow(int server, long person, PlayerActivity? activity)
    {
        lock (mutex)
            if (!Set(server, person, activity)) return;
        NotifyChanged(person);
    }

    private void NotifyChanged(long person) => queues[$"{person}"].DoInBackground(() => onChange(person));

    /// <returns>Whether <see cref="Find"/> now returns something else.</returns>
    private bool Set(int server, long person, PlayerActivity? activity)
    {
        var before = Find(person);
        var stays = all.GetValueOrDefault(person, []);
        var others = Array.FindAll(stays, playerLocation => playerLocation.server != server && !playerLocation.isLeaving);
        if (activity != null) all[person] = [.. others, new(server, activity)];
        else if (others.Length > 0) all[person] = others;
        else if (otherServers.all.Count == 0) all.TryRemove(person, out _);
        else if (Array.Exists(stays, playerLocation => !playerLocation.isLeaving))
        {
            PlayerLocation[] last = [stays[^1] with { isLeaving = true }];
            all[person] = last;
            Await(person, last);
        }
        return Find(person) != before;
    }

    private void Await(long person, PlayerLocation[] last) => Task.Delay(timeToMove).ContinueWith(_ =>
    {
        if (all.TryRemove(new(person, last))) NotifyChanged(person);
    }, TaskScheduler.Default);

    private void SendPresence(int? to)
    {
        lock (mutex)
            otherServers.Send(new AllPresent([.. all.Keys.Where(IsConnectedHere).Select(person => new PersonDoes(person, FindHere(person)))]), to);
    }

    private PlayerActivity? FindHere(long person)
        => Array.Find(all.GetValueOrDefault(person, []), playerLocation => playerLocation.server == otherServers.own
        && !playerLocation.isLeaving)?.activity;

    private void OnAllPresent(int server, AllPresent update)
    {
        var present = update.people.Select(one => one.person).ToHashSet();
        foreach (var person in all.Keys)
            if (!present.Contains(person) && FindServers(person).Contains(server)) Follow(server, person, activity: null);
        foreach (var (person, activity) in update.people) Follow(server, person, activity);
    }

    /// <param name="isLeaving">Whether the player has left that server, and isn't at another one yet.</param>
    private sealed record PlayerLocation(int server, PlayerActivity activity, bool isLeaving = false);

    /// <param name="doing">Null for a player who has left.</param>
    private sealed record PersonDoes(long person, PlayerActivity? doing);

    private sealed record WhoIsThere;

    /// <summary>All players at one server.</summary>
    private sealed record AllPresent(PersonDoes[] people);
}

/// <summary>What a player does while they have the game open.</summary>
/// <param name="room">The id of the player's room if friends can take a free seat there; otherwise 0.</param>
/// <param name="isInEarnest">Whether they play a match that counts, so that they must not be disturbed.</param>
/// <param name="thrownOut">The players whom the host has removed from that room; null for none.</param>
internal sealed record PlayerActivity(OnlineState state, long room = 0, bool isInEarnest = false, ImmutableHashSet<long>? thrownOut = null);
