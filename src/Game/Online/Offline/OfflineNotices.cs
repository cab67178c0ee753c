using KX;
using Stage.Windows;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Online;

/// <summary>Shows the player that the server is missing, and keeps them from screens that don't work without it.</summary>
internal sealed class OfflineNotices
{
    private const float NoticeTime = 2.5f;

    private NoInternetScreen? sign, lockWindow;

    /// <summary>Shows for a moment that something isn't possible without the server.</summary>
    public static void ShowNoInternet()
    {
        if (Show(locked: true) is { } notice) Coroutines.RunWaitSeconds(() => notice.Hide(), NoticeTime, notice);
    }

    /// <summary>Returns whether a window may open. If the window needs the missing server, the player is told so.</summary>
    public static bool OnShowValidation(LayoutWindow window)
    {
        if (window is not Container { supportOfflineModeToEnter: false } || !OfflineManager.IsOfflineMode()) return true;
        ShowNoInternet();
        return false;
    }

    /// <summary>
    /// While the game is offline, shows a sign, and locks the current screen if it doesn't work without the server. Called repeatedly, because a new
    /// screen may need the lock, and the sign may have been closed.
    /// </summary>
    public void Update(bool isOffline)
    {
        if (isOffline)
        {
            if (sign is not { isOnScreen: true }) sign = Show(locked: false);
            if (WindowSystem.Current is Container { supportOfflineModeToExit: false } screen) lockWindow = Show(locked: true, () => screen.Hide());
        }
        else
        {
            sign?.Hide();
            lockWindow?.Hide();
        }
    }

    private static NoInternetScreen? Show(bool locked, Action? leave = null)
        => WindowSystem.Show<NoInternetScreen>(screen => screen.OnParametersPass(locked, leave));
}
