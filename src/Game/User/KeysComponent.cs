using Stage.Input;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Input;
using VL2.UI.Prompts;

namespace VL2.User;

/// <summary>
/// Every key that does something in a battle, or the buttons of a gamepad for who plays with one: how many soldiers go, what a building
/// becomes, the skills and the emotions.
/// </summary>
internal sealed class KeysComponent : WindowComponent
{
    private const float ColumnWidth = 320, KeyWidth = 84;

    public KeysComponent(Ui ui)
    {
        var config = DatabaseManager.GetFilteredFirst<InputConfig>()!;
        var columns = config.keyboardsItems.ToLookup(item => Hotkeys.percentActions.Contains(item.action) ? 0 : Hotkeys.skillActions.Contains(item.action) ? 2 : Hotkeys.emotionActions.Contains(item.action) ? 3 : 1,
            item => Row(KeyPrompt.InList(config, item.action), ui.Text($"Keys|{item.action}")));
        var back = Row(KeyPrompt.InList(Key.Escape, PadButton.East), ui.Text("Keys|Back"));
        Add(ui.Panel(
            ui.Columns(ColumnWidth, ui.Column([.. columns[0], back]), ui.Column([.. columns[1]]), ui.Column([.. columns[2]])),
            ui.Columns(ColumnWidth, [.. columns[3]])));

        WindowObject Row(KeyPrompt key, WindowObject what) => ui.Row(key.MinWidth(KeyWidth).Align(Align.Start, Align.Center), what.Grow());
    }
}
