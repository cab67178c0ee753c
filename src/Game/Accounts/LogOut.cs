using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.UI.Popups;

namespace VL2.Accounts;

/// <summary>Logs out whoever has entered by a name, so that several people can share a computer.</summary>
internal static class LogOut
{
    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "LogOut|Question", text = "LogOut|Text", buttonOk = "Account|LogOut", buttonCancel = "Common|Cancel",
    };

    /// <summary>Asks first, since whoever doesn't know how to come back should hear it before. Without the server nobody could.</summary>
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
        ChosenServer.access = null;
        ChosenServer.userName = "";
        OfflineManager.instance.answers.ForgetPlayer();
        GameManager.FullRestart();
    }
}
