using VL2.ServerApi;

namespace VL2.Online;

/// <summary>A player's request to a server. Two equal requests can share one response.</summary>
/// <param name="text">The serialised request, as it is sent.</param>
/// <param name="token">The token of the player, from the response to the sign-in.</param>
public readonly record struct OutgoingRequest(string host, Call call, string text, string? token)
{
    /// <summary>
    /// The id of the call, by which the server recognises a repeated call and executes it only once; null for calls that only read.
    /// </summary>
    public string? press { get; init; }

    /// <summary>The price shown on the button that the player has pressed, as JSON; null if there is none.</summary>
    public string? price { get; init; }
}

/// <summary>The reply of a server: a text, or the reason why there is none.</summary>
/// <param name="tag">The tag of the text, which the next request contains. If the text is still the same, the server needn't send it again.</param>
/// <param name="isLost">Whether the connection to the server has failed or timed out.</param>
public sealed record Reply(string? text, string? tag = null, Error? error = null, bool isLost = false)
{
    /// <summary>Whether the reply was stored on disk earlier.</summary>
    public bool isCached { get; init; }

    public static readonly Reply noConnection = Failed("No Connection");

    public static Reply Failed(string why, bool isLost = false)
        => new(null, error: new() { code = ErrorCode.TRANSPORT_ERROR, text = why }, isLost: isLost);

    /// <param name="why">What is wrong with the server's certificate.</param>
    public static Reply NotTrusted(string why)
        => new(null, error: new() { code = ErrorCode.TRANSPORT_ERROR, key = ErrorExplanation.NotTrusted, text = why }, isLost: true);

    public static Reply TimedOut()
        => new(null, error: new() { code = ErrorCode.TIMEOUT, text = "Aborted because of request timed out" }, isLost: true);
}

/// <summary>Determines when a stored response may be used.</summary>
public enum RequestType
{
    /// <summary>Asks the server. A stored response is used only if the server sends no new one.</summary>
    Common = 0,
    TryGetFromCacheFirst = 1,
    OnlyFromCache = 2,
}
