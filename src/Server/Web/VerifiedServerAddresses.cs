using System.Net;
using Microsoft.AspNetCore.Http;
using VL2.Managers.Multiplayer;

namespace Server.Web;

/// <summary>
/// Finds the addresses that certainly lead the caller to this server. The "Host" header of the call is no proof, since the caller can write anything
/// there.
/// </summary>
internal static class VerifiedServerAddresses
{
    /// <param name="origin">The address of the caller.</param>
    /// <param name="named">The address that the server's owner has named.</param>
    public static string[] Find(HttpContext context, IPAddress origin, Uri? named)
        => [.. new[] { named, FindDirect(context) }.OfType<Uri>().Where(uri => !IsLocal(uri) || LanRange.IsPrivate(origin))
            .Select(uri => uri.GetLeftPart(UriPartial.Authority))];

    /// <summary>
    /// The address of this machine at which the call has arrived. Null if that is a loopback address, or if a web server has forwarded the call.
    /// </summary>
    private static Uri? FindDirect(HttpContext context)
    {
        if (context.Connection.LocalIpAddress is not { } own || context.Request.Headers.ContainsKey("X-Forwarded-For")) return null;
        if (own.IsIPv4MappedToIPv6) own = own.MapToIPv4();
        return IPAddress.IsLoopback(own) ? null : new($"http://{new IPEndPoint(own, context.Connection.LocalPort)}"); // loopback identifies no server
    }

    /// <summary>Whether an address is only valid in its local network. In another network, it can belong to a different machine.</summary>
    public static bool IsLocal(Uri uri) => IPAddress.TryParse(uri.DnsSafeHost, out var address) ? LanRange.IsPrivate(address)
        : !uri.Host.Contains('.') || uri.Host.EndsWith(".local", StringComparison.Ordinal);
}
