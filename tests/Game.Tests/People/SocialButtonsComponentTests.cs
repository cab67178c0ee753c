using Game.Tests.Online;
using Stage.Input;
using VL2.Gallery;
using VL2.ServerApi;

namespace Game.Tests.People;

public sealed class SocialButtonsComponentTests : OnlineTest<FakeServer>
{
    [Fact]
    public void SecondPressDuringRequestSendsNoSecondRequest()
    {
        server.answer = _ => new TaskCompletionSource<HttpResponseMessage>().Task;
        var owner = Scene.Find("screens/owner/name-elsewhere")!.Open(driver.stage, pictures);
        driver.Settle();
        for (var press = 0; press < 2; press++)
        {
            driver.Key(Key.Enter);
            driver.Run(1);
        }
        owner.DestroyNow(); // also reverts the owner's changes to the game
        Assert.Single(server.questions, request => request.path == Calls.Profile.AddSocial.path);
    }
}
