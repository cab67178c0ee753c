namespace Server.Store;

/// <summary>A match that was played.</summary>
/// <param name="people">Who has played it, but for computer players.</param>
/// <param name="header">How it has ended.</param>
/// <param name="game">All that is needed to play it again.</param>
public sealed record RecordedMatch(long id, long[] people, byte[] header, byte[] game)
{
    /// <summary>So many of the last matches somebody remembers.</summary>
    public const int Remembered = 20;
}
