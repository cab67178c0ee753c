using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Online;
using VL2.User;

namespace VL2.Gallery.Scenes;

internal static class SettingsScenes
{
    [GalleryScene("screens/settings/device")]
    public static void OpenDevice() => Open(0);

    [GalleryScene("screens/settings/battle")]
    public static void OpenBattle() => Open(1);

    [GalleryScene("screens/settings/keys")]
    public static void OpenKeys() => Open(SettingsScreen.KeysTab);

    [GalleryScene("screens/settings/account")]
    public static void OpenAccount()
    {
        AccountScenes.SignIn();
        Open(SettingsScreen.AccountTab);
    }

    [GalleryScene("screens/settings/password")]
    public static void OpenPassword()
    {
        (ChosenServer.access, ChosenServer.userName) = ("known", Localization.language == "ru" ? "Дудочник" : "Hedgehog");
        Open(SettingsScreen.PasswordTab);
        (ChosenServer.access, ChosenServer.userName) = (null, "");
    }

    [GalleryScene("screens/credits")]
    public static void OpenCredits()
    {
        DatabaseManager.LoadIfNeeded();
        WindowSystem.Show<CreditsScreen>();
    }

    private static void Open(int tab)
    {
        DatabaseManager.LoadIfNeeded();
        UsersManager.instance.settings.fullscreen = Screen.isFullScreen; // the gallery stays as it is
        WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(tab));
    }
}
