using Game.Tests.Online;
using Stage.Windows;
using VL2.Heroes;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Heroes;

/// <summary>Heroes are there also for those who have never had a server.</summary>
public sealed class UnheardHeroTests : OnlineTest<PlayedServer>
{
    [Fact]
    public void TheirPagesTellOnlyWhatIsKnown()
    {
        OfflineManager.SetOfflineMode(true);
        NetworkManager.GetProfile(answer => SocialUtils.GetActive().SetLocalProfile(answer.data!), ProfileRequestMask.Full);
        driver.Run(1);
        WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, heroId: 1));
        driver.Settle();
        Assert.DoesNotContain("Training", driver.Dump()); // an empty tree
        driver.Click("Details");
        driver.Settle();
        Assert.Contains("Stand Fast", driver.Dump());
        Assert.DoesNotContain("level 0", driver.Dump());
    }
}
