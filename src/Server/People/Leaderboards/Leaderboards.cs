using KX;
using KX.Engine;
using Server.Machines;
using Server.Store;

namespace Server.People;

/// <summary>
/// The leaderboards of the current season and the previous one. They consist of short entries that are stored apart from the players' documents, so
/// that showing a leaderboard needs no documents.
/// </summary>
public sealed class Leaderboards : IDisposable
{
    /// <summary>How long <see cref="Count"/> waits for leaderboards that are still being loaded, in milliseconds.</summary>
    private const int LoadTimeout = 5000;

    private readonly IStore store;
    private readonly Func<int> getSeason;
    private readonly OtherServers otherServers;
    private volatile Task loading;
    private readonly Lock mutex = new();
    private readonly Dictionary<long, SavedEntry> entries = [];

    /// <summary>
    /// The rankings by season and hero, where hero 0 stands for all heroes together. Past seasons aren't removed, since a wrong clock could make the
    /// current season look like a past one.
    /// </summary>
    private readonly Dictionary<(int season, int hero), Ranking> rankings = [];

    /// <summary>For each day, the players who have won on it and haven't come back since, ranked by their victories.</summary>
    private readonly Dictionary<int, Ranking> winners = [];

    /// <summary>For each product, for how many players it was the latest purchase in its section of the market.</summary>
    private readonly Dictionary<long, int> buyers = [];

    /// <summary>Entries that arrive while the stored ones are being loaded; null afterwards.</summary>
    private Dictionary<long, SavedEntry>? early = [];
    private volatile bool isOver;

    /// <param name="getSeason">Returns the current season.</param>
    public Leaderboards(IStore store, PlayerRepository players, OtherServers otherServers, Func<int> getSeason)
    {
        (this.store, this.getSeason, this.otherServers) = (store, getSeason, otherServers);
        players.Saved += Update;
        otherServers.Subscribe<SavedEntry>((_, saved) => Update(saved, Put));
        otherServers.Missed += Reload;
        loading = Task.Run(Load);
    }

    /// <summary>Updates the entry of a player whose document has been saved.</summary>
    public void Update(Person person)
    {
        var entry = LeaderboardEntry.Of(person);
        Update(new(person.id, entry.results.Count > 0 ? PersonSerializer.Write(entry) : null, person.version), Change);
    }

    /// <summary>Returns one of the leaderboards. If they are still being loaded, this waits for them.</summary>
    /// <param name="hero">0 for the ratings of all heroes together.</param>
    /// <param name="person">The player whose own place and neighbours are included.</param>
    /// <param name="from">The lowest rating that is included.</param>
    public async Task<LeaderboardView> Get(int season, long person, int hero = 0, int from = 0, int below = int.MaxValue)
    {
        await loading;
        lock (mutex)
        {
            if (FindRanking(season, hero) is not { } ranking) return new([], [], null);
            RankedPlayer[] best = [.. ranking.GetBest(below, from).Take(LeaderboardView.Best).Select(Place)];
            if (FindRating(person, season, hero) is not { } rating || rating < from || rating >= below) return new(best, [], null);
            RankedPlayer[] around
                = [.. ranking.GetAround(person, rating, LeaderboardView.Neighbours).Where(other => other.rating >= from && other.rating < below)
                .Select(Place)];
            return new(best, around, Array.Find(around, other => other.person == person));

            RankedPlayer Place((long person, int rating) one)
                => new(one.person, ranking.GetPlace(one.rating), one.rating, PersonSerializer.ReadBoardEntry(entries[one.person].text!));
        }
    }

    /// <summary>
    /// A player's place and rating in the current season, and the number of players on its leaderboard. All are 0 if the player has no place, or
    /// while the leaderboards are being loaded.
    /// </summary>
    public (int place, int rating, int people) GetPlace(long person)
    {
        var season = getSeason();
        lock (mutex)
        {
            if (early != null || FindRating(person, season, 0) is not { } rating) return default;
            var ranking = rankings[(season, 0)];
            return (ranking.GetPlace(rating), rating, ranking.count);
        }
    }

