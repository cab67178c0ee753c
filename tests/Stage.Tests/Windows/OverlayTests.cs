using Stage.Drawing;
using Stage.Testing;
using Stage.Tests.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Tests.Windows;

public class OverlayTests
{
    private readonly Driver driver = new();

    private sealed class Page : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) { }
    }

    private sealed class Tip : TipWindow
    {
        protected override void BuildLayout(UiBuilder ui) => ui.Root(new Group().Size(300, 100));
    }

    private static WindowComponent Element(LayoutWindow window, float x, float y)
    {
        var element = new Group().Size(50, 50).Align(Align.Start, Align.Start).Margin(new Insets(x, y, 0, 0));
        return window.AddPart(element);
    }

    private sealed class WholePage : LayoutWindow
    {
        public int timesDrawn;

        protected override void BuildLayout(UiBuilder ui) => ui.Page("");

        protected override void DrawOver(Painter painter) => timesDrawn++;
    }

    [Fact]
    public void WhatAPageCoversIsDrawnOnlyWhileThePageComesAndGoes()
    {
        using var content = new PictureFolder();
        var below = WindowSystem.Show<WholePage>()!;
        var above = WindowSystem.Show<WholePage>()!;
        Assert.True(IsDrawn());
        driver.Settle();
        Assert.False(IsDrawn());
        above.Hide();
        driver.Run();
        Assert.True(IsDrawn());

        bool IsDrawn()
        {
            below.timesDrawn = 0;
            driver.Draw(content.pictures).Dispose();
            return below.timesDrawn > 0;
        }
    }

    [Theory]
    [InlineData(600, 300, TipSide.Up, 475, 192)]
    [InlineData(600, 300, TipSide.Down, 475, 358)]
    [InlineData(600, 50, TipSide.Up, 475, 108)] // no room above
    [InlineData(600, 600, TipSide.Down, 475, 492)] // no room below
    [InlineData(0, 300, TipSide.Up, 8, 192)]
    [InlineData(1230, 300, TipSide.Up, 972, 192)]
    [InlineData(600, 300, TipSide.NeverBelow, 475, 192)]
    [InlineData(600, 50, TipSide.NeverBelow, 292, 25)]
    public void ATipLiesBesideItsElementAndOnTheScreen(float x, float y, TipSide side, float tipX, float tipY)
    {
        var element = Element(WindowSystem.Show<Page>()!, x, y);
        driver.Run();
        var tip = Tips.Show<Tip>(element, side)!;
        Assert.Equal((tipX, tipY, 300f, 100f), (tip.position.x, tip.position.y, tip.size.x, tip.size.y));
    }

    [Fact]
    public void ATipLeavesItsWindowActiveAndGoesWithIt()
    {
        var page = WindowSystem.Show<Page>()!;
        var tip = Tips.Show<Tip>(Element(page, 600, 300))!;
        driver.Settle();
        Assert.Equal((page, ActiveState.Active), (WindowSystem.Current, page.activeState));
        page.Hide();
        driver.Settle();
        Assert.True(tip.IsDestroyed);
    }

    /// <summary>A window that opens by itself, such as a match, has nothing to do with the explanation.</summary>
    [Fact]
    public void AnExplanationGoesWhenAnotherWindowComes()
    {
        Tips.Explain(Element(WindowSystem.Show<Page>()!, 600, 300), "Copied");
        driver.Settle();
        Assert.Contains("Copied", driver.Dump());
        WindowSystem.Show<Page>();
        driver.Settle();
        Assert.DoesNotContain("Copied", driver.Dump());
    }

    [Fact]
    public void ExplanationOfDisabledButtonClosesWhenEnabled()
    {
        var button = new ButtonComponent();
        button.explainDisabled = () => Tips.Explain(button, "Nobody is there");
        button.SetDisabled();
        Element(WindowSystem.Show<Page>()!, 600, 300).AddPart(button);
        driver.Settle();
        button.OnClick();
        driver.Settle();
        Assert.Contains("Nobody is there", driver.Dump());
        button.SetEnabled();
        driver.Settle();
        Assert.DoesNotContain("Nobody is there", driver.Dump());
    }

    /// <summary>
    /// The result of an answer appears while the loader fades out. Otherwise, the screen would get bright for a moment between two dark overlays.
    /// </summary>
    [Fact]
    public void LoaderCallsBackWhenShownAndWhenHiding()
    {
        var seen = new List<string>();
        var loader = Loader.Show(() => seen.Add("shown"));
        Assert.Same(loader, Loader.Show(() => seen.Add("shown too")));
        WindowSystem.Show<Page>();
        Assert.Same(loader, WindowInput.FindAt(new(640, 360))?.window);
        driver.Settle();
        Assert.DoesNotContain("waiting", driver.Dump());
        driver.Run(0.8f); // after this time, players begin to wonder
        Assert.Contains("waiting", driver.Dump());
        Loader.Hide(() => seen.Add("goes"));
        Assert.Equal((true, "goes"), (Loader.isShown, seen[^1]));
        driver.Settle();
        Loader.Hide(() => seen.Add("never there"));
        Assert.Equal((false, "never there"), (Loader.isShown, seen[^1]));
    }
}
