using Stage.Windows;
using Stage.Windows.Modules;

namespace VL2.Learning;

public sealed partial class PassiveSkillTreeFullStatsScreen
{
    private const float Width = 920;

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width, new StatItemsComponent(), ui.Centered(ui.Button("Learning|Anew", tag: Tag.Tag1), ui.NextButton("Common|Ok", tag: Tag.Tag2)));
        ui.Module(new BackgroundCloseable());
    }
}
