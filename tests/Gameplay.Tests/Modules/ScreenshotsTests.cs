using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Summary;
using VL2.Matches;

namespace Gameplay.Tests.Modules;

public class ScreenshotsTests
{
    private readonly PlayedMatch match = new();

    private ScreenshotsModule screenshots => match.gameplay.screenshots!;

    [Fact]
    public void ResultScreenShowsBestMomentOfMatch()
    {
        Play(2);
        Assert.Null(screenshots.GetScreenshot()); // nothing has happened yet
        var goal = match.points.Find(point => point.owner != match.me)!;
        foreach (var point in match.points[..3]) point.garrison.value = 60;
        match.me.MoveUnits(match.points[..3], goal, 1);
        Play(12);
        var best = screenshots.GetScreenshot()!;
        Assert.InRange(best.tick, 60, match.battle.tick - 1);
        Play(15); // nothing happens any more
        Assert.Equal(best.tick, screenshots.GetScreenshot()!.tick);

        WindowSystem.Show<CompletedMatchScreen>(screen =>
            screen.OnParametersPass(LocalMatchSummary.Describe(match.battle, new(match.battle)), screenshot: best));
        match.driver.Settle();
        var photo = WindowSystem.Find<CompletedMatchScreen>()!.FindInChildren<WindowComponent>(part => part.description == "photo")!;
        match.driver.Click(photo.FindInParents<ButtonComponent>()!);
        match.driver.Settle();
        Assert.IsType<PhotoScreen>(WindowSystem.Current);
        Play(0.2f);
        match.driver.Resize(1024, 768, interfaceScale: 0.8f); // the pictures drawn for the old window size are no longer there
        Play(0.2f);
        using var picture = SkiaSharp.SKBitmap.Decode(best.photo.ToPng());
        Assert.Equal((ScreenshotsModule.SCREEN_WIDTH, ScreenshotsModule.SCREEN_HEIGHT), (picture.Width, picture.Height));
        Assert.True(picture.Pixels.Distinct().Count() > 1000);
    }

    private void Play(float seconds)
    {
        for (var i = 0; i < seconds * 5; i++)
        {
            match.driver.Run(0.2f);
            match.driver.Draw(match.gameplay.pictures).Dispose();
        }
    }
}
