namespace Server.Store;

/// <summary>A match that was played.</summary>
/// <param name="people">Who has played it, but for computer players.</param>
/// <param name="header">How it has ended.</param>
/// <param name="game">All that is needed to play it again.</param>
public sealed record RecordedMatch(long id, long[] people, byte[] header, byte[] game)
{
    /// <summary>How many of their last matches somebody remembers, and everybody together of the best ones.</summary>
    public const int Remembered = 20;

    /// <summary>How many bytes a game has at most, unless it is on a map that a player has made, with pictures of its own.</summary>
    public const int UsualSize = 200_000;

    /// <summary>For how long a match can be one of the best.</summary>
    public static readonly long bestMilliseconds = (long)TimeSpan.FromDays(7).TotalMilliseconds;

    /// <summary>When it ended, in milliseconds since 1970.</summary>
    public long time { get; init; }

    /// <summary>The highest rating that was beaten in it; none if nobody has won.</summary>
    public int? beatenRating { get; init; }
}
