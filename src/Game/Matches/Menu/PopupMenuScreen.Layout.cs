using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Quests;

namespace VL2.Matches;

public sealed partial class PopupMenuScreen
{
    private const float Width = 440;

    private readonly QuestsInMatchComponent quests = new() { active = false };
    private TextComponent goesOn = null!;

    protected override void BuildLayout(Ui ui)
    {
        goesOn = ui.Text("Menu|GoesOn", TextRole.Strong).Align(Align.Center);
        ui.Popup(Width, goesOn, LineUp(ui.NextButton("Menu|Continue", "icon/arrow")), ui.List(() => LineUp(ui.Button())), quests);
        ui.Module(new BackgroundCloseable());
    }

    /// <summary>All icons below each other at the left, and the captions in the middle.</summary>
    private static ButtonComponent LineUp(ButtonComponent button)
    {
        button.layout = StackLayout.instance;
        button.icon.Align(Align.Start, Align.Center).Margin((Theme.gap, 0));
        button.label.Margin((Theme.gap + Theme.iconSize, 0));
        return button.Align(Align.Stretch);
    }
}
