using VL2.ServerApi;

namespace Server.Tests;

public sealed class GameServerTests
{
    [Fact]
    public void AnUnknownCallIsNamedSo() => Assert.Equal(ErrorCode.NOT_IMPLEMENTED, new Player().Fail("v/nothing/here"));
}
