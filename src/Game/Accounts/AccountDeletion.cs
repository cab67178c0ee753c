using Stage.Texts;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.UI.Popups;

namespace VL2.Accounts;

/// <summary>Deletes the player's account after a confirmation.</summary>
internal static class AccountDeletion
{
    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Farewell|Question", text = "Farewell|Warning", buttonOk = "Farewell|Delete", buttonCancel = "Common|Cancel",
    };

    public static void Ask()
    {
        if (!OfflineManager.IsOfflineModeWithPopup()) WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.textParameters = [SocialUtils.player.userName];
            popup.OnParametersPass(question, ChosenServer.access == null ? () => Delete() : AskPassword);
        });
    }

    /// <summary>Asks for the password, so that access to the device isn't sufficient to delete a registered account.</summary>
    private static void AskPassword() => WindowSystem.Show<InputFieldScreen>(prompt =>
    {
        prompt.OnParametersPass(Localization.Get("Farewell|Password"), Localization.Get("Login|Password"), isSecret: true);
        prompt.SetCallback((password, _) => Delete(password));
    });

    private static void Delete(string? password = null)
    {
        Loader.Show();
        NetworkManager.DeleteAccount(response => Loader.Hide(() =>
        {
            if (response.error == null) LocalAccountCleanup.Begin();
            else response.error.ShowToPlayer();
        }), password);
    }
}
