using System.Net;
using Microsoft.AspNetCore.Http;
using Server.Web;

namespace Server.Tests.Web;

public sealed class OriginTests
{
    /// <param name="arguments">The arguments with which the server was started.</param>
    [Theory]
    [InlineData("", "9.9.9.9", "1.1.1.1", "9.9.9.9")]
    [InlineData("", "127.0.0.1", "1.1.1.1", "127.0.0.1")]
    [InlineData("", "::ffff:10.0.0.1", "", "127.0.0.1")] // the server's own address
    [InlineData("--address https://castle", "127.0.0.1", "", "127.0.0.1")]
    [InlineData("--address https://castle", "127.0.0.1", "invented, 1.1.1.1", "1.1.1.1")]
    [InlineData("--address https://castle", "::ffff:10.0.0.1", "1.1.1.1", "1.1.1.1")] // the server's own address
    [InlineData("--address https://castle", "9.9.9.9", "1.1.1.1", "9.9.9.9")] // past the web server
    [InlineData("--address https://castle --web-server 9.9.9.9", "::ffff:9.9.9.9", "1.1.1.1", "1.1.1.1")]
    [InlineData("--address https://castle --web-server 9.9.9.9", "127.0.0.1", "1.1.1.1", "127.0.0.1")]
    [InlineData("", "2001:db8:1:2:3:4:5:6", "", "2001:db8:1:2::")]
    public void OnlyTheWebServerBeforeThisOneSaysWhomItHasHeard(string arguments, string caller, string forwarded, string expected)
    {
        var context = new DefaultHttpContext
        {
            Connection =
        {
            RemoteIpAddress = IPAddress.Parse(caller), LocalIpAddress = IPAddress.Parse("::ffff:10.0.0.1"),
        }
        };
        context.Request.Headers["X-Forwarded-For"] = forwarded;
        Assert.Equal(expected, Origin.Find(context, ServerOptions.Read(arguments.Split(' ', StringSplitOptions.RemoveEmptyEntries))));
    }
}
