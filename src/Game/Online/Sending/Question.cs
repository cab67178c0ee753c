using VL2.ServerApi;

namespace VL2.Online;

/// <summary>What one person asks a server. Equal questions have the same answer.</summary>
/// <param name="text">The record in its envelope, as it travels.</param>
/// <param name="token">The token of the person who asks, as the sign-in has answered it.</param>
public readonly record struct Question(string host, Call call, string text, string? token)
{
    /// <summary>
    /// The name of the press. A server that has heard it before does nothing a second time, and gives the same answer again. Null for what only
    /// reads.
    /// </summary>
    public string? press { get; init; }

    /// <summary>The price that the player has read on the button, as JSON.</summary>
    public string? price { get; init; }
}

/// <summary>What came back from a server: a text, or why there is none.</summary>
/// <param name="tag">The name of the text. A server that hears it with the next question needn't send the same text again.</param>
/// <param name="isLost">Whether nobody has answered at all.</param>
public sealed record Reply(string? text, string? tag = null, Error? error = null, bool isLost = false)
{
    /// <summary>Whether the reply has come earlier, and was on the disk since.</summary>
    public bool isKept { get; init; }

    public static readonly Reply noConnection = Failed("No Connection");

    public static Reply Failed(string why, bool isLost = false)
        => new(null, error: new() { code = ErrorCode.TRANSPORT_ERROR, text = why }, isLost: isLost);

    /// <param name="why">What is wrong with the server's certificate.</param>
    public static Reply NotTrusted(string why)
        => new(null, error: new() { code = ErrorCode.TRANSPORT_ERROR, key = Problem.NotTrusted, text = why }, isLost: true);

    public static Reply TimedOut()
        => new(null, error: new() { code = ErrorCode.TIMEOUT, text = "Aborted because of request timed out" }, isLost: true);
}

/// <summary>Whether an answer that was kept from an earlier call will do.</summary>
public enum RequestType
{
    /// <summary>Ask the server; only without one the kept answer serves.</summary>
    Common = 0,
    TryGetFromCacheFirst = 1,
    OnlyFromCache = 2,
}
