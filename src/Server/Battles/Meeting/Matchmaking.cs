using VL2.Managers.Multiplayer;

namespace Server.Battles.Meeting;

/// <summary>Who meets whom, and when. It knows no clock: whoever asks says what time it is.</summary>
internal sealed class Matchmaking
{
    /// <summary>How long somebody waits for people who could still come, in milliseconds.</summary>
    public const long Patience = 1000 * MatchPreparation.LongestSearch;

    /// <summary>How long people who want to play again wait for each other before anybody can come, in milliseconds.</summary>
    private const long TimeForRematch = 6000;

    /// <summary>
    /// How long friends wait for each other, in milliseconds. They want nobody else, and one of them may still look at what the last match has
    /// brought.
    /// </summary>
    private const long TimeForFriend = 15_000;

    /// <summary>Whoever has been let down so often in one search plays with computer players, rather than to try it with others for ever.</summary>
    private const int MostLetdowns = 2;

    private readonly List<Seeker> waiting = [];
    private readonly Partings partings = new();

    /// <summary>Groups that would play together if the others came whom they still miss.</summary>
    public List<Seeker[]> gatherings { get; } = [];

    /// <summary>Somebody looks for a match. Those who have waited before keep their place.</summary>
    public void Add(Seeker seeker) => waiting.Insert(waiting.FindLastIndex(other => other.since <= seeker.since) + 1, seeker);

    public void Remove(long person) => waiting.RemoveAll(seeker => seeker.person == person);

    /// <summary>Takes out those who play together now. Whoever is missing in such a group is a computer player.</summary>
    /// <param name="canOthersCome">Whether there are people who neither play nor look for a match yet.</param>
    public IEnumerable<Seeker[]> Meet(long now, bool canOthersCome)
    {
        gatherings.Clear();
        canOthersCome |= waiting.Count > 1 && waiting.Exists(seeker => IsReserved(seeker, now)); // soon they can meet
        var wishes = waiting.ToLookup(seeker => seeker.wish);
        foreach (var group in waiting.GroupBy(seeker => FindWish(seeker, wishes, now)).ToArray())
        {
            var parties = group.GroupBy(seeker => seeker.party).Select(party => party.ToArray()).ToLookup(party => WaitsForFriend(party, now));
            gatherings.AddRange(parties[true]);
            var rest = parties[false].ToList();
            while (rest.Count > 0)
            {
                Seeker[] people = [.. ChooseFirst(rest, group.Key.mostPeople, now).Select(person => person with { wish = group.Key })];
                if (people.Length < group.Key.mostPeople && canOthersCome && !IsLate(people[0], now))
                {
                    gatherings.Add(people);
                    continue;
                }
                var gone = people.Select(person => person.person).ToHashSet();
                waiting.RemoveAll(seeker => gone.Contains(seeker.person));
                yield return people;
            }
        }
    }

    /// <summary>Some of those who were about to play together haven't come. They don't meet the others again for a while.</summary>
    /// <returns>Those who have come.</returns>
    public Seeker[] Part(Seeker[] people, long[] missing, long now)
    {
        Seeker[] others = [.. from seeker in people where !missing.Contains(seeker.person) select seeker with { letdowns = seeker.letdowns + 1 }];
        foreach (var other in others)
            foreach (var person in missing) partings.Add(person, other.person, now);
        return others;
    }

    /// <summary>Whoever wants to be surprised goes along with somebody who has chosen what to play, before both are alone.</summary>
    private Wish FindWish(Seeker seeker, ILookup<Wish, Seeker> wishes, long now)
    {
        if (seeker.alsoPlays.Length == 0 || wishes[seeker.wish].Any(IsCompany)) return seeker.wish;
        return wishes.FirstOrDefault(others => seeker.alsoPlays.Contains(others.Key.matcher) && others.Any(IsCompany))?.Key ?? seeker.wish;

        bool IsCompany(Seeker other) => other.person != seeker.person && CanMeet(seeker, other, now);
    }

    /// <summary>Whether somebody waits for their friend, who is still on the way or has left. They meet nobody else meanwhile.</summary>
    private static bool WaitsForFriend(Seeker[] party, long now)
        => party is [{ isWithFriend: true } seeker] && now - seeker.since < (seeker.rematch == 0 ? Patience : TimeForFriend);

    /// <summary>
    /// Takes out whoever has waited longest, with those who play about as well, as far as everybody there can meet them. Friends come first: they
    /// don't fit in everywhere.
    /// </summary>
    private Seeker[] ChooseFirst(List<Seeker[]> parties, int mostPeople, long now)
    {
        var rating = parties[0][0].rating;
        var people = new List<Seeker>();
        var next = parties[0];
        while (next != null)
        {
            people.AddRange(next);
            parties.Remove(next);
            next = parties.Where(Fits).MinBy(party => (-party.Length, int.Abs(party[0].rating - rating)));
        }
        return [.. people];

        bool Fits(Seeker[] party)
            => people.Count + party.Length <= mostPeople
            && Array.TrueForAll(party, seeker => people.TrueForAll(other => CanMeet(seeker, other, now)));
    }

    private bool CanMeet(Seeker one, Seeker other, long now)
        => one.letdowns < MostLetdowns && other.letdowns < MostLetdowns && !partings.AreApart(one.person, other.person, now)
            && (one.rematch == other.rematch || (!IsReserved(one, now) && !IsReserved(other, now)) || IsLate(one, now) || IsLate(other, now));

    /// <summary>Whether somebody would go off alone now. They rather meet whoever waits for others, who may even be waiting for them.</summary>
    private static bool IsLate(Seeker seeker, long now) => now - seeker.since >= Patience;

    /// <summary>Whether somebody is there only for those of their last match, who may still want to play again.</summary>
    private static bool IsReserved(Seeker seeker, long now)
        => seeker.rematch != 0 && now - seeker.since < (seeker.isWithFriend ? TimeForFriend : TimeForRematch);
}

/// <summary>Remembers who has let whom down on the way into a match. For some minutes they don't meet again.</summary>
internal sealed class Partings
{
    /// <summary>How long two people stay apart, in milliseconds.</summary>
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
