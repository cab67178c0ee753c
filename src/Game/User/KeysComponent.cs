using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using Action = VL2.Database.Input.Action;

namespace VL2.User;

/// <summary>
/// Every key that does something in a battle, or the buttons of a gamepad for who plays with one: how many soldiers go, what a
/// building becomes, the skills and the emotions. The keys can be changed here.
/// </summary>
internal sealed class KeysComponent : WindowComponent
{
    private const float ColumnWidth = 320, KeyWidth = 84;

    /// <summary>For past matches and those of others. These stay as they are.</summary>
    private static readonly (Key key, PadButton button, LocalizationKey title)[] watching =
    [
        (Key.Space, PadButton.South, "Replay|Pause"), (Key.Up, PadButton.Up, "Keys|Faster"), (Key.Down, PadButton.Down, "Keys|Slower"),
        (Key.Left, PadButton.Left, "Keys|Earlier"), (Key.Right, PadButton.Right, "Keys|Later"), (Key.Digit1, PadButton.RightShoulder, "Keys|Side"),
        (Key.O, PadButton.West, "Replay|Orders"), (Key.Backspace, PadButton.Back, "Replay|Leave"),
    ];

    private readonly TextComponent news;
    private readonly ButtonComponent usual;
    private readonly WindowObject changing;

    public KeysComponent(Ui ui)
    {
        news = ui.Text("Keys|How").Grow();
        usual = ui.Button("Keys|Usual");
        usual.SetCallback(TakeUsual);
        changing = ui.Row(news, usual);
        Add(ui.Panel(
            changing,
            ui.Columns(ColumnWidth,
                ui.Column([.. Rows(Hotkeys.percentActions), .. Rows(Hotkeys.upgradeActions)]),
                ui.Column(Rows(Hotkeys.skillActions)),
                ui.Column([.. Rows(Hotkeys.emotionActions), .. Rows(Hotkeys.matchActions), Fixed(Key.Escape, PadButton.East, "Keys|Back")])),
            ui.Text("Keys|Watching", TextRole.Strong).Margin((0, Theme.gap, 0, 0)),
            ui.Columns(ColumnWidth, [.. watching.Select(item => Fixed(item.key, item.button, item.title))])));

        WindowObject[] Rows(Action[] actions) => [.. from item in OwnKeys.config.keyboardsItems where actions.Contains(item.action)
            select new KeyRowComponent(ui, item.action, Tell)];

        WindowObject Fixed(Key key, PadButton button, LocalizationKey title)
            => ui.Row(KeyPrompt.InList(key, button).MinWidth(KeyWidth).Align(Align.Start, Align.Center), ui.Text(title).Grow());
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        changing.active = LastDevice.current != InputDevice.Gamepad;
        usual.SetEnabledState(OwnKeys.areChanged);
    }

    private void TakeUsual()
    {
        OwnKeys.TakeUsual();
        Tell("");
    }

    /// <summary>Without news it says how the keys are changed.</summary>
    private void Tell(string text)
    {
        if (text.Length > 0) news.SetValue(text);
        else news.SetText("Keys|How");
    }
}
