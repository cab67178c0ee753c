using KX.Engine;
using Stage.Windows;
using VL2.Accounts;
using VL2.Managers;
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
    public static void OpenPassword() => AccountScenes.AsMember(() => Open(SettingsScreen.PasswordTab));

    /// <summary>The account of a player who can log out, so that others can use this computer.</summary>
    [GalleryScene("screens/settings/log-out")]
    public static void OpenAccountOfMember() => AccountScenes.AsMember(OpenAccount);

    [GalleryScene("screens/account/log-out")]
    public static void LeaveForOthers() => AccountScenes.AsMember(LogOut.Ask);

    [GalleryScene("screens/credits")]
    public static void OpenCredits() => WindowSystem.Show<CreditsScreen>();

    private static void Open(int tab)
    {
        UsersManager.instance.settings.fullscreen = Screen.isFullScreen; // so that opening the settings doesn't switch full screen on or off
        WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(tab));
    }
}
