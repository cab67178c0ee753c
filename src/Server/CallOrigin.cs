using System.Text.Json.Serialization;

namespace Server;

/// <summary>The network address of a caller, and the addresses by which they reach the server.</summary>
/// <param name="address">The network address from which they call.</param>
/// <param name="server">The address by which they have to reach this server from now on.</param>
/// <param name="matchPort">The port for matches, on the host of <paramref name="server"/>.</param>
public sealed record CallOrigin(string address = "", string server = "http://localhost", int matchPort = 0)
{
    /// <summary>The addresses by which they certainly reach this server and no other, such as "http://192.168.0.5:4670".</summary>
    [JsonPropertyName("sureWays")] public string[] verifiedAddresses { get; init; } = [];
}
