using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Heroes;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace Game.Tests.Online;

public sealed class OfflineManagerTests : OnlineTest<FakeServer>
{
    private static readonly Call Leagues = Calls.Leagues.GetDivisions;

    private readonly List<bool> modes = [];

    public OfflineManagerTests()
    {
        OfflineManager.onModeChanged += modes.Add;
        Coroutines.Run(OfflineManager.instance.InitializeAfterAuth(null), OfflineManager.instance);
    }

    public override void Dispose()
    {
        OfflineManager.onModeChanged -= modes.Add;
        base.Dispose();
    }

    [Fact]
    public void OfflineModeLastsUntilServerIsBack()
    {
        driver.Run(20);
        Assert.Empty(server.questions);

        server.Fail(new HttpRequestException(HttpRequestError.ConnectionError));
        Ask<ModelTO>(Leagues);
        driver.Run(1);
        Assert.True(OfflineManager.IsOfflineMode());
        Assert.True(WindowSystem.IsOpen<NoInternetScreen>());
        var checks = server.questions.Count;
        driver.Run(8);
        Assert.Equal(checks, server.questions.Count);

        server.answer = path
            => Task.FromResult(FakeServer.CreateResponse(path == "v/profile/auth" ? """{"error":{"code":90}}""" : """{"data":{}}"""));
        driver.Run(3);
        Assert.Equal([true], modes);

        server.Answer("""{"data":{"userId":5,"token":"mine"}}""");
        driver.Run(10);
        Assert.False(OfflineManager.IsOfflineMode());
        Assert.False(WindowSystem.IsOpen<NoInternetScreen>());
        Assert.NotNull(NetworkManager.instance.connector.token);
        Assert.Equal([true, false], modes);
    }

    /// <summary>Players see how their match ends, and are then told why they have to leave, even if the server doesn't answer any more.</summary>
    [Fact]
    public void PlayersLeaveAClosedServerAfterTheirMatch()
    {
        var restarts = 0;
        Action count = () => restarts++;
        GameManager.onStop += count;
        var match = WindowSystem.Show<Match>()!;
        server.Answer("""{"error":{"code":102,"obj":"{\"maintenanceTime\":600,\"messages\":{\"en\":\"A new roof\"}}"}}""");
        Ask<ModelTO>(Leagues);
        driver.Run(5);
        Assert.Equal(0, restarts);
        match.Hide();
        driver.Run(5);
        Assert.Equal(1, restarts);
        GameManager.onStop -= count;

        WindowSystem.Show<InternalErrorScreen>(screen => screen.OnParametersPass(new() { code = ErrorCode.TIMEOUT }, onStart: true));
        driver.Settle();
        Assert.Contains("A new roof", driver.Dump());
        driver.Click("Play offline");
    }

    [Fact]
    public void OneLostResponseDoesntStartOfflineMode()
    {
        server.answer = path => path == Leagues.path
            ? Task.FromException<HttpResponseMessage>(new TaskCanceledException())
            : Task.FromResult(FakeServer.CreateResponse("""{"data":{}}"""));
        Ask<ModelTO>(Leagues);
        driver.Run(5);
        Assert.Equal([Leagues.path, Calls.SignIn.CheckServer.path], server.questions.Select(request => request.path));
        Assert.Empty(modes);
    }

    [Fact]
    public void AllHeroesAreAvailableIfNoServerWasEverReached()
    {
        LoseServer();
        Assert.Null(Ask<AuthResponseTO>(Calls.SignIn.Authorize).data!.token);
        var profile = Ask<ProfileResponseTO>(Calls.Profile.Get, new ProfileRequestTO { updateMask = 64 }).data!;
        var heroes = Ask<HeroResponseTO>(Calls.Heroes.GetAll).data!.heroes!;
        Assert.NotEmpty(heroes);
        Assert.All(heroes, hero => Assert.True(hero.unlocked));
        Assert.Equal(heroes.Select(hero => hero.clientId), profile.heroes!.Select(hero => hero.clientId));
        var told = ServerTables.instance.heroes.data;
        ServerTables.instance.heroes.data = new() { heroes = heroes };
        Assert.Equal(heroes.Length, HeroSortOrder.GetAll().Length); // they can also be selected
        ServerTables.instance.heroes.data = told;
        Assert.Equal(1, Ask<TrophyRoadDataTO>(Calls.Leagues.GetSeason).data!.activeSeasonId);
        Assert.Equal("No Connection", Ask<ModelTO>(Calls.Heroes.Buy).error!.text);
        Assert.Equal(ErrorCode.TRANSPORT_ERROR, Ask<ModelTO>(Leagues).error!.code);
    }

