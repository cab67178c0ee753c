namespace Server;

/// <summary>Somebody who calls without having signed in.</summary>
/// <param name="address">Where they call from; it limits how often they may try a password.</param>
/// <param name="server">The address by which they have reached the server, as they have to use it from then on.</param>
public sealed record Visitor(string address = "", string server = "http://localhost");
