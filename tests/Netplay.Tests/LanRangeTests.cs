/*
 * Checks which addresses count as belonging to a local network, first by fixed private ranges and
 * then by the networks of the machine that runs the tests.
 */
using System.Net;
using System.Net.NetworkInformation;
using VL2.Managers.Multiplayer;

namespace Netplay.Tests;

public sealed class LanRangeTests
{
    [Theory]
    [InlineData(true, "127.0.0.1", "127.9.9.9", "0.0.0.0", "10.1.2.3", "172.16.0.1", "172.31.9.9", "192.168.1.1", "169.254.1.1", "100.64.0.1")]
    [InlineData(true, "::1", "::", "fc00::1", "fd12::1", "fe80::1", "febf::1", "::ffff:127.0.0.1", "::ffff:192.168.1.1")]
    [InlineData(false, "1.1.1.1", "11.0.0.1", "172.15.0.1", "172.32.0.1", "192.169.0.1", "100.63.0.1", "100.128.0.1", "2a00::1", "::ffff:1.1.1.1")]
    public void PrivateAddressRangesAreRecognised(bool isAtHome, params string[] addresses)
        => Assert.All(addresses, address => Assert.Equal(isAtHome, LanRange.IsPrivate(IPAddress.Parse(address))));

    /// <summary>A printer can have a public address, and friends can have a network of their own with any addresses.</summary>
    [Fact]
    public void AddressesInTheMachinesNetworksAreLocal()
    {
        foreach (var own in NetworkInterface.GetAllNetworkInterfaces().SelectMany(card => card.GetIPProperties().UnicastAddresses))
        {
            var neighbour = own.Address.GetAddressBytes();
            if (own.PrefixLength < 8 * neighbour.Length) neighbour[^1] ^= 1;
            Assert.True(LanRange.Has(new(neighbour)), $"{own.Address}/{own.PrefixLength}");
        }
        // Holds as long as no network of the machine contains this address.
        Assert.False(LanRange.Has(IPAddress.Parse("1.1.1.1")));
    }
}
