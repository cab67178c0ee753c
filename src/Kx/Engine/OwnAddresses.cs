using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace KX.Engine;

/// <summary>The addresses by which others in the network reach this machine.</summary>
public static class OwnAddresses
{
    /// <summary>Returns all IPv4 addresses, and then one IPv6 address: there are often many of those, and all lead to this machine.</summary>
    public static IEnumerable<IPAddress> Find()
    {
        var connected = NetworkInterface.GetAllNetworkInterfaces().Where(card => card.OperationalStatus == OperationalStatus.Up)
            .Select(card => card.GetIPProperties()).ToArray();
        // a network card without a gateway mostly leads to other systems within this machine
        var leadingOut = Array.FindAll(connected, card => card.GatewayAddresses.Count > 0);
        var all = (leadingOut.Length > 0 ? leadingOut : connected).SelectMany(card => card.UnicastAddresses)
            .Select(entry => entry.Address).Where(IsForOthers).ToLookup(address => address.AddressFamily);
        return all[AddressFamily.InterNetwork].Concat(all[AddressFamily.InterNetworkV6].Take(1));
    }

    /// <summary>Whether the host name is that of this machine. Many systems find it only with ".local" at the end.</summary>
    public static bool IsName(string host)
        => Array.Exists([Environment.MachineName, $"{Environment.MachineName}.local"], own => host.Equals(own, StringComparison.OrdinalIgnoreCase));

    private static bool IsForOthers(IPAddress address)
        => !IPAddress.IsLoopback(address) && !address.IsIPv6LinkLocal && !address.IsIPv6SiteLocal
        && address.GetAddressBytes() is not [169, 254, _, _];
}
