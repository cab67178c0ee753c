using VL2.Content;

namespace Content.Tests;

public class ContentCheckTests
{
    /// <summary>What scenes ask for in vain is found where each of them is looked at.</summary>
    [Fact]
    public void AllRecordsTablesAndSoundsCanBeReadAndNothingIsMissing()
        => Assert.Empty(ContentCheck.RunData(typeof(Server.GameServer).Assembly).Concat(ContentCheck.CheckSounds()));
}
