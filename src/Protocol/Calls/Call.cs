namespace VL2.ServerApi;

/// <summary>
/// One kind of call to the game server. Unless it says something else it changes something, or tells a secret: each press counts once,
/// and its answer is never kept for later.
/// </summary>
public abstract class Call(string path)
{
    public const int UsualText = 32 * 1024;

    public string path { get; } = path;

    /// <summary>The call only looks at something: it can be repeated at will, and an old answer is better than none.</summary>
    public bool onlyReads { get; init; }

    /// <summary>The call changes nobody, but its answer is never kept for later.</summary>
    public bool changesNobody { get => field || onlyReads; init; }

    /// <summary>The answer is soon wrong, or only counts as long as the server is there: so the game doesn't keep it.</summary>
    public bool isPassing { get; init; }

    /// <summary>Seconds for which an answer is as good as a new one.</summary>
    public float lifetime { get; init; }

    /// <summary>The most bytes that a record can have in its envelope. Nobody reads one that is longer.</summary>
    public int longestText { get; init; } = UsualText;

    public abstract Type answer { get; }
}

/// <inheritdoc/>
/// <typeparam name="TRequest">What goes to the server: only the base if the path says all, and with a question mark if it can be missing.</typeparam>
/// <typeparam name="TAnswer">What comes back: only the base if there is nothing to say.</typeparam>
public sealed class Call<TRequest, TAnswer>(string path) : Call(path)
{
    public override Type answer => typeof(TAnswer);
}
