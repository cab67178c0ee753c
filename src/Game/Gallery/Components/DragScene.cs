/*
 * Shows how items move between slots. The first grid starts with five pictures, and each slot of
 * the second grid gets a rule that looks at the slot from which an item comes.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gallery.Components;

/// <summary>Two grids between which items can be dragged. The second one accepts no gems.</summary>
internal sealed class DragScene : LayoutWindow
{
    [GalleryScene("components/drag")]
    public static void Open() => WindowSystem.Show<DragScene>();

    protected override void BuildLayout(UiBuilder ui)
    {
        string[] things = ["icon/star", "icon/coin", "icon/gem", "unit/valefolk/front", "building/valefolk/house-2"];
        var (bag, table) = (ui.Slots(12), ui.Slots(12));
        // Fills every second slot, here 0, 2, 4, 6 and 8, so that free slots lie between. The
        // highest index, 2 * (things.Length - 1), must stay below 12.
        for (var i = 0; i < things.Length; i++) bag.GetItem<ItemSlotComponent>(2 * i).SetContent(ui.Image(things[i]).Align(Align.Stretch));
        // The pattern also refuses content that isn't an image, or is null.
        for (var i = 0; i < table.Count; i++)
            table.GetItem<ItemSlotComponent>(i).accepts = from => from.content is ImageComponent { picture.name: not "icon/gem" };

        ui.Page("Gallery|Drag", ui.Columns(400,
            ui.Panel(PanelKind.Wood, ui.Text("Gallery|Bag", TextRole.Title), bag),
            ui.Panel(PanelKind.Wood, ui.Text("Gallery|Table", TextRole.Title), table)));
    }
}
