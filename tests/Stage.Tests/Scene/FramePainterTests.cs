/*
 * Tests when FramePainter paints a frame and when it leaves the last one standing. Each test puts
 * Drawer nodes in the stage and calls Paint, which returns whether a frame was painted; the tests
 * judge by that answer, not by pixels. A Drawer holds a drawing action and a number, so a test can
 * change the output without moving the node. Surface and content are made for each test and
 * released in Dispose.
 */
using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Tests.Drawing;
using Stage.Windows.Surfaces;

namespace Stage.Tests.Scene;

public sealed class FramePainterTests : IDisposable
{
    private readonly PictureFolder content = new();
    private readonly FrameLoop stage = new();
    private readonly SKSurface surface = SKSurface.Create(new SKImageInfo(100, 100));
    private readonly FramePainter painter;

    public FramePainterTests() => painter = new(stage, content.pictures);

    public void Dispose()
    {
        surface.Dispose();
        content.Dispose();
    }

    private bool Paint() => painter.Paint(1, () => surface.Canvas);

    /// <summary>A node whose drawing depends on a number.</summary>
    private sealed class Drawer(Action<Painter, float> draw) : Node
    {
        /// <summary>
        /// Changing it notifies nobody, so the painter can only learn of a new value from what Draw
        /// then paints.
        /// </summary>
        public float value { get; set; } = 10;

        protected override void Draw(Painter painter) => draw(painter, value);
    }

    [Fact]
    public void FrameIsPaintedOnlyAfterChangeOrRepaint()
    {
        var node = stage.root.Add(new Drawer((painter, _) => painter.Fill(new(0, 0, 10, 10), Color.white)));
        Assert.True(Paint());
        for (var i = 0; i < 20; i++) Assert.False(Paint());
        // Twenty unchanged frames bring the painter to rest, and the twenty with movement below
        // take it out again.
        Assert.True(painter.isResting);
        for (var i = 0; i < 20; i++)
        {
            node.position += Vector2.one;
            Assert.True(Paint());
        }
        Assert.False(painter.isResting);
        Assert.True(Paint()); // after a long movement, one more frame is painted before the rest is noticed
        Assert.False(Paint());
        // Nothing has changed here, so only the request brings about the next frame.
        painter.Repaint();
        Assert.True(Paint());
    }

    /// <summary>They take up more memory than the limit for pictures that aren't shown.</summary>
    [Fact]
    public void LargeUnchangedDrawingsArePaintedOnce()
    {
        for (var i = 0; i < 20; i++)
        {
            // A colour of its own makes each sheet a drawing apart, so that one copy can't serve
            // all twenty.
            var sheet = new BarFillSurface(new(i / 20f, 0, 0), 3);
            stage.root.Add(new Drawer((painter, _) => painter.Draw(sheet, new(0, 0, 1000, 1000), Color.white)));
        }
        Assert.True(Paint());
        for (var i = 0; i < 20; i++) Assert.False(Paint());
    }

    [Fact]
    public void EveryKindOfDrawingIsPaintedAgainWhenItChanges()
    {
        var picture = content.Add("dot",
            """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><rect width="9" height="9" fill="#fff"/></svg>""");
        using var target = new Target(new(20, 20));
        (string name, Action<Painter, float> draw)[] kinds =
        [
            ("rectangle", (painter, x) => painter.Fill(new(0, 0, x, 10), Color.white)),
            ("colour", (painter, x) => painter.Fill(new(0, 0, 10, 10), new(x / 20, 0, 0))),
            ("round corners", (painter, x) => painter.Fill(new(0, 0, 50, 50), Color.white, x)),
            ("outline", (painter, x) => painter.Stroke(new(0, 0, 10, 10), Color.white, x)),
            ("line", (painter, x) => painter.Line([new(0, 0), new(x, 10)], Color.white, 1)),
            ("curve", (painter, x) => painter.Line([new(0, 0), new(x, 10), new(30, 0)], Color.white, 1)),
            ("text", (painter, x) => painter.Draw(Fonts.Layout($"{x}", new(12)), default, Color.white)),
            ("triangles", (painter, x) => painter.Triangles([new(0, 0), new(x, 0), new(0, 9)], [Color.white, Color.white, Color.white])),
            ("their colours", (painter, x) => painter.Triangles([new(0, 0), new(9, 0), new(0, 9)], [Color.white, Color.white, new(x / 20, 0, 0)])),
            ("soft colours", (painter, x) => painter.Blend([Color.white, Color.white, Color.white, new(x / 20, 0, 0)], 2, new(0, 0, 9, 9))),
            ("clip", (painter, x) => Clip(painter, new(0, 0, x, 50), 0)),
            ("round clip", (painter, x) => Clip(painter, new(0, 0, 50, 50), x)),
            ("picture", (painter, x) => painter.Draw(picture, new(x, 0, 9, 9), Color.white, Color.white)),
            ("turned picture", (painter, x) => painter.Draw([new Quad { picture = picture, scale = Vector2.one, angle = x, color = Color.white }])),
            ("hole", (painter, x) => painter.Erase([new Quad { picture = picture, position = new(x, 0), scale = Vector2.one, color = Color.white }])),
            ("drawing", (painter, x) => painter.Draw(new BarFillSurface(new(x / 20, 0, 0), 3), new(0, 0, 20, 20), Color.white)),
            ("image", (painter, x) =>
            {
                // Only the content of the target depends on x. It is drawn in the same place each
                // time, so the change has to be noticed inside it.
                painter.BeginTarget(target);
                painter.Fill(new(0, 0, x, 10), Color.white);
                painter.EndTarget();
                painter.Draw(target, new(0, 0, 20, 20), Color.white);
            }),
        ];
        // Each kind ties one property to the value, which goes from 10 to 11; x / 20 then goes
        // from 0.5 to 0.55 and stays a valid colour part. The kind "drawing" makes a new surface
        // at each call, so an unchanged frame must be recognised by what the surface holds, not by
        // the object.
        foreach (var (name, draw) in kinds)
        {
            var node = stage.root.Add(new Drawer(draw));
            for (var i = 0; i < 5; i++) Paint(); // until the fastest way of drawing is used
            // Resting first shows that the next frame is due to the new value alone; the name
            // tells which kind failed.
            if (name != "image") Assert.False(Paint(), name);
            node.value++;
            Assert.True(Paint(), name);
            node.DestroyNow();
        }
    }

    private static void Clip(Painter painter, Rect rect, float radius)
    {
        // The filled square is always the same, so only the clip can make a difference.
        painter.PushClip(rect, radius);
        painter.Fill(new(0, 0, 50, 50), Color.white);
        painter.PopClip();
    }
}
