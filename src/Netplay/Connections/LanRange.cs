using System.Net;
using System.Net.NetworkInformation;

namespace VL2.Managers.Multiplayer;

/// <summary>The player's local network: this machine, and the networks that it belongs to.</summary>
public static class LanRange
{
    /// <summary>
    /// Whether an address is private, or belongs to a network of this machine. Devices in such a network can also have public addresses.
    /// </summary>
    public static bool Has(IPAddress address) => IsPrivate(address) || Array.Exists(FindNetworks(), network => network.Contains(UnmapIPv4(address)));

    /// <summary>Whether an address is valid only in its own network. In another network it can belong to another machine.</summary>
    public static bool IsPrivate(IPAddress address)
    {
        address = UnmapIPv4(address);
        return IPAddress.IsLoopback(address) || address.Equals(IPAddress.IPv6Any)
            || address.IsIPv6UniqueLocal || address.IsIPv6LinkLocal || address.IsIPv6SiteLocal
            || address.GetAddressBytes() is [0 or 10, _, _, _] or [172, >= 16 and < 32, _, _] or [192, 168, _, _] or [169, 254, _, _]
                or [100, >= 64 and < 128, _, _];
    }

    private static IPNetwork[] FindNetworks() => [.. NetworkInterface.GetAllNetworkInterfaces()
        .SelectMany(card => card.GetIPProperties().UnicastAddresses).Select(own => new IPNetwork(own.Address, own.PrefixLength))];

    private static IPAddress UnmapIPv4(IPAddress address) => address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address;
}
