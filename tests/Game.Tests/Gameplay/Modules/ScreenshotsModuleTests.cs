using VL2.Gameplay.Modules;

namespace Game.Tests.Gameplay.Modules;

public class ScreenshotsModuleTests
{
    private readonly PlayedMatch match = new();

    private ScreenshotsModule screenshots => match.battle.GetModule<ScreenshotsModule>()!;

    [Fact]
    public void PicturesShowTheBattlefieldWithOrWithoutItsBuildings()
    {
        var before = match.At(0);
        using var whole = screenshots.TakeScreenshot(withMain: true);
        using var land = screenshots.TakeScreenshot(withMain: false);
        Assert.Equal((800, 450), (whole.Width, whole.Height));
        Assert.NotEqual(whole.Bytes, land.Bytes);
        Assert.Equal(before, match.At(0)); // the player still sees everything in its place
        Assert.All(match.gameplay.points, point => Assert.Equal(1, point.alpha));
    }

    [Fact]
    public void FivePicturesAreKept()
    {
        Assert.Null(screenshots.GetScreenshot());
        for (byte i = 0; i < 50; i++) screenshots.AddTexture([i]);
        var kept = Enumerable.Range(0, 500).Select(_ => screenshots.GetScreenshot()![0]).Distinct().ToArray();
        Assert.InRange(kept.Length, 1, 5);
        Assert.Contains(kept, number => number >= 5);
    }
}
