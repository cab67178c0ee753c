using Stage.Input;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Input;
using Action = VL2.Database.Input.Action;

namespace VL2.User;

/// <summary>
/// Every key that does something in a battle, or the buttons of a gamepad for who plays with one: how many soldiers go, what a
/// building becomes, the skills and the emotions.
/// </summary>
internal sealed class KeysComponent : WindowComponent
{
    private const float ColumnWidth = 320, KeyWidth = 84;

    public KeysComponent(Ui ui)
    {
        var config = DatabaseManager.GetFilteredFirst<InputConfig>()!;
        var back = Row(KeyPrompt.InList(Key.Escape, PadButton.East), ui.Text("Keys|Back"));
        Add(ui.Panel(
            ui.Columns(ColumnWidth,
                ui.Column([.. Rows(Hotkeys.percentActions), back]), ui.Column(Rows(Hotkeys.upgradeActions)), ui.Column(Rows(Hotkeys.skillActions))),
            ui.Columns(ColumnWidth, Rows(Hotkeys.emotionActions))));

        WindowObject[] Rows(Action[] actions) => [.. from item in config.keyboardsItems where actions.Contains(item.action)
            select Row(KeyPrompt.InList(config, item.action), ui.Text($"Keys|{item.action}"))];

        WindowObject Row(KeyPrompt key, WindowObject what) => ui.Row(key.MinWidth(KeyWidth).Align(Align.Start, Align.Center), what.Grow());
    }
}
