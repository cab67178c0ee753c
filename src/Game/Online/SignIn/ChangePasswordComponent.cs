/*
 * Shows a form for the old password and the new one typed twice, and sends the change to the
 * server. The constructor chains the fields, so that submitting one selects the next, and
 * submitting the last presses the button. Change checks the new password on this machine before it
 * calls NetworkManager, and OnAnswer shows the outcome. Both report through the same result line,
 * hidden until there is a message.
 */
using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>Lets the player change their password on the server.</summary>
public sealed class ChangePasswordComponent : WindowComponent
{
    private const float Width = 520;

    private readonly InputFieldComponent old, next, again;
    private readonly TextComponent result;
    private readonly ButtonComponent change;

    public ChangePasswordComponent(UiBuilder ui)
    {
        var text = ui.Text();
        text.SetText("Password|Text", ChosenServer.userName);
        (old, next, again) = (Field("Password|Old"), Field("Password|New"), Field("Password|Again"));
        (result, change) = (ui.Text(), ui.NextButton("Password|Change"));
        result.active = false;
        old.Submitted += () => WindowInput.Select(next);
        next.Submitted += () => WindowInput.Select(again);
        again.Submitted += () => change.OnClick();
        change.SetCallback(Change);
        Add(ui.Panel(ui.Column(text, old, next, again, result, ui.Centered(change)).Width(Width).Align(Align.Center)));

        InputFieldComponent Field(LocalizationKey key)
        {
            var field = ui.InputField(key);
            field.isSecret = true;
            return field;
        }
    }

    /// <summary>
    /// Checks a new password that the player has typed twice, because they can't see it while typing. Returns the key of the error text; null if the
    /// password is valid.
    /// </summary>
    internal static string? FindError(string next, string again)
        => next.Length < Constants.MinPasswordLength ? "Errors|PasswordShort" : next != again ? "Password|Different" : null;

    private void Change()
    {
        // The length is checked first, so two entries that are both too short and different give
        // "Errors|PasswordShort". Nothing is sent then.
        if (FindError(next.text, again.text) is { } error) ShowMessage(error, Theme.badInk);
        else
        {
            result.active = false;
            // The button stays disabled until OnAnswer, which enables it after success and failure
            // alike.
            change.SetDisabled();
            NetworkManager.ChangePassword(old.text, next.text, OnAnswer);
        }
    }

    private void OnAnswer(Error? error)
    {
        change.SetEnabled();
        if (error != null)
        {
            ShowMessage(error.GetLocalizationKey(), Theme.badInk);
            return;
        }
        // Only success empties the fields; after an error the typed text stays for another
        // attempt.
        old.text = next.text = again.text = "";
        ShowMessage("Password|Changed", Theme.goodInk);
    }

    private void ShowMessage(LocalizationKey key, Color color)
    {
        result.SetText(key);
        (result.color, result.active) = (color, true);
    }
}
