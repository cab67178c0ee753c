using System.Collections;
using KX;
using Stage.Windows;
using VL2.Managers;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Online;

/// <summary>Tells the player that the server's data was damaged and replaced by an older copy. The notice appears at most once per start.</summary>
internal sealed class DataLossNotice : BaseManager<DataLossNotice>
{
    private bool wasShown;

    /// <param name="restoredFrom">The time of the last change that the copy contains, in milliseconds since 1970.</param>
    public void Show(long restoredFrom)
    {
        if (wasShown) return;
        wasShown = true;
        Coroutines.Run(ShowInTime(restoredFrom), this);
    }

    /// <summary>Shows the notice once the game is loaded and no match is running.</summary>
    private static IEnumerator ShowInTime(long restoredFrom)
    {
        while (!GameManager.IsGameLoaded() || WindowSystem.IsOpen<MatchScreen>()) yield return null;
        var time = TimeManager.DateTimeToText(TimeManager.JavaTimeStampToDateTime(restoredFrom));
        WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, "Start|Restored", time))?.opensByItself = true;
    }
}
