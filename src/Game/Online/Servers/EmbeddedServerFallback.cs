using KX.Content;
using Stage.Windows;
using VL2.Managers;
using VL2.UI.Popups;

namespace VL2.Online;

/// <summary>
/// Offers players on somebody else's server to continue on their own machine when the server is gone. The offer closes when the server is back.
/// </summary>
public static class EmbeddedServerFallback
{
    /// <param name="news">The text that explains what has happened to the server.</param>
    /// <param name="onReturn">Called when the server is back before the player has answered.</param>
    public static LayoutWindow? Show(LocalizationKey news, Action? onReturn = null) => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        popup.OnParametersPass(new()
        {
            header = "Problem|NoServer", text = news, buttonOk = "Server|PlayHere", buttonCancel = "Server|Wait",
        }, RestartAtHome);
        popup.WhileShown(() => OfflineManager.onModeChanged += Follow, () => OfflineManager.onModeChanged -= Follow);

        void Follow(bool isOffline)
        {
            if (isOffline) return;
            popup.Hide();
            onReturn?.Invoke();
        }
    });

    /// <summary>Restarts the game on the player's own server.</summary>
    public static void RestartAtHome()
    {
        ChosenServer.address = null;
        GameManager.FullRestart();
    }
}
