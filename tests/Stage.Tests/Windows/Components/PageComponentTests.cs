/*
 * Shows a page with one panel and a back button on screens of different shapes, and checks that
 * the panel is centred, that it is narrow on the widest screen, and that the button stays near its
 * left edge.
 */
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;

namespace Stage.Tests.Windows.Components;

public class PageComponentTests
{
    private readonly Driver driver = new();

    private sealed class PageWindow : LayoutWindow
    {
        public ButtonComponent back = null!;
        public PanelComponent sheet = null!;

        protected override void BuildLayout(UiBuilder ui) => ui.Page("", sheet = ui.Panel()).Back(back = ui.Button());
    }

    [Theory]
    [InlineData(1280, 720, false)]
    [InlineData(3440, 1440, false)]
    [InlineData(5760, 1080, true)]
    public void PageIsCentredAndNarrowOnVeryWideScreens(int width, int height, bool isNarrow)
    {
        // The stage gets its size before the window is shown. The widths are 1.8, 2.4 and 5.3
        // times the heights, and just the last one makes the panel narrower than 60% of the
        // screen.
        driver.stage.Resize(new(width, height));
        var pageWindow = WindowSystem.Show<PageWindow>()!;
        driver.Settle();
        var (screen, sheet) = (WindowSystem.screen, pageWindow.sheet.placeOnStage);
        Assert.Equal(screen.center.x, sheet.center.x, 1f);
        Assert.Equal(isNarrow, sheet.width < 0.6f * screen.width);
        Assert.Equal(sheet.x, pageWindow.back.placeOnStage.x, 40f);
    }
}
