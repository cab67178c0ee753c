/*
 * Builds one panel for each group of gear, with a grid of pictures and titles in it. The groups
 * come in the order in which they first appear in the inventory manager's list, and the items keep
 * their order within a group.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Gallery.Components;

/// <summary>All pieces of gear with the cells that they cover, grouped by kind.</summary>
internal sealed class GearScene : LayoutWindow
{
    /// <summary>
    /// Width follows the cell size: 3 * 72 = 216 for each grid column.
    /// </summary>
    private const float CellSize = 72, Width = 3 * CellSize;

    [GalleryScene("components/gear")]
    public static void Open() => WindowSystem.Show<GearScene>();

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Page("Resource|Gear", ui.Scroll([.. HeroInventoryManager.gear.all.GroupBy(item => item.group)
            .Select(kind => ui.Panel(ui.Grid(Width, [.. kind.Select(item => Show(ui, item))])))]));
    }

    private static Group Show(UiBuilder ui, HeroInventoryItemInfo item)
    {
        var picture = new GearPictureComponent(CellSize).Align(Align.Center);
        picture.SetInfo(item);
        return ui.Column(picture, ui.Text(item.title, TextRole.Small).Align(Align.Center));
    }
}
