using VL2.ServerApi;

namespace Server.Tests;

public sealed class GameServerTests
{
    [Fact]
    public void AGuestIsKnownByTheirSecret()
    {
        var first = new Player(secret: "0123456789abcdef0123456789abcdef");
        Assert.Equal(first.id, new Player(first.server, "0123456789abcdef0123456789abcdef").id);
        Assert.NotEqual(first.id, new Player(first.server).id);
    }

    [Fact]
    public void AnUnknownCallIsNamedSo() => Assert.Equal(ErrorCode.NOT_IMPLEMENTED, new Player().Fail("v/nothing/here"));
}
