namespace Server;

/// <summary>Whoever calls, and by which way.</summary>
/// <param name="address">Where they call from; it limits how often they may try a password.</param>
/// <param name="server">The address by which they have reached the server, as they have to use it from then on.</param>
/// <param name="matchPort">Where that server lets clients into matches.</param>
public sealed record Visitor(string address = "", string server = "http://localhost", int matchPort = 0)
{
    /// <summary>Addresses by which they find this server, and surely no other, such as "http://192.168.0.5:4670".</summary>
    public string[] sureWays { get; init; } = [];
}
