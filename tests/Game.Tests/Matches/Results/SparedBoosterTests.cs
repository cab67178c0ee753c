using Stage.Testing;
using VL2.Gallery;

namespace Game.Tests.Matches.Results;

public sealed class SparedBoosterTests
{
    /// <summary>Where it stops, the server has decided.</summary>
    [Fact]
    public void ALightRunsOverTheBoostersAndStopsAtTheOneThatIsSpared()
    {
        var driver = new Driver();
        Scene.Find("screens/result/server/boosters")!.Open(driver.stage, GameContent.Load());
        driver.Run(2.5f);
        Assert.Contains("Who still has some room?", driver.Dump());
        driver.Run(4);
        Assert.Contains("Left over: Panic", driver.Dump());
        Assert.Contains("card \"Panic\" level 3 chosen", driver.Dump());
    }
}
