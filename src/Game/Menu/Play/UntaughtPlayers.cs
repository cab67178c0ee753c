using KX;
using Stage.Windows;
using VL2.Online;
using VL2.Tutorials;
using VL2.UI.Popups;

namespace VL2.Menu;

/// <summary>Asks whoever goes to meet others, but hasn't won the first battle, whether they don't want to learn how to play before.</summary>
internal static class UntaughtPlayers
{
    private const string AskedKey = "Temp.FirstMultiplayerWithoutTutorial";

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "MainMenu|UntaughtTitle", text = "MainMenu|UntaughtText", buttonOk = "MainMenu|ToOthers", buttonCancel = "Common|Later",
    };

    /// <param name="goOn">Leads to the others. It is called at once if there is nothing to ask: nobody is asked twice.</param>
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
