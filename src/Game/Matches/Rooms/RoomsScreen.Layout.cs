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
    private readonly EmptyPageComponent nobody = new("waiting/door", "Rooms|Nobody") { isPainted = false };
    private ButtonComponent number = null!;

    protected override void BuildLayout(Ui ui)
    {
        number = ui.Button("Rooms|Enter", "icon/key");
        ui.Page("Rooms|Title", ui.Columns(NarrowestColumn, own,
            ui.Panel(ui.Text("Rooms|Open", TextRole.Heading), ui.Stack(nobody, ui.Scroll(rooms)).Grow(), number.Align(Align.Stretch))))
            .Back(new BackButtonComponent()).Corner(ui.Text("MainMenu|ForFun", TextRole.Strong).Align(Align.Center));
    }
}
