using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace KX.Engine;

/// <summary>The addresses by which others in the network reach this machine.</summary>
public static class OwnAddresses
{
    /// <summary>Finds all short addresses (IPv4), and then one long one (IPv6): there are often many of those, and all lead here.</summary>
    public static IEnumerable<IPAddress> Find()
    {
        var connected = NetworkInterface.GetAllNetworkInterfaces().Where(card => card.OperationalStatus == OperationalStatus.Up)
            .Select(card => card.GetIPProperties()).ToArray();
        // a card without a way out mostly leads to other systems within this machine
        var leadingOut = Array.FindAll(connected, card => card.GatewayAddresses.Count > 0);
        var all = (leadingOut.Length > 0 ? leadingOut : connected).SelectMany(card => card.UnicastAddresses)
            .Select(entry => entry.Address).Where(IsForOthers).ToLookup(address => address.AddressFamily);
        return all[AddressFamily.InterNetwork].Concat(all[AddressFamily.InterNetworkV6].Take(1));
    }

    /// <summary>Whether others in the network can mean this machine by a name. Many systems find it only with ".local" behind it.</summary>
    public static bool IsName(string host)
        => Array.Exists([Environment.MachineName, $"{Environment.MachineName}.local"], own => host.Equals(own, StringComparison.OrdinalIgnoreCase));

    private static bool IsForOthers(IPAddress address)
        => !IPAddress.IsLoopback(address) && !address.IsIPv6LinkLocal && !address.IsIPv6SiteLocal
        && address.GetAddressBytes() is not [169, 254, _, _];
}
