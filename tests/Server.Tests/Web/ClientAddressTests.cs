using System.Net;
using Microsoft.AspNetCore.Http;
using Server.Web;

namespace Server.Tests.Web;

public sealed class ClientAddressTests
{
    /// <param name="arguments">The arguments with which the server was started.</param>
    [Theory]
    [InlineData("--address https://castle", "172.18.0.3", "1.1.1.1", true)]
    [InlineData("--address https://castle", "172.18.0.3", null, false)] // a player in the home network
    [InlineData("--address https://castle", "::ffff:10.0.0.1", "1.1.1.1", false)] // from this machine
    [InlineData("--address https://castle --web-server 172.18.0.3", "::ffff:172.18.0.3", "1.1.1.1", false)]
    [InlineData("--address https://castle", "9.9.9.9", "1.1.1.1", false)] // anyone outside can send this header
    public void UnknownWebServerInFrontIsDetected(string arguments, string caller, string? forwarded, bool isNoticed)
    {
        var context = Call(caller);
        if (forwarded != null) context.Request.Headers["X-Forwarded-For"] = forwarded;
        Assert.Equal(isNoticed, ClientAddress.IsUnknownWebServer(context, ServerOptions.Read(arguments.Split(' '))));
    }

    /// <param name="arguments">The arguments with which the server was started.</param>
    [Theory]
    [InlineData("", "9.9.9.9", "1.1.1.1", "9.9.9.9")]
    [InlineData("", "127.0.0.1", "1.1.1.1", "127.0.0.1")]
    [InlineData("", "::ffff:10.0.0.1", "", "127.0.0.1")] // the server's own address
    [InlineData("--address https://castle", "127.0.0.1", "", "127.0.0.1")]
    [InlineData("--address https://castle", "127.0.0.1", "invented, 1.1.1.1", "1.1.1.1")]
    [InlineData("--address https://castle", "::ffff:10.0.0.1", "1.1.1.1", "1.1.1.1")] // the server's own address
    [InlineData("--address https://castle", "9.9.9.9", "1.1.1.1", "9.9.9.9")] // bypasses the web server
    [InlineData("--address https://castle --web-server 9.9.9.9", "::ffff:9.9.9.9", "1.1.1.1", "1.1.1.1")]
    [InlineData("--address https://castle --web-server 9.9.9.9", "127.0.0.1", "1.1.1.1", "127.0.0.1")]
    [InlineData("", "2001:db8:1:2:3:4:5:6", "", "2001:db8:1:2::")]
    public void ForwardedAddressIsTrustedOnlyFromTheConfiguredWebServer(string arguments, string caller, string forwarded, string expected)
    {
        var context = Call(caller);
        context.Request.Headers["X-Forwarded-For"] = forwarded;
        Assert.Equal(expected, ClientAddress.Find(context, ServerOptions.Read(arguments.Split(' ', StringSplitOptions.RemoveEmptyEntries))));
    }

    private static DefaultHttpContext Call(string caller) => new()
    {
        Connection = { RemoteIpAddress = IPAddress.Parse(caller), LocalIpAddress = IPAddress.Parse("::ffff:10.0.0.1") },
    };
}
