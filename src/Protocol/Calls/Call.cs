namespace VL2.ServerApi;

/// <summary>
/// One kind of call to the game server. By default a call changes something, or returns a secret: each press counts once, and the response is never
/// cached.
/// </summary>
public abstract class Call(string path)
{
    public const int UsualText = 32 * 1024;

    public string path { get; } = path;

    /// <summary>The call only reads: it can be repeated at will, and an old response is better than none.</summary>
    public bool onlyReads { get; init; }

    /// <summary>The call changes no player, but its response is never cached.</summary>
    public bool changesNobody { get => field || onlyReads; init; }

    /// <summary>The response is soon outdated, or valid only while the server is there, so the game doesn't cache it.</summary>
    public bool isPassing { get; init; }

    /// <summary>Seconds for which a cached response is used instead of a new one.</summary>
    public float lifetime { get; init; }

    /// <summary>The maximum size of a request in bytes, including its envelope. The server doesn't read a longer one.</summary>
    public int longestText { get; init; } = UsualText;

    public abstract Type answer { get; }
}

/// <inheritdoc/>
/// <typeparam name="TRequest">The request: <see cref="ModelTO"/> if the path says everything, and nullable if it can be missing.</typeparam>
/// <typeparam name="TAnswer">The response: <see cref="ModelTO"/> if it is empty.</typeparam>
public sealed class Call<TRequest, TAnswer>(string path) : Call(path)
{
    public override Type answer => typeof(TAnswer);
}
