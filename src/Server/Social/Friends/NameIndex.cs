using KX.Engine;
using Server.Machines;
using Server.People;
using Server.Store;

namespace Server.Social;

/// <summary>Finds players by a part of their name. All names are in one long text, because searching it is fast and needs no documents.</summary>
internal sealed class NameIndex : IDisposable
{
    private const int NamesAtOnce = 1000;

    /// <summary>Precedes each name, and occurs nowhere else.</summary>
    private const char Begin = '\n';

    private readonly IStore store;
    private readonly OtherServers otherServers;
    private readonly PlayerRateLimits questions;
    private volatile Task loading;
    private readonly Lock mutex = new();

    /// <summary>The name of each player, with the version of the document that contains it, or 0 if only the name was read from the store.</summary>
    private readonly Dictionary<long, (string name, int version)> names = [];
    private readonly List<(int begin, long person)> order = [];
    private char[] text = new char[1000];
    private int length;
    private volatile bool isOver;

    public NameIndex(IStore store, PlayerRepository players, OtherServers otherServers, TimeProvider clock)
    {
        (this.store, this.otherServers) = (store, otherServers);
        questions = new(clock.GetUnixTime, perSecond: 2, atOnce: 10);
        players.Saved += Update;
        otherServers.Subscribe<SavedName>((_, saved) =>
        {
            lock (mutex) Set(saved);
        });
        otherServers.Missed += Reload;
        loading = Task.Run(Load);
    }

    /// <summary>Updates the name of a player whose document has been saved.</summary>
    public void Update(Person person)
    {
        var key = person.keys.Find(Key.IsName);
        var saved = new SavedName(person.id, key == null ? "" : Key.GetName(key), person.version);
        lock (mutex)
            if (Set(saved)) otherServers.Send(saved);
    }

    /// <summary>Counts a search, and returns whether the player may make it now.</summary>
    public bool TryCountSearch(long person) => questions.Take(person);

    /// <summary>Finds players by a part of their name. Those whose names begin with it come first. Case doesn't matter.</summary>
    public async Task<long[]> Find(string part, int max)
    {
        await loading;
        part = part.ToLowerInvariant();
        lock (mutex) return [.. FindPlaces(Begin + part).Concat(FindPlaces(part)).Select(GetOwner).Distinct().Take(max)];
    }

    /// <summary>Must be called before the store is disposed.</summary>
    public void Dispose()
    {
        isOver = true;
        loading.Wait();
    }

    private void Reload()
    {
        lock (mutex)
        {
            names.Clear();
            order.Clear();
            length = 0;
        }
        loading = loading.ContinueWith(_ => Load(), TaskScheduler.Default).Unwrap();
    }

    private async Task Load()
    {
        try
        {
            var last = "";
            while (!isOver && await store.ReadNames(last, NamesAtOnce) is [.., (var key, _)] next)
            {
                lock (mutex)
                    foreach (var (name, person) in next)
                        if (names.GetValueOrDefault(person).version == 0) Set(new(person, Key.GetName(name), version: 0)); // keeps newer names
                last = key;
            }
        }
        catch (Exception error)
        {
            Log.Error("The index of players' names can't be read", error); // missing names are added when the players' documents are next saved
        }
    }

    /// <returns>Whether other servers have to be told: if the name has changed, or if it was only known from the store until now.</returns>
    private bool Set(SavedName saved)
    {
        var (before, version) = names.GetValueOrDefault(saved.person, ("", 0));
        if (version > saved.version) return false;
        names[saved.person] = (saved.name, saved.version);
        if (saved.name == before) return version == 0;
        if (before != "") Remove(saved.person, before);
        if (saved.name != "") Append(saved.person, saved.name);
        return true;
    }

    private void Append(long person, string name)
    {
        if (length + name.Length + 1 > text.Length) Array.Resize(ref text, 2 * text.Length);
        order.Add((length, person));
        text[length++] = Begin;
        name.CopyTo(text.AsSpan(length));
        length += name.Length;
    }

    /// <summary>Removes a name. It leaves a gap in the text, which doesn't matter, since names rarely change.</summary>
    private void Remove(long person, string name)
    {
        var place = order.FindIndex(entry => entry.person == person && text[entry.begin] == Begin);
        text.AsSpan(order[place].begin, name.Length + 1).Clear();
    }

    private IEnumerable<int> FindPlaces(string part)
    {
        var begin = 0;
        while (true)
        {
            var distance = text.AsSpan(begin, length - begin).IndexOf(part);
            if (distance < 0) yield break;
            yield return begin + distance;
            begin += distance + 1;
        }
    }

    private long GetOwner(int place)
    {
        var next = order.BinarySearch((place, long.MaxValue));
        return order[~next - 1].person;
    }

    /// <param name="name">Empty for a player who has none.</param>
    private sealed record SavedName(long person, string name, int version);
}
