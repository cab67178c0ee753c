using System.Collections;
using KX;
using Stage.Windows;
using VL2.Managers;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Online;

/// <summary>
/// Tells the player that the server's store was damaged, so that it went back to its last good copy. The server says so only once, when
/// it next tells of them.
/// </summary>
internal static class LossNotice
{
    /// <param name="restoredFrom">When the copy was made, in milliseconds since 1970. What is newer is lost.</param>
    public static void Show(long restoredFrom) => Coroutines.Run(ShowInTime(restoredFrom), GameManager.instance);

    /// <summary>Shows the notice, but not before there is a menu, and not in the middle of a match.</summary>
    private static IEnumerator ShowInTime(long restoredFrom)
    {
        while (!GameManager.IsGameLoaded() || WindowSystem.IsOpen<MatchScreen>()) yield return null;
        var time = TimeManager.DateTimeToText(TimeManager.JavaTimeStampToDateTime(restoredFrom));
        WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, "Start|Restored", time));
    }
}
