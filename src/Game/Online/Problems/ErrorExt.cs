using KX.Content;
using Stage.Texts;
using Stage.Windows;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Online;

public static class ErrorExt
{
    /// <summary>Whether the server has said nothing, or its answer was lost: nobody knows whether it has heard of the call.</summary>
    public static bool IsSilence(this ErrorCode code) => code is ErrorCode.TIMEOUT or ErrorCode.TRANSPORT_ERROR;

    /// <summary>
    /// The text that tells a player what the server has refused. The server can name one by an <see cref="ErrorKey"/>; a game that doesn't know it
    /// says what errors of that kind have in common.
    /// </summary>
    public static LocalizationKey GetLocalizationKey(this Error error)
    {
        LocalizationKey own = $"Errors|{error.key?.Replace('.', '|')}";
        return Localization.Has(own) ? own : $"Errors|{(Enum.IsDefined(error.code) ? error.code : ErrorCode.UNKNOWN)}";
    }

    /// <summary>
    /// Tells the player of an error in a window. Where another version of the game is needed, and the server knows a page that has it, the window
    /// leads there.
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
