using SkiaSharp;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Testing;
using Stage.Tests.Drawing;
using VL2.Gallery;

namespace Game.Tests.Heroes;

/// <summary>Tests that the hero in the main menu is animated, and costs little processor time.</summary>
public sealed class HeroAnimationCostTests : IDisposable
{
    private readonly Pictures pictures = GameContent.Load();
    private SKSurface? surface;
    private FramePainter painter = null!;
    private Driver driver = null!;
    private int wholeFrames, parts;

    public void Dispose() => surface?.Dispose();

    private void Open(int width, int height, float interfaceScale)
    {
        driver = new(width, height, interfaceScale);
        surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType));
        painter = new(driver.stage, pictures);
        Scene.Find("screens/main")!.Open(driver.stage, pictures);
        driver.Settle();
    }

    private void Watch(float seconds)
    {
        (wholeFrames, parts) = (0, 0);
        for (var time = 0f; time < seconds; time += 1 / 30f)
        {
            driver.Run(frameTime: 1 / 30f);
            painter.Paint(driver.stage.pixelScale, Begin, Resume);
        }
    }

    private SKCanvas Begin()
    {
        wholeFrames++;
        return surface!.Canvas;
    }

    private SKCanvas Resume(SKRectI part)
    {
        parts++;
        return surface!.Canvas;
    }

    [Fact]
    public void HeroAnimationPausesWhilePlayerIsIdle()
    {
        Open(1280, 720, 1);
        Watch(1);
        Watch(10);
        Assert.InRange(parts, 50, 130); // 12 times a second at most
        Watch(LastInputDevice.IdleTimeout);
        Watch(30);
        Assert.Equal((0, 0), (wholeFrames, parts));
        driver.Move(new(300, 300));
        Watch(3);
        Assert.InRange(parts, 10, 45);
    }

    [Theory]
    [InlineData(1280, 720, 1, false)]
    [InlineData(1280, 720, 1, true)]
    [InlineData(1366, 768, 1.25f, false)]
    public void PartialRedrawOfHeroMatchesFullRedraw(int width, int height, float interfaceScale, bool isCovered)
    {
        Open(width, height, interfaceScale);
        if (isCovered) Scene.Find("screens/popup/info")!.Open(driver.stage, pictures);
        Watch(8); // until the first breeze is over
        Assert.True(parts > 10);
        using var asParts = SKBitmap.FromImage(surface!.Snapshot());
        painter.Repaint();
        painter.Paint(driver.stage.pixelScale, Begin);
        using var whole = SKBitmap.FromImage(surface.Snapshot());
        Assert.Equal([], PixelDifferences.Find(asParts, whole));
    }
}
