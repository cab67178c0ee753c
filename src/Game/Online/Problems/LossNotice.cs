using System.Collections;
using KX;
using Stage.Windows;
using VL2.Managers;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Online;

/// <summary>
/// Tells the player that the server's store was damaged, so that it went back to its last good copy. The server says so only once, when
/// it next tells of them. Whatever it says, the player hears it once after a start.
/// </summary>
internal sealed class LossNotice : BaseManager<LossNotice>
{
    private bool isTold;

    /// <param name="restoredFrom">When the copy was made, in milliseconds since 1970. What is newer is lost.</param>
    public void Show(long restoredFrom)
    {
        if (isTold) return;
        isTold = true;
        Coroutines.Run(ShowInTime(restoredFrom), this);
    }

    /// <summary>Shows the notice, but not before there is a menu, and not in the middle of a match.</summary>
    private static IEnumerator ShowInTime(long restoredFrom)
    {
        while (!GameManager.IsGameLoaded() || WindowSystem.IsOpen<MatchScreen>()) yield return null;
        var time = TimeManager.DateTimeToText(TimeManager.JavaTimeStampToDateTime(restoredFrom));
        WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, "Start|Restored", time))?.isUnasked = true;
    }
}
