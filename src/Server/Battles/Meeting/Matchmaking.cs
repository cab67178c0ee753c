using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Meeting;

/// <summary>Who meets whom, and when. It knows no clock: whoever asks says what time it is.</summary>
internal sealed class Matchmaking
{
    /// <summary>So long somebody waits for people who could still come, in milliseconds.</summary>
    public const long Patience = 1000 * MatchPreparation.LongestSearch;

    private readonly List<Seeker> waiting = [];

    /// <summary>Those who have waited before keep their place.</summary>
    public void Add(Seeker seeker) => waiting.Insert(waiting.FindLastIndex(other => other.since <= seeker.since) + 1, seeker);

    public void Remove(long person) => waiting.RemoveAll(seeker => seeker.person == person);

    /// <summary>Takes out those who play together now. Whoever is missing in such a group is a computer player.</summary>
    /// <param name="canOthersCome">There are people who neither play nor look for a match yet.</param>
    public IEnumerable<Seeker[]> Meet(long now, bool canOthersCome)
    {
        foreach (var group in waiting.GroupBy(seeker => seeker.wish).ToArray())
            foreach (var people in group.Chunk(group.Key.mostPeople))
            {
                if (people.Length < group.Key.mostPeople && canOthersCome && now - people[0].since < Patience) continue;
                waiting.RemoveAll(people.Contains);
                yield return people;
            }
    }
}

/// <summary>Somebody who looks for a match.</summary>
/// <param name="since">When they began to.</param>
internal sealed record Seeker(Wish wish, Matching.UserInfo user, long since)
{
    /// <summary>How well they play.</summary>
    public int rating { get; init; }

    /// <summary>How far they have come with their hero.</summary>
    public int heroRating { get; init; }

    /// <summary>Where they have played before; 0 if nobody knows.</summary>
    public int lastMap { get; init; }

    /// <summary>So many have counted for them. Those that somebody has left at once don't.</summary>
    public int matches { get; init; }

    public long person => user.id;
}

/// <summary>People with the same wish can meet.</summary>
/// <param name="winMode">All ways to win that suit them.</param>
/// <param name="players">0 for any number.</param>
/// <param name="mapId">0 for any map.</param>
internal readonly record struct Wish(int matcher, ModType winMode, int players, int mapId)
{
    /// <summary>So many meet if they are there.</summary>
    public int mostPeople => int.Max(2, players);
}
