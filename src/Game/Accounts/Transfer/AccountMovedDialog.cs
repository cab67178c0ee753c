using System.Collections;
using KX;
using Stage.Windows;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI.Popups;
using static VL2.UI.Popups.RequestPopupScreen;

namespace VL2.Accounts;

/// <summary>
/// Asks how to continue on this device after the player was transferred to another one. The player can start over with a new account, or reactivate
/// the old one. Starting over is recommended only once the transfer is complete.
/// </summary>
internal static class AccountMovedDialog
{
    /// <summary>The error if the transfer is complete.</summary>
    public const string Completed = nameof(ErrorKey.Moved);

    /// <summary>The error if the other device has fetched the player's data, but hasn't confirmed the transfer.</summary>
    public const string Unconfirmed = nameof(ErrorKey.Fetched);

    public static bool Is(Error error) => error.key is Completed or Unconfirmed;

    public static IEnumerator Ask(Error error)
    {
        var question = new AsyncRequestOperation<Buttons>(onAnswer => Show(error.key!, onAnswer));
        yield return question.WaitActive();
        if (question.answer == Buttons.None) yield break; // the next attempt to sign in repeats the question
        var back = error.key == Unconfirmed ? Buttons.Button2 : Buttons.Button1;
        if (question.answer == back) DeviceSignIn.reclaimsAccount = true;
        else
        {
            DeviceSecret.Set(DeviceSecret.Make());
            LocalAccountCleanup.Begin();
        }
    }

    /// <summary>Shows the question. The second button is the recommended one.</summary>
    public static void Show(string state, Action<Buttons> onAnswer) => WindowSystem.Show<RequestPopupScreen>(popup =>
    {
        const Buttons Both = Buttons.Button1 | Buttons.Button2;
        if (state == Completed) popup.OnParametersPass(Both, "Moved|Title", "Moved|Text", "Moved|Back", "Moved|Anew", onAnswer);
        else popup.OnParametersPass(Both, "Fetched|Title", "Fetched|Text", "Moved|Anew", "Moved|Back", onAnswer);
    });
}
