using Server.People;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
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
            for (var rest = parties[false].ToList(); rest.Count > 0;)
            {
                Seeker[] people = [.. ChooseFirst(rest, group.Key.mostPeople, now).Select(person => person with { wish = group.Key })];
                if (people.Length < group.Key.mostPeople && canOthersCome && now - people[0].since < Patience)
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
        var (rating, people) = (parties[0][0].rating, new List<Seeker>());
        for (var next = parties[0]; next != null; next = parties.Where(Fits).MinBy(party => (-party.Length, int.Abs(party[0].rating - rating))))
        {
            people.AddRange(next);
            parties.Remove(next);
            if (people.Count == mostPeople) break;
        }
        return [.. people];

        bool Fits(Seeker[] party)
            => people.Count + party.Length <= mostPeople
            && Array.TrueForAll(party, seeker => people.TrueForAll(other => CanMeet(seeker, other, now)));
    }

    private bool CanMeet(Seeker one, Seeker other, long now)
        => one.letdowns < MostLetdowns && other.letdowns < MostLetdowns && !partings.AreApart(one.person, other.person, now)
            && (one.rematch == other.rematch || !IsReserved(one, now) && !IsReserved(other, now));

    /// <summary>Whether somebody is there only for those of their last match, who may still want to play again.</summary>
    private static bool IsReserved(Seeker seeker, long now)
        => seeker.rematch != 0 && now - seeker.since < (seeker.isWithFriend ? TimeForFriend : TimeForRematch);
}

/// <summary>Somebody who looks for a match.</summary>
/// <param name="since">When they began to look for it.</param>
internal sealed record Seeker(Wish wish, Matching.UserInfo user, long since)
{
    /// <summary>How well they play.</summary>
    public int rating { get; init; }

    /// <summary>How far they have come with their hero.</summary>
    public int heroRating { get; init; }

    public JustSeen justSeen { get; init; } = new();

    /// <summary>The match whose people they want to meet again; 0 for anybody.</summary>
    public long rematch { get; init; }

    /// <summary>How often they have met others. Matches that somebody has left at once don't count.</summary>
    public int meetings { get; init; }

    /// <inheritdoc cref="Matching.PlayerConnectionInfo.isRated"/>
    public bool isRated { get; init; }

    /// <summary>Cards that they leave at home as long as they learn, if they meet nobody but computer players.</summary>
    public int[] emptySlots { get; init; } = [];

    /// <summary>The level to which their hero is raised if nobody else comes; 0 if they haven't borrowed any.</summary>
    public int borrowedLevel { get; init; }

    /// <summary>Kinds of matches that suit them as well as the one they wish for.</summary>
    public int[] alsoPlays { get; init; } = [];

    /// <summary>How often others haven't come to a match with them since they began to look for one.</summary>
    public int letdowns { get; init; }

    /// <summary>A name that friends share who want to be in one team; empty for whoever comes alone.</summary>
    public string group { get; init; } = "";

    public bool isWithFriend => group != "";

    /// <summary>Names those who stay together, be it only one person.</summary>
    public string party => isWithFriend ? group : $"{person}";

    public long person => user.id;
}

/// <summary>People with the same wish can meet.</summary>
/// <param name="winMode">All ways to win that suit them.</param>
/// <param name="players">0 for any number.</param>
/// <param name="mapId">0 for any map.</param>
internal readonly record struct Wish(int matcher, ModType winMode, int players, int mapId)
{
    private const int PeopleInTeams = 4;

    /// <summary>The number of the event whose battle it is; 0 for all others.</summary>
    public int conditions { get; init; }

    /// <summary>The rules of the event by which they have yet to win; 0 where all battles have the same.</summary>
    public int rules { get; init; }

    public bool isInTeams { get; init; } = BattleTypeRules.Of((BattleType)matcher).mode == Mode.COOP;

    /// <summary>How many people meet if there are enough.</summary>
    public int mostPeople => isInTeams ? PeopleInTeams : int.Max(2, players);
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
