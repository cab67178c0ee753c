using VL2.Content;

namespace Content.Tests;

public class ContentCheckTests
{
    [Fact]
    public void AllContentCanBeReadAndNothingIsMissing() => Assert.Empty(ContentCheck.Run(typeof(Server.GameServer).Assembly));
}
