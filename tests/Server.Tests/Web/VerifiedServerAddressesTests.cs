using System.Net;
using Microsoft.AspNetCore.Http;
using Server.Web;

namespace Server.Tests.Web;

public sealed class VerifiedServerAddressesTests
{
    private const string Castle = "https://castle.org";

    /// <param name="named">The address that the server's owner has configured.</param>
    [Theory]
    [InlineData("192.168.0.9", "::ffff:192.168.0.5", null, "http://192.168.0.5:4670")]
    [InlineData("127.0.0.1", "192.168.0.5", null, "http://192.168.0.5:4670")] // a game on the same machine
    [InlineData("9.9.9.9", "192.168.0.5", null)] // a machine outside can have the same address in another network
    [InlineData("9.9.9.9", "8.8.8.8", null, "http://8.8.8.8:4670")]
    [InlineData("2001:db8:1::", "2001:db8::5", null, "http://[2001:db8::5]:4670")]
    [InlineData("2001:db8:1::", "fd00::5", null)]
    [InlineData("127.0.0.1", "127.0.0.1", null)] // the address that each machine uses for itself
    [InlineData("9.9.9.9", "127.0.0.1", Castle, Castle)]
    [InlineData("192.168.0.9", "192.168.0.5", Castle + "/game/", Castle, "http://192.168.0.5:4670")]
    [InlineData("9.9.9.9", "127.0.0.1", "http://castle:4670")]
    [InlineData("10.0.0.9", "127.0.0.1", "http://castle:4670", "http://castle:4670")]
    public void OnlyAddressesThatLeadToThisServerAreVerified(string caller, string own, string? named, params string[] expected)
        => Assert.Equal(expected, VerifiedServerAddresses.Find(Call(own), IPAddress.Parse(caller), named == null ? null : new(named)));

    [Fact]
    public void ForwardedCallVerifiesNoAddress()
    {
        var call = Call("10.0.0.1");
        call.Request.Headers["X-Forwarded-For"] = "9.9.9.9";
        Assert.Empty(VerifiedServerAddresses.Find(call, IPAddress.Parse("10.0.0.2"), named: null));
    }

    private static DefaultHttpContext Call(string own)
        => new() { Connection = { LocalIpAddress = IPAddress.Parse(own), LocalPort = 4670 } };
}
