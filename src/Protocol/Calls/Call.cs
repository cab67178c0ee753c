namespace VL2.ServerApi;

/// <summary>One kind of call to the game server. By default a call can change something, so its response is never cached.</summary>
public abstract class Call(string path)
{
    public const int DefaultMaxRequestSize = 32 * 1024;

    public string path { get; } = path;

    /// <summary>Whether the call is only for reading data, so its response can be cached.</summary>
    public bool isReadOnly { get; init; }

    /// <summary>Whether the call isn't meant to change any player's data. This includes all calls that only read.</summary>
    public bool changesNobody { get => field || isReadOnly; init; }

    /// <summary>
    /// Whether the response is soon outdated, or valid only while the server can be reached. The client doesn't store it for offline use.
    /// </summary>
    public bool isShortLived { get; init; }

    /// <summary>Seconds for which a cached response is used instead of a new one.</summary>
    public float lifetime { get; init; }

    /// <summary>The maximum size of a request in bytes, including its envelope. The server doesn't read longer requests.</summary>
    public int maxRequestSize { get; init; } = DefaultMaxRequestSize;

    /// <summary>
    /// The feature to which the call belongs; null if it belongs to none, or if players can also use it elsewhere. If the owner of a server has
    /// closed the feature for good, the server refuses the call. Calls that give players what they have earned belong to none.
    /// </summary>
    public FeatureId? feature { get; init; }

    public abstract Type answer { get; }
}

/// <inheritdoc/>
/// <typeparam name="TRequest">
/// The type of the request: <see cref="ModelTO"/> if the call needs no data, and nullable if the request can be missing.
/// </typeparam>
/// <typeparam name="TAnswer">The type of the response: <see cref="ModelTO"/> if the response is empty, or can have different types.</typeparam>
public sealed class Call<TRequest, TAnswer>(string path) : Call(path)
{
    public override Type answer => typeof(TAnswer);
}
