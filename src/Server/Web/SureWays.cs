using System.Net;
using Microsoft.AspNetCore.Http;
using VL2.Managers.Multiplayer;

namespace Server.Web;

/// <summary>
/// Finds the addresses by which a caller reaches this server, and surely no other one that only passes calls on. What they write themselves, such as
/// "Host", says nothing about that.
/// </summary>
internal static class SureWays
{
    /// <param name="origin">Where the caller is.</param>
    /// <param name="named">The address that the server's owner has named.</param>
    public static string[] Find(HttpContext context, IPAddress origin, Uri? named)
        => [.. new[] { named, FindDirect(context) }.OfType<Uri>().Where(way => !IsLocal(way) || HomeNetwork.IsPrivate(origin))
            .Select(way => way.GetLeftPart(UriPartial.Authority))];

    /// <summary>
    /// The address of this machine at which the call has come in. A web server that stands before this one has an address of its own.
    /// </summary>
    private static Uri? FindDirect(HttpContext context)
    {
        if (context.Connection.LocalIpAddress is not { } own || context.Request.Headers.ContainsKey("X-Forwarded-For")) return null;
        if (own.IsIPv4MappedToIPv6) own = own.MapToIPv4();
        return IPAddress.IsLoopback(own) ? null : new($"http://{new IPEndPoint(own, context.Connection.LocalPort)}"); // each machine has that
    }

    /// <summary>
    /// Whether an address only counts in its own network. In another one it can lead to another machine, so it says nothing to whoever is outside.
    /// </summary>
    public static bool IsLocal(Uri way) => IPAddress.TryParse(way.DnsSafeHost, out var address) ? HomeNetwork.IsPrivate(address)
        : !way.Host.Contains('.') || way.Host.EndsWith(".local", StringComparison.Ordinal);
}
