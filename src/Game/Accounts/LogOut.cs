using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.UI.Popups;

namespace VL2.Accounts;

/// <summary>Logs out a player with a registered account, so that others can use the computer.</summary>
internal static class LogOut
{
    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "LogOut|Question", text = "LogOut|Text", buttonOk = "Account|LogOut", buttonCancel = "Common|Cancel",
    };

    /// <summary>
    /// Asks the player to confirm the logout, and shows the user name that they need to log in again. Offline they can't log out, because they
    /// couldn't log in again.
    /// </summary>
    public static void Ask()
    {
        if (!OfflineManager.IsOfflineModeWithPopup()) WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.textParameters = [ChosenServer.userName];
            popup.OnParametersPass(question, Go);
        });
    }

    private static void Go()
    {
        NetworkManager.LogOut();
        if (ChosenServer.address is { } server) ServerIdentity.Keep(server); // without a player, it couldn't be added later
        ChosenServer.ForgetPlayer();
        ChosenServer.SignOutElsewhere();
        DefaultName.Forget();
        OfflineManager.instance.responses.ForgetPlayer();
        GameManager.FullRestart();
    }
}
