namespace VL2.ServerApi;

/// <summary>
/// One kind of call to the game server. By default a call changes something, or returns a secret: a repeated call has no further effect, and the
/// response is never cached.
/// </summary>
public abstract class Call(string path)
{
    public const int UsualText = 32 * 1024;

    public string path { get; } = path;

    /// <summary>Whether the call only reads. Then it can be repeated at any time, and an old response is better than none.</summary>
    public bool onlyReads { get; init; }

    /// <summary>Whether the call changes no player. This includes all calls that only read.</summary>
    public bool changesNobody { get => field || onlyReads; init; }

    /// <summary>
    /// Whether the response is soon outdated, or valid only while the server can be reached. The client doesn't store it for offline use.
    /// </summary>
    public bool isPassing { get; init; }

    /// <summary>Seconds for which a cached response is used instead of a new one.</summary>
    public float lifetime { get; init; }

    /// <summary>The maximum size of a request in bytes, including its envelope. The server doesn't read longer requests.</summary>
    public int longestText { get; init; } = UsualText;

    public abstract Type answer { get; }
}

/// <inheritdoc/>
/// <typeparam name="TRequest">
/// The type of the request: <see cref="ModelTO"/> if the call needs no data, and nullable if the request can be missing.
/// </typeparam>
/// <typeparam name="TAnswer">The type of the response: <see cref="ModelTO"/> if it is empty.</typeparam>
public sealed class Call<TRequest, TAnswer>(string path) : Call(path)
{
    public override Type answer => typeof(TAnswer);
}