    [Fact]
    public void CachedResponsesAreSeparateForEachAccount()
    {
        SignIn(1);
        server.Answer("""{"data":{"activeSeasonId":7}}""");
        Ask<TrophyRoadDataTO>(Calls.Leagues.GetSeason);
        server.Answer("""{"data":{"gold":111,"restoredFrom":5}}""");
        Ask<ProfileResponseTO>(Calls.Profile.Get, new ProfileRequestTO());
        server.Answer("""{"data":{"gems":5}}""");
        Ask<ProfileResponseTO>(Calls.Profile.Get, new ProfileRequestTO { updateMask = 32 });
        LoseServer();
        var known = Ask<ProfileResponseTO>(Calls.Profile.Get, new ProfileRequestTO { updateMask = 32 }).data!;
        Assert.Equal((111, 0), (known.gold, known.restoredFrom)); // the loss isn't reported twice
        Assert.True(((ProfileRequestMask)known.updateMask).Has(ProfileRequestMask.Resources));
        Assert.False(((ProfileRequestMask)known.updateMask).Has(ProfileRequestMask.Drops)); // the same rewards aren't won twice
        Assert.Equal(7, Ask<TrophyRoadDataTO>(Calls.Leagues.GetSeason).data!.activeSeasonId);

        OfflineManager.SetOfflineMode(false);
        SignIn(2);
        LoseServer();
        Assert.Equal(0, Ask<ProfileResponseTO>(Calls.Profile.Get, new ProfileRequestTO()).data!.gold);
    }

    /// <summary>A server could assign a new id to the player each time, which would fill the disk.</summary>
    [Fact]
    public void StoredDataOfEarlierPlayersIsDeleted()
    {
        SignIn(1);
        server.Answer("""{"data":{"gold":111}}""");
        Ask<ProfileResponseTO>(Calls.Profile.Get, new ProfileRequestTO());
        SignIn(2);
        SignIn(1);
        LoseServer();
        Assert.Equal(0, Ask<ProfileResponseTO>(Calls.Profile.Get, new ProfileRequestTO()).data!.gold);
    }

    [Fact]
    public void AStoredProfileNeverReplacesANewerOne()
    {
        Ask<ProfileResponseTO>(Calls.Profile.Get, new ProfileRequestTO());
        LoseServer();
        Assert.False(Ask<ProfileResponseTO>(Calls.Profile.Get, new ProfileRequestTO()).WithError());
        SocialUtils.player.SetInfo(new ProfileResponseTO { userId = 5 });
        Assert.True(Ask<ProfileResponseTO>(Calls.Profile.Get, new ProfileRequestTO()).WithError());
    }

    [Fact]
    public void ScreensThatNeedTheServerStayClosedOrLocked()
    {
        var shop = WindowSystem.Show<Shop>();
        Assert.NotNull(shop);
        LoseServer();
        driver.Run(1);
        Assert.IsType<NoInternetScreen>(WindowSystem.Current);
        Assert.Null(WindowSystem.Show<Shop>());
        Assert.True(OfflineManager.IsOfflineModeWithPopup());
        driver.Run(3);
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.Null(WindowSystem.Current); // the player doesn't have to wait there until the server is back
    }

    private void LoseServer()
    {
        server.Fail(new HttpRequestException(HttpRequestError.ConnectionError));
        OfflineManager.SetOfflineMode(true);
    }

    private void SignIn(int userId)
    {
        server.Answer($"{{\"data\":{{\"userId\":{userId}}}}}");
        Ask<AuthResponseTO>(Calls.SignIn.Authorize);
    }

    private ResponseData<T> Ask<T>(Call call, ModelTO? to = null)
    {
        ResponseData<T>? response = null;
        NetworkManager.instance.connector.Call<T>(call, to, received => response = received);
        driver.Run(0.1f);
        return response!;
    }

    private sealed class Shop : Container
    {
        public Shop() => supportOfflineModeToEnter = supportOfflineModeToExit = false;

        protected override void BuildLayout(UiBuilder ui) { }
    }

    private sealed class Match : MatchScreen
    {
        public override bool isRunning => false;

        protected override void BuildLayout(UiBuilder ui) { }
    }
}
