using System.Net;
using Microsoft.AspNetCore.Http;
using VL2.Managers.Multiplayer;

namespace Server.Web;

/// <summary>Where calls and connections come from.</summary>
internal static class Origin
{
    /// <summary>
    /// The address of the caller. If a web server in front of this one forwards the call, it adds this address at the end of a header. That header
    /// isn't trusted from anybody else.
    /// </summary>
    public static string Find(HttpContext context, ServerOptions options)
    {
        var caller = context.Connection.RemoteIpAddress ?? IPAddress.None;
        // a caller on this machine, whichever of its addresses they use
        if (options.address == null && caller.Equals(context.Connection.LocalIpAddress)) caller = IPAddress.Loopback;
        if (options.address != null && IsWebServer(caller, context.Connection.LocalIpAddress, options)
            && IPAddress.TryParse(context.Request.Headers["X-Forwarded-For"].ToString().Split(',')[^1].Trim(), out var forwarded)) caller = forwarded;
        return $"{GetPlace(caller)}";
    }

    /// <summary>
    /// Whether calls come through a nearby web server that isn't named in the options, such as one in a container. Then all players seem to come from
    /// its address, and share the limits of a single player.
    /// </summary>
    public static bool IsUnknownWebServer(HttpContext context, ServerOptions options)
        => options.address != null && context.Request.Headers.ContainsKey("X-Forwarded-For") && context.Connection.RemoteIpAddress is { } caller
            && HomeNetwork.IsPrivate(caller) && !IsWebServer(caller, context.Connection.LocalIpAddress, options);

    /// <summary>Whether the caller is the web server in front of this one. By default, that runs on this machine.</summary>
    private static bool IsWebServer(IPAddress caller, IPAddress? own, ServerOptions options)
        => options.webServer != null ? caller.MapToIPv6().Equals(options.webServer.MapToIPv6()) : IPAddress.IsLoopback(caller) || caller.Equals(own);

    /// <summary>The place to which an address belongs. For IPv6 that is the network, which consists of the first eight bytes.</summary>
    public static IPAddress GetPlace(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6) return address.MapToIPv4();
        if (address.Equals(IPAddress.IPv6Loopback)) return IPAddress.Loopback;
        return address.GetAddressBytes() is { Length: 16 } bytes ? new([.. bytes[..8], .. new byte[8]]) : address;
    }
}
