using Stage.Drawing;
using Stage.Windows;
using VL2.Online;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>Offers matches on this machine: nobody can meet others without a server, but everybody can play.</summary>
internal static class WaysWithoutServer
{
    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Problem|NoServer", text = "Server|OwnGone", buttonOk = "MainMenu|FreePlay", buttonCancel = "Server|Wait",
    };

    public static void Show(Pictures pictures)
    {
        if (ChosenServer.address != null) HomeOffer.Show("Server|Gone");
        else WindowSystem.Show<ConfirmationPopupScreen>(popup
            => popup.OnParametersPass(question, () => WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures))));
    }
}
