namespace Server.Store;

/// <summary>A match that was played.</summary>
/// <param name="people">The ids of the people in whose history the match appears. Stores needn't return them.</param>
/// <param name="header">The result of the match.</param>
/// <param name="game">Everything that is needed to replay the match. Can be empty in lists of matches.</param>
public sealed record RecordedMatch(long id, long[] people, byte[] header, byte[] game)
{
    /// <summary>How many of the last matches are kept for each player, and how many of the best matches for everybody.</summary>
    public const int Remembered = 20;

    /// <summary>Games with more bytes than this count as large. All large games together can take only a part of the space.</summary>
    public const int LargeGameSize = 200_000;

    /// <summary>For how long a match can be one of the best.</summary>
    public static readonly long bestMilliseconds = (long)TimeSpan.FromDays(7).TotalMilliseconds;

    /// <summary>When the match ended, in milliseconds since 1970. Stores needn't return it.</summary>
    public long time { get; init; }

    /// <summary>The highest rating that was beaten in the match; null for a match that can't be among the best. Stores needn't return it.</summary>
    public int? beatenRating { get; init; }
}
