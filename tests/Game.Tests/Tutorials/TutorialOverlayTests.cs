using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gallery;
using VL2.Matches;
using VL2.Tutorials;
using VL2.User;

namespace Game.Tests.Tutorials;

public class TutorialOverlayTests
{
    private readonly Driver driver = new();

    [Theory]
    [InlineData("pointer")]
    [InlineData("keys")]
    public void OnlyHighlightedButtonCanBePressed(string how)
    {
        Open("screens/tutorial/click");
        if (how == "keys")
        {
            driver.Key(Key.Enter);
        }
        else
        {
            driver.ClickAt(driver.Find("icon/back").placeOnStage.center);
            driver.Settle();
            Assert.IsType<MapScreen>(WindowSystem.Current);
            driver.Click("Play");
        }
        driver.Run(0.5f);
        Assert.True(WindowSystem.IsOpen<GameplayScreen>());
        Assert.False(WindowSystem.IsOpen<TutorialWaitForClickScreen>());
    }

    [Fact]
    public void OverlayKeepsHoleWhenHighlightedElementIsGone()
    {
        Open("screens/tutorial/highlight");
        var shown = WindowSystem.Current!.Get<MapCard>()!;
        var middle = shown.placeOnStage.center;
        Assert.Same(shown, WindowInput.FindAt(middle)!.FindInParents<MapCard>());
        WindowSystem.Current.HideAtOnce();
        driver.Settle();
        Assert.Null(WindowInput.FindAt(middle));
        Assert.NotNull(WindowInput.FindAt(new(5, 5)));
        Assert.True(WindowSystem.IsOpen<TutorialHighlightScreen>());
    }

    /// <summary>In a window of this size the edges of the hole aren't on whole pixels.</summary>
    [Fact]
    public void TheHoleInTheOverlayHasNoBrightEdges()
    {
        var pictures = GameContent.Load();
        driver.Resize(1366, 768, 1);
        var window = WindowSystem.Show<ShadedWindow>()!;
        window.Get<TutorialComponent>()!.SetInfo(window.Get<ButtonComponent>());
        driver.Settle();
        using var screen = driver.Draw(pictures);
        var (column, row) = (Enumerable.Range(0, screen.Height).Select(y => screen.GetPixel(5, y)),
            Enumerable.Range(0, screen.Width).Select(x => screen.GetPixel(x, 5)));
        Assert.Single(column.Concat(row).Distinct());
    }

    /// <summary>Players who don't want to look at the new feature now aren't held up.</summary>
    [Fact]
    public void ANewFeatureIsHighlightedUntilTheNextPress()
    {
        Open("screens/feature/later");
        driver.Run(1);
        Assert.True(WindowSystem.IsOpen<TutorialHighlightScreen>());
        driver.ClickAt(driver.Find("icon/gear").placeOnStage.center);
        driver.Settle();
        Assert.False(WindowSystem.IsOpen<TutorialHighlightScreen>());
        Assert.IsType<SettingsScreen>(WindowSystem.Current); // the press still counts
    }

    [Fact]
    public void ClosingNoticeTwiceRunsCallbackOnce()
    {
        GameContent.Load();
        var heard = 0;
        var notice = WindowSystem.Show<BeforeCampaignShopLockScreen>(screen => screen.OnParametersPass(() => heard++))!;
        driver.Click("OK");
        notice.DoClose();
        driver.Settle();
        Assert.Equal((1, false), (heard, WindowSystem.IsOpen<BeforeCampaignShopLockScreen>()));
    }

    private sealed class ShadedWindow : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui)
            => ui.Root(ui.Stack(ui.Button().Size(301, 101).Align(Align.Center, Align.Center), new TutorialComponent()));
    }

    private void Open(string scene)
    {
        Scene.Find(scene)!.Open(driver.stage, GameContent.Load());
        driver.Settle();
    }
}
