using KX;
using Stage.Windows;
using VL2.Online;
using VL2.Tutorials;
using VL2.UI.Popups;

namespace VL2.Menu;

/// <summary>Asks players who want to play online, but haven't won the first battle, whether they want to learn the game first.</summary>
internal static class UntaughtPlayers
{
    private const string AskedKey = "Temp.FirstMultiplayerWithoutTutorial";

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "MainMenu|UntaughtTitle", text = "MainMenu|UntaughtText", buttonOk = "MainMenu|ToOthers", buttonCancel = "Common|Later",
    };

    /// <param name="goOn">Continues to the online match. Called immediately if the question isn't needed or was asked before.</param>
    public static void Ask(Action goOn)
    {
        if (OfflineManager.IsOfflineMode() || !FirstStartManager.needsFirstBattle || PlayerPrefs.GetBool(AskedKey, false))
        {
            goOn();
            return;
        }
        PlayerPrefs.SetBool(AskedKey, true);
        WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(question, goOn));
    }
}
