/*
 * Checks what a page reports as covered by its panels and buttons, and where it finds free space
 * beside them. Each test shows a small window, lets the driver settle so that the parts have their
 * places, and then compares coveredAreas with placeOnStage. The windows at the end hold just one
 * part each, so that the expected shares and places can be derived from it.
 */
using KX;
using Stage.Scene;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Tests.Windows.Components;

public class CoveredAreasTests
{
    private readonly Driver driver = new();

    /// <summary>A page with text directly on the landscape, and below it more panels than there is room for, each 200 high.</summary>
    private sealed class PanelPage : LayoutWindow
    {
        public PageComponent page = null!;
        public WindowObject[] sheets = [];

        protected override void BuildLayout(UiBuilder ui)
        {
            // Six panels of 200 need a height of 1200 besides the text, which makes the page
            // scroll. They are kept in a field because the test needs their places.
            sheets = [.. Enumerable.Range(0, 6).Select(_ => ui.Panel().Height(200))];
            page = ui.Page("", [ui.Text("").Height(100), .. sheets]).Land(new Node());
        }
    }

    [Fact]
    public void CoveredAreasIncludeScrollRangeOfPanels()
    {
        var window = WindowSystem.Show<PanelPage>()!;
        driver.Settle();
        var (covered, sheet) = (window.page.coveredAreas, window.sheets[0].placeOnStage);
        Assert.Equal(1, covered.GetCoveredShare(sheet.Inset(5)));
        // Moved left by half its width, the area has one half on the panel and the other on the
        // landscape. The tolerance allows for the edge not being met exactly.
        Assert.Equal(0.5f, covered.GetCoveredShare(sheet with { x = -sheet.width / 2 + sheet.x }), 0.06f);
        Assert.Equal(1, covered.GetCoveredShare(new(sheet.x, sheet.y - 60, sheet.width, 40))); // the place of the text before the page is scrolled
        Assert.Equal(0, covered.GetCoveredShare(new(0, sheet.y, sheet.x, 200)));

        // The covered areas already include the places that panels reach by scrolling, so
        // scrolling must not change the version, while hiding a panel must.
        var version = covered.version;
        window.FindInChildren<ScrollComponent>()!.normalizedPosition = new(0, 0.4f);
        window.page.InvalidateLayout();
        driver.Settle();
        // Proves that the panel has really moved. Otherwise, the unchanged version would prove
        // nothing.
        Assert.NotEqual(sheet, window.sheets[0].placeOnStage);
        Assert.Equal(version, covered.version);

        window.sheets[0].active = false;
        driver.Settle();
        Assert.NotEqual(version, covered.version);
    }

    [Fact]
    public void FindFreeAreaReturnsSpaceBesideOrBelowPanel()
    {
        var window = WindowSystem.Show<Shelf>()!;
        driver.Settle();
        var (covered, board) = (window.page.coveredAreas, window.board.placeOnStage);
        // Starts 10 left of the board's edge and 20 below its top, so it overlaps the board and
        // has to be moved.
        var (room, wanted) = (window.rect, new Rect(board.x - 10, board.y + 20, 300, 80));
        var beside = covered.FindFreeArea(wanted, room)!.Value;
        Assert.Equal((true, wanted.y), (beside.x >= board.xMax, beside.y));
        // As wide as all the space from the board to the right edge, the area no longer goes
        // beside the board. It keeps its x and moves below.
        var below = covered.FindFreeArea(wanted with { width = room.width - board.xMax }, room)!.Value;
        Assert.Equal((wanted.x, true), (below.x, below.y >= board.yMax));
        // With half the height of the room as well, it fits neither beside the board nor below it,
        // and the result is null.
        Assert.Null(covered.FindFreeArea(wanted with { width = room.width - board.xMax, height = room.height / 2 }, room));
    }

    /// <summary>A chest on the meadow has no panel behind it, but a house partly hidden by it would look like a mistake all the same.</summary>
    [Fact]
    public void ButtonWithoutPanelCountsAsCoveredArea()
    {
        var window = WindowSystem.Show<LandPage>()!;
        driver.Settle();
        Assert.Equal(1, window.page.coveredAreas.GetCoveredShare(window.chest.placeOnStage.Inset(5)));
    }

    /// <summary>A person who can be clicked has a tall place, but fills only a part of it.</summary>
    [Fact]
    public void ForegroundFigureCoversOnlyItsBody()
    {
        // The callback replaces the chest before BuildLayout puts it on the page, which is why
        // that field isn't readonly.
        var window = WindowSystem.Show<LandPage>(landPage => landPage.chest = new FigureButton { kind = ButtonKind.Bare })!;
        driver.Settle();
        var place = window.chest.placeOnStage;
        Assert.Equal(0.5f, window.page.coveredAreas.GetCoveredShare(place));
    }

    private sealed class FigureButton : ButtonComponent, IForegroundFigure
    {
        /// <summary>
        /// Relative to the figure's own place, and half as high, so a query for the whole place
        /// gives 0.5.
        /// </summary>
        public Rect body => new(0, size.y / 2, size.x, size.y / 2);
    }

    private sealed class LandPage : LayoutWindow
    {
        public ButtonComponent chest = new() { kind = ButtonKind.Bare };
        public PageComponent page = null!;

        protected override void BuildLayout(UiBuilder ui) => page = ui.Page("", ui.Row(chest.Size(100, 100).Align(Align.Start))).Land(new Node());
    }

    private sealed class Shelf : LayoutWindow
    {
        public readonly PanelComponent board = new();
        public PageComponent page = null!;

        /// <summary>
        /// Aligned to the start with a fixed size, the board leaves free space beside it for the
        /// search.
        /// </summary>
        protected override void BuildLayout(UiBuilder ui) => page = ui.Page("", ui.Row(board.Size(400, 350).Align(Align.Start))).Land(new Node());
    }
}
