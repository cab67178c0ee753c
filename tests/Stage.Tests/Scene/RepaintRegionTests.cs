using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Tests.Drawing;
using Stage.Windows;
using Stage.Windows.Surfaces;

namespace Stage.Tests.Scene;

/// <summary>
/// Tests for a small animation on a screen that otherwise doesn't change: only its part is repainted, and the frame must look as if it had been
/// painted as a whole.
/// </summary>
public sealed class RepaintRegionTests : IDisposable
{
    private const int Width = 160, Height = 120;

    private readonly PictureFolder content = new();
    private readonly FrameLoop stage = new();
    private readonly SKSurface kept = SKSurface.Create(new SKImageInfo(Width, Height));
    private readonly Picture ball;
    private SKRectI? painted;

    public RepaintRegionTests() => ball = content.Add("ball", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 30 30"><circle cx="15" cy="15" r="14" fill="#e04020" stroke="#3d2a1e"/></svg>
        """);

    public void Dispose()
    {
        kept.Dispose();
        content.Dispose();
    }

    private sealed class Drawer(Action<Painter> draw) : Node
    {
        protected override void Draw(Painter painter) => draw(painter);
    }

    private bool Paint(FramePainter painter, float pixelScale)
    {
        painted = null;
        return painter.Paint(pixelScale, () => kept.Canvas, part =>
        {
            painted = part;
            return kept.Canvas;
        });
    }

    [Theory]
    [InlineData(1, 1, 0)]
    [InlineData(1.37f, 1, 0)]
    [InlineData(1, 0.83f, 0)] // in a window that is still growing
    [InlineData(0.75f, 1.1f, 4)] // everything is slightly tilted
    public void PartiallyRepaintedFrameLooksLikeFullOne(float pixelScale, float scale, float angle)
    {
        var place = 20f;
        var window = stage.root.Add(new Node { position = new(6.3f, 4.8f), scale = new(scale, scale), angle = angle });
        window.Add(new Drawer(painter =>
        {
            painter.Draw(new WoodSurface(Color.Parse("#a9683a"), Theme.slotRadius), new(0, 0, Width, Height), Color.white);
            for (var i = 0; i < 9; i++)
                painter.Draw([new Quad
                {
                    picture = ball, position = new(i * 17, i * 12), scale = Vector2.one * (0.4f + i * 0.13f), angle = i * 25, color = Color.white,
                }]);
        }));
        window.Add(new Drawer(painter =>
        {
            painter.BeginRepaintRegion(new(15, 12, 70, 60));
            painter.Draw(ball, new(place, 25, 44, 44), Color.white, Color.white);
            painter.Line([new(0, 0), new(place, 60), new(90, 30)], Color.black, 3); // the part outside the region stays invisible
            painter.EndRepaintRegion();
        }));
        window.Add(new Drawer(painter => // something in front of it
        {
            painter.Fill(new(40, 40, 60, 40), new(1, 0.9f, 0.6f, 0.7f), 9);
            painter.Stroke(new(40, 40, 60, 40), Color.black, 2.5f, 9);
            painter.Draw(Fonts.Layout("Welcome", new(15)), new(30, 30), Color.black);
        }));
        var painter = new FramePainter(stage, content.pictures);
        while (Paint(painter, pixelScale)) { } // until the fastest way of drawing is used
        for (var i = 0; i < 20; i++)
        {
            place += 1.3f;
            Assert.True(Paint(painter, pixelScale));
            Assert.True(painted is { Width: < Width * 2 / 3 }, $"{painted} was painted");
            using var part = SKBitmap.FromImage(kept.Snapshot());
            painter.Repaint();
            Assert.True(Paint(painter, pixelScale) && painted == null);
            using var whole = SKBitmap.FromImage(kept.Snapshot());
            Assert.Equal([], PixelDifferences.Find(part, whole));
        }
        for (var i = 0; i < 20; i++)
        {
            place--;
            Assert.True(Paint(painter, pixelScale));
        }
        Assert.True(painter.isResting); // so the frame rate may be reduced
        Assert.False(Paint(painter, pixelScale));
    }
}
