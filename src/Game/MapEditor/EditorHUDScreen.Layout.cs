using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.MapEditor;

public sealed partial class EditorHUDScreen
{
    private const float BarHeight = 92, NameWidth = 320;

    private LandComponent land = null!;
    private ButtonComponent title = null!, undo = null!, redo = null!, tryIt = null!;

    protected override void BuildLayout(Ui ui)
    {
        land = ui.Root(new LandComponent(pictures) { coveredAbove = BarHeight });
        title = ui.Button().MinWidth(NameWidth);
        undo = ui.Sign("icon/undo", "Editor|Undo");
        redo = ui.Sign("icon/redo", "Editor|Redo");
        tryIt = ui.NextButton("Editor|Try", "icon/sword");
        ui.Root(ui.Row(new BackButtonComponent(), title, ui.Spacer(), undo, redo, tryIt)).Margin(Theme.gap).Align(Align.Stretch, Align.Start);
    }
}
