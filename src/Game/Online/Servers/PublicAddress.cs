using System.Net;
using KX.Engine;
using Stage.Texts;

namespace VL2.Online;

/// <summary>The address by which other players reach the server that the player uses.</summary>
internal static class PublicAddress
{
    /// <summary>Returns the address of the current server; null if it is the player's own server and hasn't started yet.</summary>
    public static Uri? Find() => ChosenServer.address ?? FindOwn().FirstOrDefault();

    /// <summary>
    /// Returns the value of <see cref="ChosenServer.address"/> for a server: null for the player's own server, otherwise the address itself.
    /// </summary>
    public static Uri? ToChoice(Uri server)
        => FindOwn().Any(own => own.Port == server.Port && (own.Host == server.Host || IsHere(server))) ? null : server;

    /// <summary>Returns the addresses that others in the network can type to reach the server on this machine.</summary>
    public static string Describe(IEmbeddedServer server)
    {
        var port = FindPort(server) ?? 0;
        return string.Join(Localization.Get("Server|Or"), LanAddresses.Find().Select(address => new IPEndPoint(address, port)));
    }

    private static bool IsHere(Uri server) => server.IsLoopback || LanAddresses.IsThisMachine(server.Host);

    /// <summary>All addresses of the player's own server; none while it hasn't started.</summary>
    private static IEnumerable<Uri> FindOwn() => FindPort(ChosenServer.own) is { } port
        ? LanAddresses.Find().Append(IPAddress.Loopback).Select(address => new Uri($"http://{new IPEndPoint(address, port)}"))
        : [];

    private static int? FindPort(IEmbeddedServer? server)
        => server?.Find() is { IsCompletedSuccessfully: true, Result: var address } ? address.Port : null;
}
