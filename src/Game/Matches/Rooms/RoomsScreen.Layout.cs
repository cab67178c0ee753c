using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class RoomsScreen
{
    private const float NarrowestColumn = 350;

    private readonly BattleModeGroupItemComponent own = new() { isWay = true };
    private readonly ListComponent rooms = new() { template = () => new OpenRoomComponent() };
    private TextComponent nobody = null!;
    private ButtonComponent number = null!;

    protected override void BuildLayout(Ui ui)
    {
        nobody = ui.Text("Rooms|Nobody");
        number = ui.Button("Rooms|Enter", "icon/key");
        ui.Page("Rooms|Title", ui.Columns(NarrowestColumn, own,
            ui.Panel(ui.Text("Rooms|Open", TextRole.Heading), nobody, ui.Scroll(rooms), number.Align(Align.Stretch))))
            .Back(new BackButtonComponent()).Corner(ui.Text("MainMenu|ForFun", TextRole.Strong).Align(Align.Center));
    }
}
