using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.User;

/// <summary>
/// Shows the keyboard shortcuts, and lets the player change those for battles. While a gamepad is used, its buttons are shown instead.
/// </summary>
internal sealed class KeyBindingsComponent : WindowComponent
{
    private const float ColumnWidth = 320, NarrowColumn = 250, KeyWidth = 84;

    /// <summary>The shortcuts for replays and spectators, which are fixed.</summary>
    private static readonly (Key key, PadButton button, LocalizationKey title)[] watching =
    [
        (Key.Space, PadButton.South, "Replay|Pause"), (Key.Up, PadButton.Up, "Keys|Faster"), (Key.Down, PadButton.Down, "Keys|Slower"),
        (Key.Left, PadButton.Left, "Keys|Earlier"), (Key.Right, PadButton.Right, "Keys|Later"), (Key.Digit1, PadButton.RightShoulder, "Keys|Side"),
        (Key.O, PadButton.West, "Replay|Orders"), (Key.Backspace, PadButton.Back, "Replay|Leave"),
    ];

    private readonly TextComponent mouse;
    private readonly TextComponent news;
    private readonly KeyboardComponent keyboard;

    /// <summary>
    /// Explains how to send armies from several buildings with the mouse. The text is below the keys, so that the keys stay visible if the interface
    /// is enlarged.
    /// </summary>
    private readonly TextComponent several;
    private readonly WindowObject buttons;

    /// <param name="player">The player whose cards are shown on the keys; null outside battles.</param>
    public KeyBindingsComponent(UiBuilder ui, Player? player)
    {
        mouse = ui.Text("Keys|Mouse");
        news = ui.Text("Keys|How");
        keyboard = new KeyboardComponent(ShowMessage, player);
        several = ui.Text("Keys|Several");
        buttons = ui.Columns(ColumnWidth,
            ui.Column([.. Rows(Hotkeys.percentActions), .. Rows(Hotkeys.upgradeActions)]),
            ui.Column(Rows(Hotkeys.skillActions)),
            ui.Column([.. Rows(Hotkeys.emotionActions), Fixed(Key.Escape, PadButton.East, "Keys|Back")]));
        Add(ui.Panel(mouse, news, keyboard, several, buttons, ui.Text("Keys|Watching", TextRole.Strong),
            ui.Columns(NarrowColumn, [.. watching.Select(item => Fixed(item.key, item.button, item.title))])));

        WindowObject[] Rows(InputAction[] actions)
            => [.. actions.Where(action => !InputActionPicture.IsToCome(action)).Select(action => Row(KeyPrompt.InList(action), $"Keys|{action}"))];

        WindowObject Fixed(Key key, PadButton button, LocalizationKey title) => Row(KeyPrompt.InList(key, button), title);

        WindowObject Row(KeyPrompt prompt, LocalizationKey title)
            => ui.Row(prompt.MinWidth(KeyWidth).Align(Align.Start, Align.Center), ui.Text(title).Grow());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        buttons.active = LastInputDevice.current == InputDevice.Gamepad;
        mouse.active = news.active = keyboard.active = several.active = !buttons.active;
    }

    /// <summary>Shows a message; null for the explanation of how to change keys.</summary>
    private void ShowMessage(Func<string>? text)
    {
        if (text != null) news.SetText(text);
        else news.SetText("Keys|How");
    }
}
