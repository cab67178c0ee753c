namespace Server.Store;

/// <summary>A match that was played.</summary>
/// <param name="people">Who has played it, but for computer players.</param>
/// <param name="header">How it has ended.</param>
/// <param name="game">All that is needed to play it again.</param>
public sealed record RecordedMatch(long id, long[] people, byte[] header, byte[] game)
{
    /// <summary>So many of the last matches somebody remembers, and everybody together of the best ones.</summary>
    public const int Remembered = 20;

    /// <summary>In bytes. Only a map that a player has made, with pictures of its own, makes a game larger.</summary>
    public const int UsualSize = 200_000;

    /// <summary>The best ones are those of the last days.</summary>
    public static readonly long bestMilliseconds = (long)TimeSpan.FromDays(7).TotalMilliseconds;

    /// <summary>When it ended, in milliseconds since 1970.</summary>
    public long time { get; init; }

    /// <summary>The highest that was beaten in it; none if nobody has won.</summary>
    public int? beatenRating { get; init; }
}
