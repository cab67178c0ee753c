using Game.Tests.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

/// <summary>Tests the profile's requests to the server, and what happens without an answer.</summary>
public sealed class ProfileOnlineTests : OnlineTest<FakeServer>
{
    private const string Remember = "v/profile/binDataUpdate", Fetch = "v/profile/get";

    private LocalProfile profile = new();

    private string[] asked => [.. server.questions.Select(request => request.path)];

    [Fact]
    public void UnsavedBinDataIsKeptUntilServerConfirmsIt()
    {
        profile.binDataRaw.SetString("early", "é"); // before the player is signed in
        profile = new(); // without any answer until the next start
        SignIn(7, old: 1);
        profile.binDataRaw.Set("old", 2);
        server.Answer("""{"error":{"code":1}}""");
        Wait(6);
        Assert.Equal([Fetch, Remember], asked); // another machine may have saved more

        profile = new(); // the next start
        SignIn(8, old: 5);
        Assert.Equal((5, ""), (profile.binDataRaw.Get("old"), profile.binDataRaw.GetString("early")));
        SignIn(7, old: 1);
        Assert.Equal((2, "é"), (profile.binDataRaw.Get("old"), profile.binDataRaw.GetString("early")));

        server.Answer(Tell(new() { userId = 7, binData = MakeMemory(1) }));
        Wait(20);
        Assert.Equal([Fetch, Remember, Fetch, Remember], asked);
        SignIn(7, old: 3); // changed since on another machine
        Assert.Equal(3, profile.binDataRaw.Get("old"));
    }

    [Fact]
    public void LateProfileResponseDoesntRevertNewerBinData()
    {
        SignIn(7, old: 1);
        var late = new TaskCompletionSource<HttpResponseMessage>();
        server.answer = path => path == Fetch ? late.Task : Task.FromResult(FakeServer.CreateResponse("""{"data":{}}"""));
        var isRefreshed = false;
        profile.Refresh(ProfileRequestMask.BinDataRaw, () => isRefreshed = true);
        profile.binDataRaw.Set("old", 2);
        Wait(6);
        Assert.Equal([Fetch], asked);
        late.SetResult(FakeServer.CreateResponse(Tell(new() { userId = 7, binData = MakeMemory(1) })));
        driver.WaitUntil(() => isRefreshed);
        Assert.Equal(2, profile.binDataRaw.Get("old"));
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
