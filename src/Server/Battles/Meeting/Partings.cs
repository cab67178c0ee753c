namespace Server.Battles.Meeting;

/// <summary>Who has let whom down on the way into a match. For some minutes they don't meet again.</summary>
internal sealed class Partings
{
    /// <summary>In milliseconds.</summary>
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
