using System.Text.Json.Serialization;

namespace Server;

/// <summary>What is known of a call before its request is read.</summary>
/// <param name="path">Names the call, such as "v/profile/get".</param>
/// <param name="token">The caller's token, as returned by the sign-in.</param>
public sealed record CallHeader(string path, string? token = null)
{
    [JsonPropertyName("visitor")] public CallOrigin callOrigin { get; init; } = new();

    /// <summary>The id of a player's action. If a changing call is repeated with the same id, the action isn't executed again.</summary>
    [JsonPropertyName("press")] public string? idempotencyKey { get; init; }

    /// <summary>
    /// The version of the player's document that the client knows. Answers to changing calls contain everything that has changed since that version.
    /// </summary>
    [JsonPropertyName("known")] public int knownVersion { get; init; }

    /// <summary>The price that the player has seen on the button, as JSON. They never pay more.</summary>
    public string? price { get; init; }
}
