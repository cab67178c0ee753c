using Game.Tests.Online;
using Stage.Windows;
using VL2.Heroes;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Heroes;

/// <summary>Heroes are also there for players who have never connected to a server.</summary>
public sealed class HeroesWithoutServerTests : OnlineTest<FakeServer>
{
    [Fact]
    public void OfflineHeroPagesHideUnknownData()
    {
        OfflineManager.SetOfflineMode(true);
        NetworkManager.GetProfile(response => SocialUtils.GetActive().SetLocalProfile(response.data!), ProfileRequestMask.Full);
        driver.Run(1);
        WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, heroId: 1));
        driver.Settle();
        Assert.DoesNotContain("Training", driver.Dump()); // the skill tree would be empty
        driver.Click("Details");
        driver.Settle();
        Assert.Contains("Stand Fast", driver.Dump());
        Assert.DoesNotContain("level 0", driver.Dump());
    }
}
