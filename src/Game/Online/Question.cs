using VL2.ServerApi;

namespace VL2.Online;

/// <summary>What one person asks a server. Equal questions have the same answer.</summary>
/// <param name="text">The record in its envelope.</param>
/// <param name="token">Who asks, as the sign-in has answered.</param>
public readonly record struct Question(string host, Call call, string text, string? token)
{
    /// <summary>
    /// A server that has heard a press before does nothing a second time, and gives the same answer again. None for what only reads.
    /// </summary>
    public string? press { get; init; }

    /// <summary>What the player has read on the button, as JSON.</summary>
    public string? price { get; init; }
}