    /// <summary>
    /// The player with the most victories today, and the number of these victories; null if nobody has won yet, or while the leaderboards are being
    /// loaded. Victories in campaigns don't count.
    /// </summary>
    /// <param name="day">The current day. For earlier days, players who have come back since are missing.</param>
    public (long person, int victories, string? name)? GetBestOfDay(int day)
    {
        lock (mutex)
        {
            if (early != null || !winners.TryGetValue(day, out var people)) return null;
            var (person, victories) = people.GetBest().First();
            return (person, victories, PersonSerializer.ReadBoardEntry(entries[person].text!).name);
        }
    }

    /// <summary>
    /// How many players on the leaderboards have bought this product last in its section of the market; 0 while the leaderboards are being loaded.
    /// </summary>
    public int CountBuyers(long product)
    {
        lock (mutex) return early == null ? buyers.GetValueOrDefault(product) : 0;
    }

    /// <summary>
    /// How many players on a season's leaderboard have reached a rating, and how many are on it altogether. Null if there is no such leaderboard, or
    /// if it isn't loaded after a few seconds.
    /// </summary>
    public (int reached, int people)? Count(int season, int rating)
    {
        loading.Wait(LoadTimeout);
        lock (mutex)
            return early == null && FindRanking(season, 0) is { } ranking ? (ranking.GetPlace(rating - 1) - 1, ranking.count) : null;
    }

    /// <summary>The best players of a season, which can be long over. The leaderboards needn't be loaded for this.</summary>
    public List<(long person, int rating)> GetBest(int season) => store.leaderboardStore.ReadBest(season, LeaderboardView.Best);

    /// <summary>Must be called before the store is disposed.</summary>
    public void Dispose()
    {
        isOver = true;
        loading.Wait();
    }

    private void Update(SavedEntry saved, Action<SavedEntry> change)
    {
        lock (mutex)
        {
            if ((early ?? entries).GetValueOrDefault(saved.person) is { } known && known.version > saved.version)
            {
                // this entry comes late, and other servers may have kept it instead of the newer one
                if (early == null && !known.HasSameText(saved)) ShareWithServers(known);
            }
            else if (early != null) early[saved.person] = saved;
            else change(saved);
        }
    }

    /// <summary>
    /// Reads everything again, since messages of other servers may have been lost. A reading that is still underway is finished first.
    /// </summary>
    private void Reload() => loading = loading.ContinueWith(_ =>
    {
        lock (mutex)
        {
            early = [];
            entries.Clear();
            rankings.Clear();
            winners.Clear();
            buyers.Clear();
        }
        Load();
    }, TaskScheduler.Default);

    private void Load()
    {
        try
        {
            var all = store.leaderboardStore.ReadAll();
            if (all == null) store.leaderboardStore.WriteAll(all = Rebuild());
            foreach (var (person, text) in all) Put(new(person, text, version: 0)); // other threads don't use them before "early" is null
        }
        catch (OperationCanceledException) { } // the server ends, and creates the entries at its next start
        catch (Exception error)
        {
            Log.Error("The leaderboards can't be read", error);
        }
        lock (mutex)
        {
            foreach (var saved in early!.Values) Change(saved);
            early = null;
            // The best players may not have been stored yet. Older rankings are left out, since they lack players who came back later.
            foreach (var (board, ranking) in rankings.Where(entry => entry.Key.hero == 0 && entry.Key.season >= getSeason() - 1))
                foreach (var (person, rating) in ranking.GetBest().Take(LeaderboardView.Best))
                    store.leaderboardStore.WriteBest(board.season, person, rating);
        }
    }

