/*
 * Shows a long list whose rows are filled by index on demand. The list makes rows through a
 * factory and calls SetPlayer to fill them, so no data is stored for the players: place, number
 * and score are all calculated from the index. A button jumps to the middle.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gallery.Components;

/// <summary>
/// A list of 10,000 players that creates only the visible rows. Every hundredth row stays at the top while the next ones scroll past.
/// </summary>
internal sealed class ListScene : LayoutWindow
{
    private const int Players = 10_000;

    [GalleryScene("components/list")]
    public static void Open() => WindowSystem.Show<ListScene>();

    protected override void BuildLayout(UiBuilder ui)
    {
        var list = ui.ListView(() => new PlayerRow(ui));
        // Pins rows 0, 100, 200 and so on. SetPlayer uses the same condition for the colour, so
        // both must change together.
        list.isPinned = row => row % 100 == 0;
        list.SetItems<PlayerRow>(Players, (row, index) => row.SetPlayer(index));
        var jump = ui.NextButton("Gallery|ToMiddle");
        jump.SetCallback(() => list.MoveToRow(Players / 2));
        ui.Page("Gallery|List", ui.Panel(list)).Corner(jump);
    }

    private sealed class PlayerRow : PanelComponent
    {
        private readonly TextComponent place;
        private readonly TextComponent player;
        private readonly TextComponent score;

        public PlayerRow(UiBuilder ui)
        {
            layout = LineLayout.Row(Theme.gap);
            this.Padding((Theme.gap, 4)).Margin((0, 0, 0, 6));
            place = Add(ui.Text(default, TextRole.Number).Width(110));
            player = Add(ui.Text(default, TextRole.Strong).Grow());
            Add(ui.Image("icon/star"));
            score = Add(ui.Text(default, TextRole.Number).Width(100));
        }

        /// <summary>
        /// Sets everything that depends on the index, also the colour of ordinary rows, so that a
        /// row filled again keeps nothing of its former player.
        /// </summary>
        public void SetPlayer(int index)
        {
            place.SetValue(index + 1);
            // Mixes the numbers without repeating one, since 7919 and 10,000 have no common
            // divisor: index 1 gives 7919, index 2 gives 5838. The largest product, about 79
            // million, fits an int.
            player.SetText("Gallery|Player", index * 7919 % Players);
            // Falls from 30,000 in the first row to 3 in the last.
            score.SetValue((Players - index) * 3);
            color = index % 100 == 0 ? Theme.quiet : null;
        }
    }
}
