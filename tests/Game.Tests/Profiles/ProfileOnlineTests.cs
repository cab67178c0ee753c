using Game.Tests.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

/// <summary>What the profile asks of the game server, and what becomes of it without an answer.</summary>
public sealed class ProfileOnlineTests : OnlineTest<PlayedServer>
{
    private const string Remember = "v/profile/binDataUpdate", Fetch = "v/profile/get", Buy = "v/hero/buyHero";

    private LocalProfile profile = new();

    private string[] asked => [.. server.questions.Select(question => question.path)];

    [Fact]
    public void WhatIsRememberedIsKeptUntilTheServerHasConfirmedIt()
    {
        profile.binDataRaw.SetString("early", "é"); // before anybody knows who plays
        SignIn(7, old: 1);
        profile.binDataRaw.Set("old", 2);
        server.Answer("""{"error":{"code":1}}""");
        Wait(6);
        Assert.Equal([Fetch, Remember], asked); // another machine may have remembered more

        profile = new(); // the next start
        SignIn(8, old: 5);
        Assert.Equal((5, ""), (profile.binDataRaw.Get("old"), profile.binDataRaw.GetString("early")));
        SignIn(7, old: 1);
        Assert.Equal((2, "é"), (profile.binDataRaw.Get("old"), profile.binDataRaw.GetString("early")));

        server.Answer(Tell(new() { userId = 7, binData = MakeMemory(1) }));
        Wait(20);
        Assert.Equal([Fetch, Remember, Fetch, Remember], asked);
        SignIn(7, old: 3); // on another machine it has changed since
        Assert.Equal(3, profile.binDataRaw.Get("old"));
    }

    [Fact]
    public void WhatWasRememberedSinceAProfileWasAskedForStays()
    {
        SignIn(7, old: 1);
        var late = new TaskCompletionSource<HttpResponseMessage>();
        server.answer = path => path == Fetch ? late.Task : Task.FromResult(PlayedServer.Say("""{"data":{}}"""));
        var isTold = false;
        profile.Refresh(ProfileRequestMask.BinDataRaw, () => isTold = true);
        profile.binDataRaw.Set("old", 2);
        Wait(6);
        Assert.Equal([Fetch], asked);
        late.SetResult(PlayedServer.Say(Tell(new() { userId = 7, binData = MakeMemory(1) })));
        driver.WaitUntil(() => isTold);
        Assert.Equal(2, profile.binDataRaw.Get("old"));
    }

    [Theory]
    [InlineData("""{"error":{"code":3}}""", 100, new[] { Buy })]
    [InlineData("half an ans", 100, new[] { Buy, Fetch })] // the server may have sold it
    [InlineData("""{"data":{"userId":7,"updateMask":32,"currencies":[{"clientId":1,"count":40}]}}""", 40, new[] { Buy, Fetch })]
    public void OnlyTheServerChangesABalance(string answer, int balance, string[] questions)
    {
        profile.SetInfo(new() { userId = 7, currencies = [new() { clientId = 1, count = 100 }] });
        server.Answer(answer);
        List<int> balances = [];
        profile.BuyHero(3, _ => balances.Add(profile.resources.gold));
        Assert.Equal(100, profile.resources.gold);
        Wait(1);
        Assert.Equal([balance], balances);
        Assert.Equal(questions, asked);
    }

    private void SignIn(long userId, int old)
        => profile.SetInfo(new() { userId = userId, binData = MakeMemory(old) });

    private static BinDataTO MakeMemory(int old) => new() { binData = $$"""{"pairs":[{"key":"old","value":{{old}}}]}""" };

    private static string Tell(ProfileResponseTO profile) => JSON.Serialize(new ResponseData<ProfileResponseTO>(profile));

    private void Wait(float seconds)
    {
        for (var i = 0; i < seconds * 10; i++)
        {
            driver.Run(0.1f);
            profile.Update();
        }
    }
}
