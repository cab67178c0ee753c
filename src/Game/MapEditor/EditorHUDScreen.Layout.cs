using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.MapEditor.EditorTools;
using VL2.MapEditor.Panels;
using VL2.UI.Components;

namespace VL2.MapEditor;

public sealed partial class EditorHUDScreen
{
    private const float BarHeight = 92, PaletteHeight = 128, NameWidth = 320;

    private EditorCanvasComponent canvas = null!;
    private PaletteComponent palette = null!;
    private SelectionPanelComponent selectionPanel = null!;
    private ButtonComponent title = null!, wholeMap = null!, undo = null!, redo = null!, another = null!, tryIt = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        canvas = ui.Root(new EditorCanvasComponent(pictures) { coveredAbove = BarHeight, covered = PaletteHeight });
        canvas.Add(new DroppedPictures(pictures, canvas, terrainEditor));
        selectionTool = new(canvas, edited, buildings, terrainEditor);
        title = ui.Button().MinWidth(NameWidth);
        wholeMap = ui.Sign("icon/options", "Editor|WholeMap");
        another = ui.Sign("icon/pinwheel", "Editor|Another");
        undo = ui.Sign("icon/undo", "Editor|Undo");
        redo = ui.Sign("icon/redo", "Editor|Redo");
        tryIt = ui.NextButton("Editor|Try", "icon/sword");
        (tryIt.tutorialTag, tryIt.isHarmless) = ("TryLand", false); // Enter shouldn't start a match unless this button is selected
        var above = ui.Row(new EditorToolbarComponent(new BackButtonComponent(), title, wholeMap), ui.Spacer(),
            new EditorToolbarComponent(another, undo, redo, tryIt));
        above.layout = LineLayout.Row(0); // the bars have margins of their own
        ui.Root(above).Align(Align.Stretch, Align.Start);
        palette = ui.Root(new PaletteComponent()).Align(Align.Center, Align.End);
        selectionPanel = ui.Root(new SelectionPanelComponent(edited, selectionTool, buildings, terrainEditor)).Align(Align.Start, Align.Start);
        // larger panels would cover too much of the map
        foreach (var panel in new WindowObject[] { above, palette, selectionPanel }) panel.box.largest = 1;
    }
}
