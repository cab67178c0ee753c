using Game.Tests.Online;
using VL2.Gallery;
using VL2.ServerApi;

namespace Game.Tests.Matches.Results;

public sealed class ReturnedBoosterTests : OnlineTest<FakeServer>
{
    /// <summary>The server decides where the light stops. Once a day it runs again, if there is still more than one booster to save.</summary>
    [Fact]
    public void AnimationStopsAtBoosterThatServerReturns()
    {
        server.answer = path => Task.FromResult(FakeServer.CreateResponse(path == "v/market/video"
            ? """{"data":{"boostersBurn":{"protectedSlot":0,"immuneSlots":[1],"burntSlots":[]}}}"""
            : $"{{\"data\":{{\"updateMask\":{(long)ProfileRequestMask.Cargoes}}}}}"));
        Scene.Find("screens/result/server/boosters")!.Open(driver.stage, pictures);
        driver.Run(2.5f);
        Assert.Contains("Who still has some room?", driver.Dump());
        driver.Run(4);
        Assert.Contains("Left over: Panic", driver.Dump());
        Assert.Contains("card \"Panic\" level 3 chosen", driver.Dump());

        driver.Click("Bake one more");
        driver.Run(1);
        Assert.Contains("\"srcId\":25", server.questions.Single(request => request.path == "v/market/video").text);
        Assert.Contains("Left over: Whirlwind", driver.Dump());
        Assert.DoesNotContain("Bake one more", driver.Dump());
    }
}
