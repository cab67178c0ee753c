using VL2.ServerApi;

namespace VL2.Online;

/// <summary>What one person asks a server. Equal questions have the same answer.</summary>
/// <param name="text">The record in its envelope, as it travels.</param>
/// <param name="token">The token of who asks, as the sign-in has answered it.</param>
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
