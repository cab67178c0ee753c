using VL2.Content;

namespace Game.Tests.Content;

public class ContentCheckTests
{
    [Fact]
    public void All_content_can_be_read_and_nothing_is_missing() => Assert.Empty(ContentCheck.Run());
}
