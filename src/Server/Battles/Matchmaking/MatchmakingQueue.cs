using VL2.Managers.Multiplayer;

namespace Server.Battles.Matchmaking;

/// <summary>Decides who meets whom, and when. It has no clock: callers pass the time.</summary>
internal sealed class MatchmakingQueue
{
    /// <summary>
    /// The maximum time in milliseconds for which a player waits for other people. After that, computer players take the free seats.
    /// </summary>
    public const long MaxWait = 1000 * MatchPreparation.LongestSearch;

    /// <summary>How long a player who wants a rematch waits for the people of the last match, in milliseconds.</summary>
    private const long TimeForRematch = 6000;

    /// <summary>
    /// The <see cref="TimeForRematch"/> of players with a friend. It is longer, since the friend may still be looking at the rewards of the last
    /// match.
    /// </summary>
    private const long TimeForFriend = 15_000;

    /// <summary>
    /// After this many matches that couldn't begin because others didn't come, a player meets only computer players. Otherwise the search could go on
    /// forever.
    /// </summary>
    private const int MaxFailedStarts = 2;

    private readonly List<MatchSeeker> waiting = [];
    private readonly FailedPairings failedPairings = new();

    /// <summary>Groups that still lack players.</summary>
    public List<MatchSeeker[]> incompleteGroups { get; } = [];

    /// <summary>Adds a player to the search. The queue is ordered by when each player's search began.</summary>
    public void Add(MatchSeeker seeker) => waiting.Insert(waiting.FindLastIndex(other => other.since <= seeker.since) + 1, seeker);

    public void Remove(long person) => waiting.RemoveAll(seeker => seeker.person == person);

    /// <summary>Removes from the search the groups whose match can begin now, and returns them. Computer players take the free seats.</summary>
    /// <param name="canOthersCome">Whether anybody online could still join the search.</param>
    public IEnumerable<MatchSeeker[]> TakeReadyGroups(long now, bool canOthersCome)
    {
        incompleteGroups.Clear();
        canOthersCome |= waiting.Count > 1 && waiting.Exists(seeker => IsReserved(seeker, now)); // players who want a rematch can soon meet others
        var byCriteria = waiting.ToLookup(seeker => seeker.criteria);
        foreach (var group in waiting.GroupBy(seeker => FindCriteria(seeker, byCriteria, now)).ToArray())
        {
            var parties = group.GroupBy(seeker => seeker.party).Select(party => party.ToArray()).ToLookup(party => WaitsForFriend(party, now));
            incompleteGroups.AddRange(parties[true]);
            var rest = parties[false].ToList();
            while (rest.Count > 0)
            {
                MatchSeeker[] seekers = [.. ChooseFirst(rest, group.Key.maxPeople, now).Select(person => person with { criteria = group.Key })];
                if (seekers.Length < group.Key.maxPeople && canOthersCome && !IsLate(seekers[0], now))
                {
                    incompleteGroups.Add(seekers);
                    continue;
                }
                var gone = seekers.Select(person => person.person).ToHashSet();
                waiting.RemoveAll(seeker => gone.Contains(seeker.person));
                yield return seekers;
            }
        }
    }

    /// <summary>
    /// Called when a match can't begin because some of its players are missing. For a few minutes, the others aren't matched with them again.
    /// </summary>
    /// <returns>The players who have come.</returns>
    public MatchSeeker[] Part(MatchSeeker[] seekers, long[] missing, long now)
    {
        MatchSeeker[] others = [.. from seeker in seekers where !missing.Contains(seeker.person)
                                   select seeker with { failedStarts = seeker.failedStarts + 1 }];
        foreach (var other in others)
            foreach (var person in missing) failedPairings.Add(person, other.person, now);
        return others;
    }

    /// <summary>
    /// Chooses the criteria by which a player is matched. If nobody whom they can meet has the same criteria, they can join others in a match type
    /// that they also accept.
    /// </summary>
    private MatchCriteria FindCriteria(MatchSeeker seeker, ILookup<MatchCriteria, MatchSeeker> byCriteria, long now)
    {
        if (seeker.alsoPlays.Length == 0 || byCriteria[seeker.criteria].Any(IsCompany)) return seeker.criteria;
        return byCriteria.FirstOrDefault(others => seeker.alsoPlays.Contains(others.Key.matcher) && others.Any(IsCompany))?.Key ?? seeker.criteria;

        bool IsCompany(MatchSeeker other) => other.person != seeker.person && CanMeet(seeker, other, now);
    }

    /// <summary>Whether a player waits for a friend who isn't in the search. The player meets nobody else meanwhile.</summary>
    private static bool WaitsForFriend(MatchSeeker[] party, long now)
        => party is [{ isWithFriend: true } seeker] && now - seeker.since < (seeker.rematch == 0 ? MaxWait : TimeForFriend);

    /// <summary>
    /// Forms a group around the player who has waited longest, and removes its members from the list. Pairs of friends are added first, since they
    /// need two seats, and then the players with the closest ratings.
    /// </summary>
    private MatchSeeker[] ChooseFirst(List<MatchSeeker[]> parties, int mostPeople, long now)
    {
        var rating = parties[0][0].rating;
        var seekers = new List<MatchSeeker>();
        var next = parties[0];
        while (next != null)
        {
            seekers.AddRange(next);
            parties.Remove(next);
            next = parties.Where(Fits).MinBy(party => (-party.Length, int.Abs(party[0].rating - rating)));
        }
        return [.. seekers];

        bool Fits(MatchSeeker[] party)
            => seekers.Count + party.Length <= mostPeople
            && Array.TrueForAll(party, seeker => seekers.TrueForAll(other => CanMeet(seeker, other, now)));
    }

    private bool CanMeet(MatchSeeker one, MatchSeeker other, long now)
        => one.failedStarts < MaxFailedStarts && other.failedStarts < MaxFailedStarts && !failedPairings.AreApart(one.person, other.person, now)
            && (one.rematch == other.rematch || (!IsReserved(one, now) && !IsReserved(other, now)) || IsLate(one, now) || IsLate(other, now));

    /// <summary>
    /// Whether a player has waited so long that they would now get computer players. To avoid that, they can even meet players who wait for a
    /// rematch.
    /// </summary>
    private static bool IsLate(MatchSeeker seeker, long now) => now - seeker.since >= MaxWait;

    /// <summary>Whether a player waits only for the people of their last match, who may still want a rematch.</summary>
    private static bool IsReserved(MatchSeeker seeker, long now)
        => seeker.rematch != 0 && now - seeker.since < (seeker.isWithFriend ? TimeForFriend : TimeForRematch);
}

/// <summary>Remembers pairs of players whose match couldn't begin because one of them didn't come. They don't meet again for some minutes.</summary>
internal sealed class FailedPairings
{
    /// <summary>How long two players are kept apart, in milliseconds.</summary>
    private const long Length = 5 * 60_000;

    private readonly Dictionary<(long, long), long> ends = [];

    public void Add(long one, long other, long now)
    {
        foreach (var (pair, end) in ends)
            if (end <= now) ends.Remove(pair);
        ends[Order(one, other)] = now + Length;
    }

    public bool AreApart(long one, long other, long now) => ends.TryGetValue(Order(one, other), out var end) && now < end;

    private static (long, long) Order(long one, long other) => one < other ? (one, other) : (other, one);
}
