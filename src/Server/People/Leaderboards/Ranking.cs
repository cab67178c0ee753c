namespace Server.People;

/// <summary>Players by their rating. Ratings are small numbers, so there is a list of players for each of them.</summary>
internal sealed class Ranking
{
    /// <summary>The players with each rating, in the order in which they were added.</summary>
    private readonly List<List<long>?> byRating = [];

    public int count { get; private set; }

    public void Add(long person, int rating)
    {
        count++;
        while (byRating.Count <= rating) byRating.Add(null);
        (byRating[rating] ??= []).Add(person);
    }

    public void Remove(long person, int rating)
    {
        if (byRating[rating]!.Remove(person)) count--;
    }

    /// <summary>The place of a rating, from 1. People with the same rating share it.</summary>
    public int GetPlace(int rating)
    {
        var place = 1;
        for (var better = rating + 1; better < byRating.Count; better++) place += byRating[better]?.Count ?? 0;
        return place;
    }

    /// <summary>Players in the order of their ratings, the best first.</summary>
    /// <param name="below">Players with this rating or a higher one are left out.</param>
    /// <param name="from">Players with a lower rating are left out.</param>
    public IEnumerable<(long person, int rating)> GetBest(int below = int.MaxValue, int from = 0)
    {
        for (var rating = Math.Min(below, byRating.Count) - 1; rating >= from; rating--)
            foreach (var person in byRating[rating] ?? []) yield return (person, rating);
    }

    /// <summary>A player and the players just before and after them, the best first.</summary>
    /// <param name="each">How many on each side.</param>
    public IEnumerable<(long person, int rating)> GetAround(long person, int rating, int each)
    {
        var own = byRating[rating]!.IndexOf(person);
        var better = byRating[rating]!.Take(own).Reverse().Select(other => (other, rating)).Concat(GetWorstAbove(rating)).Take(each);
        return [.. better.Reverse(), .. GetBest(rating + 1).Skip(own).Take(each + 1)];
    }

    private IEnumerable<(long person, int rating)> GetWorstAbove(int rating)
    {
        for (var better = rating + 1; better < byRating.Count; better++)
            foreach (var person in Enumerable.Reverse(byRating[better] ?? [])) yield return (person, better);
    }
}
