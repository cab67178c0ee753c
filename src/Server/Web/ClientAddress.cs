using System.Net;
using Microsoft.AspNetCore.Http;
using VL2.Managers.Multiplayer;

namespace Server.Web;

/// <summary>Where calls and connections come from.</summary>
internal static class ClientAddress
{
    /// <summary>
    /// The caller's IPv4 address or IPv6 network. If the web server in front of this one has forwarded the call, the address comes from a header.
    /// Other callers could forge this header.
    /// </summary>
    public static string Find(HttpContext context, ServerOptions options)
    {
        var caller = context.Connection.RemoteIpAddress ?? IPAddress.None;
        // a caller on this machine can use any of its addresses, and all of them count as one
        if (options.address == null && caller.Equals(context.Connection.LocalIpAddress)) caller = IPAddress.Loopback;
        if (options.address != null && IsWebServer(caller, context.Connection.LocalIpAddress, options)
            && IPAddress.TryParse(context.Request.Headers["X-Forwarded-For"].ToString().Split(',')[^1].Trim(), out var forwarded)) caller = forwarded;
        return $"{GetNetwork(caller)}";
    }

    /// <summary>
    /// Whether the call seems to come through an unknown web server in the local network. All players who come through it seem to have the same
    /// address, and share the limits for one address.
    /// </summary>
    public static bool IsUnknownWebServer(HttpContext context, ServerOptions options)
        => options.address != null && context.Request.Headers.ContainsKey("X-Forwarded-For") && context.Connection.RemoteIpAddress is { } caller
            && LanRange.IsPrivate(caller) && !IsWebServer(caller, context.Connection.LocalIpAddress, options);

    /// <summary>Whether the caller is the web server in front of this one. By default, that runs on this machine.</summary>
    private static bool IsWebServer(IPAddress caller, IPAddress? own, ServerOptions options)
        => options.webServer != null ? caller.MapToIPv6().Equals(options.webServer.MapToIPv6()) : IPAddress.IsLoopback(caller) || caller.Equals(own);

    /// <summary>Returns an IPv4 address unchanged. For IPv6 it returns the network, which consists of the first eight bytes.</summary>
    public static IPAddress GetNetwork(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6) return address.MapToIPv4();
        if (address.Equals(IPAddress.IPv6Loopback)) return IPAddress.Loopback;
        return address.GetAddressBytes() is { Length: 16 } bytes ? new([.. bytes[..8], .. new byte[8]]) : address;
    }
}
