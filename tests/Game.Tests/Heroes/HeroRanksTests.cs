using Game.Tests.Online;
using Stage.Windows;
using VL2.Heroes;
using VL2.Menu;
using VL2.ServerApi;

namespace Game.Tests.Heroes;

/// <summary>A hero's new rank is announced once, in the main menu.</summary>
public sealed class HeroRanksTests : NewcomerTest
{
    [Fact]
    public void NewRankIsAnnouncedOnceAndLeadsToHero()
    {
        OpenFromStart(FeatureId.PlayerLevel); // beginners only see their leader
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        HeroRankNotifier.instance.InitializeAfterAuth(null);
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);

        Walk(to: 200);
        Assert.Contains("Icewright has reached rank 2", driver.Dump());
        driver.Click("See what is new");
        driver.Settle();
        Assert.IsType<HeroMainScreen>(WindowSystem.Current);
        Assert.Contains("selector \"Icewright\"", driver.Dump());
        WindowSystem.Find<HeroMainScreen>()!.Hide();
        Walk(to: 250);
        HeroRankNotifier.instance.Destroy(); // the next start
        HeroRankNotifier.instance.InitializeAfterAuth(null);
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    private void Walk(int to)
    {
        server.Change(player.serverUserId, person => person.heroes.Find(hero => hero.clientId == 2)!.roadPoints = to);
        player.Refresh(ProfileRequestMask.Heroes);
        driver.Run(2);
    }
}
