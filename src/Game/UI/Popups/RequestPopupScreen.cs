/*
 * Asks the player something with one or two buttons and passes the answer to a callback.
 * OnParametersPass only stores the values, and OnInit puts them into the components, so the
 * parameters have to come first. A pressed button reports through Answer, and closing the popup in
 * another way reports None through OnHideEnd.
 */
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

/// <summary>Shows a message or question, and reports which button was pressed.</summary>
public sealed class RequestPopupScreen : Container
{
    private const float Width = 560;

    private Buttons buttons;
    private LocalizationKey keyHeader;
    private LocalizationKey keyContent;
    private LocalizationKey keyButton1;
    private LocalizationKey keyButton2;
    private Action<Buttons> callback = null!;
    /// <summary>
    /// Stays None until a button is pressed, which is how OnHideEnd knows that nothing has been
    /// reported yet.
    /// </summary>
    private Buttons answer;
    private TextComponent header = null!, content = null!;
    private ButtonComponent first = null!, second = null!;

    /// <summary>
    /// As flags, the values also describe which buttons are visible: Button1 | Button2 is 3 and
    /// shows both. The callback gets a single flag or None.
    /// </summary>
    [Flags]
    public enum Buttons
    {
        /// <summary>The popup was closed without a button.</summary>
        None = 0,
        Button1 = 1,
        Button2 = 2,
    }

    /// <summary>The recommended button.</summary>
    private ButtonComponent last => buttons.HasFlag(Buttons.Button2) ? second : first;

    /// <param name="buttons">The visible buttons.</param>
    public void OnParametersPass(
        Buttons buttons, LocalizationKey keyHeader, LocalizationKey keyContent, LocalizationKey keyButton1, LocalizationKey keyButton2,
        Action<Buttons> callback)
    {
        (this.buttons, this.keyHeader, this.keyContent) = (buttons, keyHeader, keyContent);
        (this.keyButton1, this.keyButton2, this.callback) = (keyButton1, keyButton2, callback);
    }

    public override WindowObject? GetNavigationDefault() => last;

    public override void OnInit()
    {
        base.OnInit();
        header.SetText(keyHeader);
        content.SetText(keyContent);
        SetButton(first, Buttons.Button1, keyButton1);
        SetButton(second, Buttons.Button2, keyButton2);
        // With both buttons visible this is the second one, and with Button1 alone it is the
        // first.
        last.kind = ButtonKind.Next;
    }

    public override void OnHideEnd()
    {
        base.OnHideEnd();
        if (answer == Buttons.None) callback(Buttons.None);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, header = ui.Text(default, TextRole.Heading), content = ui.Text().Margin((0, 0, 0, Theme.smallGap)),
            ui.Centered(first = ui.Button(), second = ui.Button()));
        ui.Module(new BackgroundCloseable());
    }

    private void SetButton(ButtonComponent button, Buttons flag, LocalizationKey text)
    {
        button.active = buttons.HasFlag(flag);
        button.SetText(text);
        button.SetCallback(() => Answer(flag));
    }

    private void Answer(Buttons pressed)
    {
        // Has to be set before the popup hides, or OnHideEnd could report None in addition to the
        // pressed button.
        answer = pressed;
        Hide();
        callback(pressed);
    }
}
