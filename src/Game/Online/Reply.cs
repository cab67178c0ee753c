using VL2.ServerApi;

namespace VL2.Online;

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

    public static Reply TimedOut()
        => new(null, error: new() { code = ErrorCode.TIMEOUT, text = "Aborted because of request timed out" }, isLost: true);
}
