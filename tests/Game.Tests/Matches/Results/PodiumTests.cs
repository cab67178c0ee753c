using Stage.Testing;
using VL2.Gallery;

namespace Game.Tests.Matches.Results;

public class PodiumTests
{
    /// <summary>Two of four players are already out when the player's own battle ends.</summary>
    [Fact]
    public void ThePodiumMarksBeatenPlayersWhileOthersContinue()
    {
        var driver = new Driver();
        Scene.Find("screens/result/out")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        Assert.Equal(2, driver.Dump().Split("\" beaten").Length - 1);
    }
}
