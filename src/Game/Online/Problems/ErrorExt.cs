using KX.Content;
using Stage.Texts;
using Stage.Windows;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Online;

public static class ErrorExt
{
    /// <summary>
    /// Whether the server hasn't answered, or its response was lost. In both cases it is unknown whether the server has received the call.
    /// </summary>
    public static bool IsSilence(this ErrorCode code) => code is ErrorCode.TIMEOUT or ErrorCode.TRANSPORT_ERROR;

    /// <summary>
    /// Returns the text that explains a server's error to the player. A server can choose a text by an <see cref="ErrorKey"/>. If the game doesn't
    /// know this key, it uses the general text for the error code.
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
    public static void Tell(this Error error)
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
