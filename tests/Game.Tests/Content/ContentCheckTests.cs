/*
 * Runs the content check on the server's assembly, where any finding fails.
 */
using VL2.Content;

namespace Game.Tests.Content;

public class ContentCheckTests
{
    [Fact]
    public void AllContentCanBeReadAndNothingIsMissing() => Assert.Empty(ContentCheck.Run(typeof(Server.GameServer).Assembly));
}
