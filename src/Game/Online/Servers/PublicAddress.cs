using System.Net;
using KX.Engine;
using Stage.Texts;

namespace VL2.Online;

/// <summary>The address by which others reach the player's server.</summary>
internal static class PublicAddress
{
    /// <summary>The address of the server; null while the player's own server hasn't started.</summary>
    public static Uri? Find() => ChosenServer.address ?? FindOwn().FirstOrDefault();

    /// <summary>
    /// What the player has to choose to get to a server: null for the one that comes with the game, at whatever address. If that were treated as
    /// another person's server, it wouldn't recognise the player.
    /// </summary>
    public static Uri? ToChoice(Uri server)
        => FindOwn().Any(own => own.Port == server.Port && (own.Host == server.Host || IsHere(server))) ? null : server;

    /// <summary>The address that others in the network have to type to reach the server on this machine.</summary>
    public static string Describe(IOwnServer server)
    {
        var port = FindPort(server) ?? 0;
        return string.Join(Localization.Get("Server|Or"), OwnAddresses.Find().Select(address => new IPEndPoint(address, port)));
    }

    private static bool IsHere(Uri server) => server.IsLoopback || OwnAddresses.IsName(server.Host);

    /// <summary>All addresses of the player's own server; none while it hasn't started.</summary>
    private static IEnumerable<Uri> FindOwn() => FindPort(ChosenServer.own) is { } port
        ? OwnAddresses.Find().Append(IPAddress.Loopback).Select(address => new Uri($"http://{new IPEndPoint(address, port)}"))
        : [];

    private static int? FindPort(IOwnServer? server)
        => server?.Find() is { IsCompletedSuccessfully: true, Result: var address } ? address.Port : null;
}
