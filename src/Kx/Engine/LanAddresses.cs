using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace KX.Engine;

/// <summary>The addresses by which other machines in the network reach this one.</summary>
public static class LanAddresses
{
    /// <summary>Returns the IPv4 addresses, and then at most one IPv6 address, because a machine often has many IPv6 addresses.</summary>
    public static IEnumerable<IPAddress> Find()
    {
        var connected = NetworkInterface.GetAllNetworkInterfaces().Where(card => card.OperationalStatus == OperationalStatus.Up)
            .Select(card => card.GetIPProperties()).ToArray();
        // a network card without a gateway usually leads only to virtual machines on this computer
        var leadingOut = Array.FindAll(connected, card => card.GatewayAddresses.Count > 0);
        var all = (leadingOut.Length > 0 ? leadingOut : connected).SelectMany(card => card.UnicastAddresses)
            .Select(entry => entry.Address).Where(IsForOthers).ToLookup(address => address.AddressFamily);
        return all[AddressFamily.InterNetwork].Concat(all[AddressFamily.InterNetworkV6].Take(1));
    }

    /// <summary>Whether the host name belongs to this machine. Many systems only find the machine with ".local" at the end of its name.</summary>
    public static bool IsThisMachine(string host)
        => Array.Exists([Environment.MachineName, $"{Environment.MachineName}.local"], own => host.Equals(own, StringComparison.OrdinalIgnoreCase));

    private static bool IsForOthers(IPAddress address)
        => !IPAddress.IsLoopback(address) && !address.IsIPv6LinkLocal && !address.IsIPv6SiteLocal
        && address.GetAddressBytes() is not [169, 254, _, _];
}
