using VL2.ServerApi;

namespace Protocol.Tests;

public sealed class ReadingCallsTests
{
    [Theory]
    [InlineData("v/profile/get", true)]
    [InlineData("/v/profile/get", true)]
    [InlineData("v/profile/openAllCargoes", false)]
    [InlineData("v/profile/auth", false)]
    public void OnlyThoseThatLookAreReading(string path, bool isReading) => Assert.Equal(isReading, ReadingCalls.Contains(path));
}