    /// <summary>Creates the entries of all players on the leaderboards from their documents.</summary>
    private Dictionary<long, byte[]> Rebuild()
    {
        var all = new Dictionary<long, byte[]>();
        foreach (var document in store.ReadPeople())
        {
            if (isOver) throw new OperationCanceledException("The server ends");
            var person = PersonSerializer.Read(document);
            if (LeaderboardEntry.Of(person) is { results.Count: > 0 } entry) all[person.id] = PersonSerializer.Write(entry);
        }
        return all;
    }

    private void Change(SavedEntry saved)
    {
        var before = entries.GetValueOrDefault(saved.person) ?? new(saved.person, null, version: 0);
        if (before.HasSameText(saved))
        {
            if (before.text == null) return;
            entries[saved.person] = saved;
            if (before.version == 0) ShareWithServers(saved); // the entry was only read from the store, and other servers may not know it yet
            return;
        }
        Put(saved);
        ShareWithServers(saved);
        var season = getSeason();
        if (FindRating(saved.person, season, 0) is { } rating && rankings[(season, 0)].GetPlace(rating) <= LeaderboardView.Best)
            store.leaderboardStore.WriteBest(season, saved.person, rating);
    }

    private void ShareWithServers(SavedEntry saved)
    {
        store.leaderboardStore.Write(saved.person, saved.text, saved.version);
        otherServers.Send(saved);
    }

    private void Put(SavedEntry saved)
    {
        if (entries.GetValueOrDefault(saved.person)?.text is { } text)
        {
            var before = PersonSerializer.ReadBoardEntry(text);
            foreach (var (board, rating) in GetRatings(before)) Remove(rankings, board, saved.person, rating);
            if (before.victories > 0) Remove(winners, before.day, saved.person, before.victories);
            foreach (var product in before.bought) buyers[product]--;
        }
        entries[saved.person] = saved;
        if (saved.text == null) return;
        var entry = PersonSerializer.ReadBoardEntry(saved.text);
        foreach (var (board, rating) in GetRatings(entry)) rankings.GetOrCreateValue(board).Add(saved.person, rating);
        if (entry.victories > 0) winners.GetOrCreateValue(entry.day).Add(saved.person, entry.victories);
        foreach (var product in entry.bought) buyers[product] = buyers.GetValueOrDefault(product) + 1;
    }

    /// <summary>Removes a player from a ranking. If nobody is left in it, the ranking is removed, too.</summary>
    private static void Remove<TKey>(Dictionary<TKey, Ranking> rankings, TKey key, long person, int rating) where TKey : notnull
    {
        var ranking = rankings[key];
        ranking.Remove(person, rating);
        if (ranking.count == 0) rankings.Remove(key);
    }

    /// <summary>
    /// A ranking of this season or the last one; null if there is none. Older rankings aren't used, since they lack players who came back later.
    /// </summary>
    private Ranking? FindRanking(int season, int hero) => season < getSeason() - 1 ? null : rankings.GetValueOrDefault((season, hero));

    private int? FindRating(long person, int season, int hero)
    {
        if (entries.GetValueOrDefault(person)?.text is not { } text) return null;
        var found = GetRatings(PersonSerializer.ReadBoardEntry(text)).FirstOrDefault(entry => entry.board == (season, hero));
        return found.board.season > 0 ? found.rating : null;
    }

    private static IEnumerable<((int season, int hero) board, int rating)> GetRatings(LeaderboardEntry entry)
    {
        foreach (var result in entry.results)
        {
            yield return ((result.season, 0), result.rating);
            foreach (var (hero, rating) in result.heroes) yield return ((result.season, hero), rating);
        }
    }

    /// <param name="text">Null for a player who is on no leaderboard.</param>
    /// <param name="version">The version of the document from which the text was derived; 0 if the entry was read from the store.</param>
    private sealed record SavedEntry(long person, byte[]? text, int version)
    {
        public bool HasSameText(SavedEntry other) => text.AsSpan().SequenceEqual(other.text);
    }
}
