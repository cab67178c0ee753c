using KX.Content;
using Stage.Windows;
using VL2.Managers;
using VL2.UI.Popups;

namespace VL2.Online;

/// <summary>The way out for whoever plays on somebody else's server when that is gone: their own machine, at once.</summary>
public static class HomeOffer
{
    /// <param name="news">What has happened.</param>
    public static void Show(LocalizationKey news) => WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(new()
    {
        header = "Problem|NoServer", text = news, buttonOk = "Server|PlayHere", buttonCancel = "Server|Wait",
    }, PlayHere));

    /// <summary>The game begins anew there.</summary>
    public static void PlayHere()
    {
        ChosenServer.address = null;
        GameManager.FullRestart();
    }
}
