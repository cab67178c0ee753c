using Game.Tests.Online;
using KX;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Menu;
using VL2.Notifications;
using VL2.UI.Popups;

namespace Game.Tests.Notifications;

public sealed class SaveErrorNotifierTests : OnlineTest<FakeServer>
{
    [Fact]
    public void FailedSavingIsReportedOnce()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        PlayerPrefs.SaveAndWait(); // an earlier test's changes may still be being saved
        var obstacle = Directory.CreateDirectory(Path.Combine(DataFolder.Path, "CacheDataV2", "manifest_lock")); // a folder where a file belongs
        for (var i = 0; i < 3; i++)
        {
            PlayerPrefs.SetInt("SaveErrorNotifier.Test", i);
            PlayerPrefs.SaveAndWait();
        }
        SaveErrorNotifier.instance.UpdateTick(0);
        driver.Run(1);
        obstacle.Delete();
        PlayerPrefs.SaveAndWait();
        Assert.Equal(Localization.Get("Problem|NothingSaved"), Assert.Single(WindowSystem.Windows.OfType<InfoScreen>()).Get<TextComponent>()!.text);
    }
}
