using System.Net;
using Microsoft.AspNetCore.Http;
using VL2.Managers.Multiplayer;

namespace Server.Web;

/// <summary>Where calls and connections come from.</summary>
internal static class Origin
{
    /// <summary>
    /// The address from which a call has come. A web server that stands before this one says at the end of a header whom it has heard. All others
    /// could write anything there.
    /// </summary>
    public static string Find(HttpContext context, ServerOptions options)
    {
        var caller = context.Connection.RemoteIpAddress ?? IPAddress.None;
        // it is this machine, whatever it calls itself
        if (options.address == null && caller.Equals(context.Connection.LocalIpAddress)) caller = IPAddress.Loopback;
        if (options.address != null && IsWebServer(caller, context.Connection.LocalIpAddress, options)
            && IPAddress.TryParse(context.Request.Headers["X-Forwarded-For"].ToString().Split(',')[^1].Trim(), out var forwarded)) caller = forwarded;
        return $"{GetPlace(caller)}";
    }

    /// <summary>
    /// Whether a web server nearby passes on calls, and nobody has named it, as it happens with one in a container. Then all people seem to come from
    /// there, and share what those at one address may do.
    /// </summary>
    public static bool IsUnknownWebServer(HttpContext context, ServerOptions options)
        => options.address != null && context.Request.Headers.ContainsKey("X-Forwarded-For") && context.Connection.RemoteIpAddress is { } caller
            && HomeNetwork.IsPrivate(caller) && !IsWebServer(caller, context.Connection.LocalIpAddress, options);

    /// <summary>Whether a caller is the web server before this one. Unless somebody has said something else, that runs on this machine.</summary>
    private static bool IsWebServer(IPAddress caller, IPAddress? own, ServerOptions options)
        => options.webServer != null ? caller.MapToIPv6().Equals(options.webServer.MapToIPv6()) : IPAddress.IsLoopback(caller) || caller.Equals(own);

    /// <summary>The place that an address stands for. Whoever has one of the long addresses has all that begin with the same eight bytes.</summary>
    public static IPAddress GetPlace(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6) return address.MapToIPv4();
        if (address.Equals(IPAddress.IPv6Loopback)) return IPAddress.Loopback;
        return address.GetAddressBytes() is { Length: 16 } bytes ? new([.. bytes[..8], .. new byte[8]]) : address;
    }
}
