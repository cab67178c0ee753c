/*
 * Builds the controls of the record screen: search, undo, redo and done in one row, with the list
 * and a hidden text for faults below. The list gets a function that makes rows, and each row
 * receives the tree and the screen's Change, Toggle and Read.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.MapEditor.Record;

public sealed partial class RecordScreen
{
    private const float RowHeight = 50;

    private InputFieldComponent search = null!;
    private ButtonComponent undo = null!, redo = null!, done = null!;
    private ListViewComponent list = null!;
    private TextComponent fault = null!;

    protected override void BuildLayout(Ui ui)
    {
        search = ui.InputField("Editor|Search").Grow().Align(Align.Stretch, Align.Center);
        undo = ui.Sign("icon/undo", "Editor|Undo");
        redo = ui.Sign("icon/redo", "Editor|Redo");
        done = ui.NextButton("Options|Done");
        list = ui.ListView(() => new PartRow(tree, Change, Toggle, Read));
        list.rowHeight = RowHeight;
        fault = ui.Text();
        (fault.color, fault.active) = (Theme.badInk, false);
        ui.Page("Editor|Record", ui.Panel(ui.Row(search, undo, redo, done), list, fault));
    }
}
