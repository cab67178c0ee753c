using Game.Tests.Online;
using Stage.Windows;
using VL2.Links;
using VL2.Menu;
using VL2.Online;
using VL2.People;
using VL2.UI.Popups;

namespace Game.Tests.Links;

public sealed class DeepLinkManagerTests : NewcomerTest
{
    public DeepLinkManagerTests() => ChosenServer.own = server;

    public override void Dispose()
    {
        ChosenServer.own = null;
        DeepLinkManager.instance.Destroy();
        base.Dispose();
    }

    [Fact]
    public void ALinkWaitsUntilThePlayerIsAtHome()
    {
        DeepLinkManager.OnDeepLink($"{GameLink.To(LinkedPage.Profile, server.Invite())}");
        Tick();
        Assert.False(WindowSystem.IsOpen<ProfilePopupScreen>());
        GoHome();
        Assert.True(WindowSystem.IsOpen<ProfilePopupScreen>());
    }

    [Fact]
    public void NobodyComesToAnotherServerUnasked()
    {
        GoHome();
        DeepLinkManager.OnDeepLink("velmora://profile/7?on=castle:4670");
        Tick();
        Assert.Contains("castle:4670", driver.Dump());
        driver.Click("Stay here");
        Tick();
        Assert.Null(ChosenServer.address);
        Assert.False(WindowSystem.IsOpen<ProfilePopupScreen>() || WindowSystem.IsOpen<ConfirmationPopupScreen>());
    }

    private void GoHome()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Tick();
    }

    private void Tick()
    {
        DeepLinkManager.instance.UpdateTick(0);
        driver.Settle();
    }
}
