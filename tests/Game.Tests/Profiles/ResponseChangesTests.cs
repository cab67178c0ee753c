using Game.Tests.Online;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

/// <summary>The answer to a request contains what it has changed.</summary>
public sealed class ResponseChangesTests : OnlineTest<FakeServer>
{
    private const string Gold = "v/market/buyGold", Fair = "v/market/fair/buy", Profile = "v/profile/get";

    private readonly Dictionary<string, TaskCompletionSource<HttpResponseMessage>> answers = new()
    {
        [Gold] = new(), [Fair] = new(), [Profile] = new(),
    };
    private int heard;

    public ResponseChangesTests()
    {
        server.answer = path => answers[path].Task;
        SocialUtils.GetActive().SetLocalProfile(new() { userId = 7, currencies = [new(Currency.Gold, 100)] }, version: 5);
    }

    private static LocalProfile player => SocialUtils.player;

    [Fact]
    public void AnOlderBalanceNeverTakesThePlaceOfANewerOne()
    {
        player.Refresh(ProfileRequestMask.Resources, () => heard++);
        NetworkManager.BuyShopGold(1, _ => heard++);
        NetworkManager.BuyShopFair(7, _ => heard++);
        Answer(Fair, 7, new() { currencies = [new(Currency.Gold, 70)] });
        Assert.Equal(70, player.resources.gold);
        Answer(Gold, 6, new() { currencies = [new(Currency.Gold, 90)], activeDays = 2, levelUps = [new() { gold = 10 }] });
        Assert.Equal((70, 2, 1), (player.resources.gold, player.activeDays, player.levelUpCargo.Count)); // what only the older one has
        Answer(Profile, """{"i":5,"data":{"userId":7,"updateMask":32,"currencies":[{"clientId":1,"count":100}]}}""");
        Assert.Equal(70, player.resources.gold);
        Assert.Equal(["5", "5"], server.questions.Where(request => request.path is Gold or Fair).Select(request => request.headers["Known"]));
        Assert.Equal(7, player.version);
    }

    [Fact]
    public void ProfileVersionRestartsOnAnotherServer()
    {
        SocialUtils.GetActive().SetLocalProfile(new() { userId = 8, currencies = [new(Currency.Gold, 30)] }, version: 1);
        Assert.Equal((30, 1), (player.resources.gold, player.version));
    }

    private void Answer(string path, int version, ProfileResponseTO profile)
    {
        profile.updateMask = (long)(ProfileRequestMask.Resources
            | (profile.activeDays > 0 ? ProfileRequestMask.ActiveDays | ProfileRequestMask.LevelUps : 0));
        Answer(path, JSON.Serialize(new ResponseData<ModelTO>(new()) { i = version, changes = new() { profile = profile } }));
    }

    private void Answer(string path, string text)
    {
        var before = heard;
        answers[path].SetResult(FakeServer.CreateResponse(text));
        driver.WaitUntil(() => heard > before);
    }
}
