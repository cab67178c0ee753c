using VL2.ServerApi;

namespace VL2.Online;

/// <summary>What one person asks a server. Equal questions have the same answer.</summary>
/// <param name="text">The record in its envelope.</param>
/// <param name="token">Who asks, as the sign-in has answered.</param>
public readonly record struct Question(string host, Call call, string text, string? token);
