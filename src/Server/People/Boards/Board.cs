namespace Server.People;

/// <summary>What somebody sees of a ranking.</summary>
/// <param name="around">Who asks, and the places next to theirs. Nobody if they have no place.</param>
public sealed record Board(Placed[] best, Placed[] around, Placed? own)
{
    public const int Best = 30;

    /// <summary>On each side.</summary>
    public const int Neighbours = 4;
}

/// <param name="place">From 1.</param>
public sealed record Placed(long person, int place, int rating, BoardEntry entry);
