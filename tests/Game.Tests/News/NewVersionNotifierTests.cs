using Game.Tests.Online;
using KX.Engine;
using Stage.Windows;
using VL2.Menu;
using VL2.News;
using VL2.Notifications;
using VL2.ServerApi;
using VL2.User;

namespace Game.Tests.News;

public sealed class NewVersionNotifierTests : NewcomerTest
{
    private const string News = "There is a newer version of the game: 9.0.1";

    [Fact]
    public void NewerVersionIsAnnouncedOnceAndShownInSettings()
    {
        NewVersionNotifier.instance.InitializeAfterAuth(null);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Assert.DoesNotContain("newer version", Look()); // the server has the same version
        Renew();
        Assert.Contains(News, Look());
        driver.Run(10);
        Renew(); // as after a restart
        Assert.DoesNotContain(News, Look());

        WindowSystem.Show<SettingsScreen>();
        driver.Settle();
        driver.Find($"Velmora {ProductInfo.Release}. Newest: 9.0.1");
    }

    private void Renew()
    {
        player.SetInfo(new() { userId = player.serverUserId, updateMask = (long)ProfileRequestMask.None });
        driver.Run(0.1f);
        player.SetInfo(new() { userId = player.serverUserId, updateMask = (long)ProfileRequestMask.None, versionAvailable = "9.0.1" });
        driver.Run(0.1f);
    }

    private string Look()
    {
        NotificationsManager.instance.UpdateTick(0);
        driver.Run(1);
        return driver.Dump();
    }
}
