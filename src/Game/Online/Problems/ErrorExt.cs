using KX.Content;
using Stage.Texts;
using Stage.Windows;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Online;

public static class ErrorExt
{
    /// <summary>Whether no valid response has arrived. The server may have received the call nevertheless.</summary>
    public static bool IsNoResponse(this ErrorCode code) => code is ErrorCode.TIMEOUT or ErrorCode.TRANSPORT_ERROR;

    /// <summary>
    /// Returns the text that explains an error to the player. This is the text for the error's key if there is one, otherwise the general text for
    /// the error's code.
    /// </summary>
    public static LocalizationKey GetLocalizationKey(this Error error)
    {
        LocalizationKey own = $"Errors|{error.key?.Replace('.', '|')}";
        return Localization.Has(own) ? own : $"Errors|{(Enum.IsDefined(error.code) ? error.code : ErrorCode.UNKNOWN)}";
    }

    /// <summary>
    /// Shows an error in a window. If the player needs another version of the game, and the server has sent the address of a web page for it, the
    /// window links to this page.
    /// </summary>
    public static void ShowToPlayer(this Error error)
    {
        var text = error.GetLocalizationKey();
        if (error.code != ErrorCode.NEED_CLIENT_UPGRADE || !WebLink.CanFollow(error.obj))
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, text));
        else WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(new()
        {
            header = "Problem|Update", text = text, buttonOk = "Problem|Get", buttonCancel = "Common|Ok",
        }, () => WebLink.Follow(error.obj)));
    }
}
