using KX;
using Stage.Windows;
using VL2.UI.Popups;

namespace VL2.Online;

/// <summary>
/// In a home network computers get new addresses from time to time, and friends shall find there what they have won. Only they can say that it's
/// the same server: another one that claimed to be it would get what proves who they are.
/// </summary>
public static class MovedServer
{
    private const string FirstAddressKey = "Server.First.";

    /// <summary>By this the server has got to know the player.</summary>
    public static string GetFirstAddress(Uri server) => PlayerPrefs.GetString(FirstAddressKey + server.Authority, server.Authority);

    /// <param name="address">Where the player wants to go; null for their own machine.</param>
    /// <param name="go">Called when they have answered, at once if there is nothing to ask.</param>
    public static void Ask(Uri? address, Action go)
    {
        if (address == null || IsKnown(address) || ChosenServer.userName != "" || ChosenServer.lastAddress is not { } last || !IsKnown(last))
        {
            go();
            return;
        }
        WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.textParameters = [last.Authority];
            popup.OnParametersPass(new()
            {
                header = "Server|Moved", text = "Server|MovedText", buttonOk = "Server|Same", buttonCancel = "Server|Other",
            }, () =>
            {
                PlayerPrefs.SetString(FirstAddressKey + address.Authority, GetFirstAddress(last));
                go();
            }, go);
        });
    }

    private static bool IsKnown(Uri server) => StoredAnswers.Has(server) || PlayerPrefs.HasKey(FirstAddressKey + server.Authority);
}
