using KX;
using Stage.Windows;
using VL2.Online;
using VL2.Tutorials;
using VL2.UI.Popups;

namespace VL2.Menu;

/// <summary>Asks players once whether they really want to play online before they have won the first battle, which teaches the game.</summary>
internal static class TutorialReminder
{
    private const string AskedKey = "Temp.FirstMultiplayerWithoutTutorial";

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "MainMenu|UntaughtTitle", text = "MainMenu|UntaughtText", buttonOk = "MainMenu|ToOthers", buttonCancel = "Common|Later",
    };

    /// <param name="onDone">Continues to the online match. Called after the player's confirmation, or at once if none is needed.</param>
    public static void Ask(Action onDone)
    {
        if (OfflineManager.IsOfflineMode() || !FirstStartManager.needsFirstBattle || PlayerPrefs.GetBool(AskedKey, false))
        {
            onDone();
            return;
        }
        PlayerPrefs.SetBool(AskedKey, true);
        WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(question, onDone));
    }
}
