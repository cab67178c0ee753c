using System.Net;
using KX.Engine;
using Stage.Texts;

namespace VL2.Online;

/// <summary>How others name the server where the player is.</summary>
internal static class PublicAddress
{
    /// <summary>The address of the server; null as long as the player's own server hasn't begun.</summary>
    public static Uri? Find() => ChosenServer.address ?? FindOwn().FirstOrDefault();

    /// <summary>
    /// What the player has to choose to come to a server: null for the one that comes with the game, whatever others call it. As somebody else's it
    /// would take them for a stranger.
    /// </summary>
    public static Uri? ToChoice(Uri server)
        => FindOwn().Any(own => own.Port == server.Port && (own.Host == server.Host || IsHere(server))) ? null : server;

    /// <summary>What others in the network have to write to reach the server on this machine.</summary>
    public static string Describe(IOwnServer server)
    {
        var port = FindPort(server) ?? 0;
        return string.Join(Localization.Get("Server|Or"), OwnAddresses.Find().Select(address => new IPEndPoint(address, port)));
    }

    private static bool IsHere(Uri server) => server.IsLoopback || OwnAddresses.IsName(server.Host);

    /// <summary>All addresses of the player's own server; none as long as it hasn't begun.</summary>
    private static IEnumerable<Uri> FindOwn() => FindPort(ChosenServer.own) is { } port
        ? OwnAddresses.Find().Append(IPAddress.Loopback).Select(address => new Uri($"http://{new IPEndPoint(address, port)}"))
        : [];

    private static int? FindPort(IOwnServer? server)
        => server?.Find() is { IsCompletedSuccessfully: true, Result: var address } ? address.Port : null;
}
