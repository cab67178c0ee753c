using Stage.Testing;
using Stage.Windows;
using VL2.User;

namespace Game.Tests.User;

public class CreditsScreenTests
{
    [Fact]
    public void CreditsScrollAndThenClose()
    {
        GameContent.Load();
        var driver = new Driver();
        WindowSystem.Show<CreditsScreen>();
        driver.Run(8);
        var name = driver.Find("Skia and SkiaSharp");
        var before = name.placeOnStage.y;
        Assert.InRange(before, 0, driver.pixels.y);
        driver.Run(1);
        Assert.InRange(name.placeOnStage.y, 0, before - 20);
        driver.Run(60);
        Assert.False(WindowSystem.IsOpen<CreditsScreen>());
    }
}
