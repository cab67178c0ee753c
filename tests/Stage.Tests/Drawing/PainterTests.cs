using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;

namespace Stage.Tests.Drawing;

public sealed class PainterTests : IDisposable
{
    private static readonly Color Red = new(1, 0, 0);
    private static readonly Color Blue = new(0, 0, 1);
    private static readonly Transform2D YUp = new(1, 0, 0, -1, 0, 40);

    private readonly PictureFolder content = new();

    public void Dispose() => content.Dispose();

    private SKBitmap Paint(Action<Painter> draw, float scale = 1) => Snapshot.Take(draw, new(40, 40), content.pictures, scale);

    private static void AssertColor(string expected, SKBitmap image, int x, int y)
        => Assert.Equal((x, y, expected), (x, y, image.GetPixel(x, y).ToString()));

    /// <summary>
    /// A flag that is white at the top and grey at the bottom. Across its middle is a stripe in the owner's colour, with a black spot on it.
    /// </summary>
    private Picture Flag => content.Add("flag", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 20">
          <rect width="20" height="10" fill="#fff"/><rect y="10" width="20" height="10" fill="#808080"/>
          <g class="owner"><rect y="5" width="20" height="10" fill="#fff"/></g>
          <rect x="15" y="5" width="5" height="5" fill="#000"/>
        </svg>
        """);

    [Fact]
    public void OwnerColourAndTintAffectOnlyTheirParts()
    {
        using var image = Paint(painter =>
        {
            painter.Draw(Flag, new(0, 0, 20, 20), Color.white, Red);
            painter.Draw(Flag, new(20, 0, 20, 20), Blue, Color.white);
            painter.Draw(Flag, new(0, 20, 20, 20), Color.white, Red, ColorMode.Grey);
        });
        AssertColor("#ffffffff", image, 5, 2);
        AssertColor("#ffff0000", image, 5, 10);
        AssertColor("#ff808080", image, 5, 17);
        AssertColor("#ff000000", image, 17, 7);
        AssertColor("#ff0000ff", image, 25, 2);
        AssertColor("#ff000080", image, 25, 17);
        Assert.Equal(0, image.GetPixel(5, 30).Red - image.GetPixel(5, 30).Blue);
    }

    [Fact]
    public void PicturesStandUprightInAWorldWhereYGrowsUpwards()
    {
        using var image = Paint(painter =>
        {
            painter.Push(YUp);
            painter.Draw(Flag, new(0, 20, 20, 20), Color.white, Red);
            painter.Draw([new Quad { picture = Flag, position = new(30, 30), scale = Vector2.one, angle = 90, color = Color.white, owner = Red }]);
            painter.Push(new(-1, 0, 0, 1, 20, 0));
            painter.Draw(Flag, new(0, 0, 20, 20), Color.white, Red);
        });
        AssertColor("#ffffffff", image, 5, 2);
        AssertColor("#ff808080", image, 5, 17);
        AssertColor("#ff000000", image, 17, 7);
        // Rotated to the left.
        AssertColor("#ffffffff", image, 22, 10);
        AssertColor("#ff808080", image, 37, 10);
        // Mirrored.
        AssertColor("#ff000000", image, 2, 27);
        AssertColor("#ffffffff", image, 17, 22);
    }

    [Fact]
    public void DrawingFollowsTransformOpacityAndClip()
    {
        using var image = Paint(painter =>
        {
            painter.PushClip(new(0, 0, 40, 20));
            painter.Push(new(2, 0, 0, 1, 0, 0), 0.5f);
            painter.Draw(Flag, new(0, 0, 20, 20), Color.white, Red);
            painter.Fill(new(0, 18, 20, 22), Blue);
            painter.Pop();
            painter.PopClip();
            painter.Fill(new(0, 30, 10, 10), Blue);
        }, scale: 2);
        AssertColor("#80ffffff", image, 76, 4);
        AssertColor("#80ff0000", image, 4, 24);
        Assert.Equal(0xc0, image.GetPixel(4, 38).Alpha);
        AssertColor("#00000000", image, 4, 42);
        AssertColor("#ff0000ff", image, 4, 70);
    }

    /// <summary>Otherwise the shaft of an arrow, which consists of triangles, would disappear before its head.</summary>
    [Fact]
    public void AllShapesFadeEqually()
    {
        using var image = Paint(painter =>
        {
            painter.Push(new(1, 0, 0, 1, 0, 0), alpha: 0.5f);
            painter.Fill(new(0, 0, 10, 10), Red);
            painter.Triangles([new(10, 0), new(30, 0), new(10, 20)], [Red, Red, Red]);
            painter.Blend([Red, Red, Red, Red], 2, new(30, 0, 10, 10));
            painter.Pop();
        });
        Assert.All([15, 35], x => Assert.Equal(image.GetPixel(5, 5), image.GetPixel(x, 5)));
    }

    [Fact]
    public void TargetKeepsTransparencyAndIsRedrawnForNewScale()
    {
        using var fog = new Target(new(20, 20), 0.5f);
        void DrawFog(Painter painter)
        {
            if (fog.isEmpty)
            {
                painter.BeginTarget(fog);
                painter.Blend([Color.clear, Color.clear, Blue, Blue, Color.clear, Color.clear, Blue, Blue], 4, new(0, 0, 20, 20));
                painter.EndTarget();
            }
            painter.Draw(fog, new(0, 0, 40, 40), Color.white);
        }
        foreach (var scale in new[] { 1, 2, 2 })
        {
            using var image = Paint(DrawFog, scale);
            AssertColor("#00000000", image, 2 * scale, 10 * scale);
            AssertColor("#ff0000ff", image, 38 * scale, 10 * scale);
            Assert.InRange(image.GetPixel(20 * scale, 10 * scale).Alpha, 100, 155);
        }
    }

    /// <summary>Without a graphics card, unchanging pictures are drawn from copies. These would miss later changes of the target.</summary>
    [Fact]
    public void ATargetShowsAtOnceWhatIsDrawnOnItAnew()
    {
        using var changing = new Target(new(20, 20), 0.5f);
        foreach (var color in new[] { Red, Red, Red, Blue })
        {
            using var image = Paint(painter =>
            {
                painter.BeginTarget(changing);
                painter.Fill(new(0, 0, 20, 20), color);
                painter.EndTarget();
                painter.Draw(changing, new(0, 0, 40, 40), new(0.5f, 0.5f, 0.5f));
            });
            AssertColor(color == Red ? "#ff800000" : "#ff000080", image, 20, 20);
        }
    }

    /// <summary>While a view zooms, pictures of other sizes are used for a moment. Something that is drawn only once would keep these.</summary>
    [Fact]
    public void OffscreenDrawingIsSharpAtOnce()
    {
        using var beside = new Target(new(20, 20));
        using var image = Paint(painter =>
        {
            painter.Push(YUp);
            painter.Draw(Flag, new(0, 0, 5, 5), Color.white, Red);
            for (var width = 1f; width < 1000; width *= 1.4f) painter.Draw(Flag, new(0, 0, width, width), Color.white, Blue);
            painter.BeginTarget(beside);
            painter.Push(new(1, 0, 0, -1, 0, 20));
            painter.Draw(Flag, new(0, 0, 20, 20), Color.white, Red);
            painter.Pop();
            painter.EndTarget();
            painter.Pop();
            painter.Draw(beside, new(0, 0, 20, 20), Color.white);
        });
        AssertColor("#ffffffff", image, 5, 4);
        AssertColor("#ffff0000", image, 5, 5);
    }

    [Fact]
    public void PicturesAreDrawnAnewOnceTheViewHasStoppedZooming()
    {
        bool[] sharp = [.. new[] { 1, 1.2f, 1.4f, 1.6f, 1.8f, 2, 2, 2 }.Select(IsSharp)];
        Assert.Equal([true, false, false, false, false, false, true, true], sharp);
    }

    /// <summary>On the small picture of a map, everything on it is tiny.</summary>
    [Fact]
    public void MuchSmallerPicturesAreRedrawnWhileZooming() => Assert.Equal([false, true, false], new[] { 0.2f, 1, 1.2f }.Select(IsSharp));

    private bool IsSharp(float zoom)
    {
        using var image = Paint(painter =>
        {
            painter.Push(new(zoom, 0, 0, -zoom, 0, 40));
            painter.Draw(Flag, new(0, 0, 20, 20), Color.white, Red);
        });
        var stripe = 40 - (int)MathF.Round(15 * zoom);
        return image.GetPixel(9, stripe - 1) == SKColors.White && image.GetPixel(9, stripe) == SKColors.Red;
    }

    /// <summary>Without a graphics card, a picture is drawn from a copy after the first frame. While it grows, other copies are used.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.1f)]
    public void APictureLooksTheSameInEveryFrame(float growth)
    {
        for (var frame = 0; frame < 4; frame++)
        {
            var size = 32 + growth * frame;
            using var image = Paint(painter => painter.Draw(Flag, new(6, 2, size, size), Blue.WithAlpha(0.5f), Color.white));
            AssertColor("#800000ff", image, 9, 5);
            AssertColor("#80000080", image, 9, 31);
            AssertColor("#80000000", image, 34, 14);
            AssertColor("#00000000", image, 3, 14);
            AssertColor("#00000000", image, 39, 14);
        }
    }

    [Fact]
    public void WhatIsFarLargerThanTheScreenIsDrawnAllTheSame()
    {
        for (var frame = 0; frame < 4; frame++)
        {
            var quad = new Quad { picture = Flag, scale = new(30_000, 30_000), color = Color.white, owner = Red };
            using var image = Paint(painter => painter.Draw([quad]));
            AssertColor("#ffff0000", image, 20, 20);
        }
    }

    [Fact]
    public void ASteadyFrameLeavesNoGarbage()
    {
        var flag = Flag;
        var quads = new Quad[1000];
        for (var i = 0; i < quads.Length; i++)
            quads[i] = new() { picture = flag, position = new(i % 40, i / 25), scale = Vector2.one, angle = i, color = Color.white, owner = Red };
        var text = Fonts.Layout("10:00", new(12));
        using var bitmap = new SKBitmap(40, 40);
        using var canvas = new SKCanvas(bitmap);
        var painter = new Painter(content.pictures);

        long DrawFrame()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            painter.Begin(canvas, 1);
            painter.Push(YUp);
            painter.Draw(quads);
            painter.Pop();
            for (var i = 0; i < 20; i++)
            {
                painter.PushClip(new(0, 0, 20, 20), 4);
                painter.Draw(flag, new(0, 0, 30, 20), Color.white, Red);
                painter.Fill(new(0, 0, 5, 5), Blue, 2);
                painter.Draw(text, new(0, 0), Red);
                painter.PopClip();
            }
            painter.End();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        for (var i = 0; i < 3; i++) DrawFrame();
        Assert.InRange(DrawFrame(), 0, 1000);
    }

    /// <summary>If all accents were drawn, they would be stacked on top of each other across the whole screen.</summary>
    [Fact]
    public void HundredsOfAccentsStayWithTheirLetter()
    {
        using var image = Paint(painter => painter.Draw(Fonts.Layout("a" + new string('\u0301', 300), new(8)), new(16, 28), Color.white));
        Assert.All(Enumerable.Range(0, 40), x => Assert.Equal(image.GetPixel(39, 39), image.GetPixel(x, 2)));
        Assert.Contains(Enumerable.Range(28, 10), y => image.GetPixel(18, y) != image.GetPixel(39, 39));
    }

    /// <summary>
    /// Letters of an animated word are drawn one by one. Together they must look like the whole word, even where the shape of a letter or its
    /// distance depends on its neighbours.
    /// </summary>
    [Fact]
    public void SplitGlyphsLookLikeWholeWord()
    {
        var style = new TextStyle(88, TextWeight.Black);
        var whole = Fonts.Layout("Поражение", style);
        using var together = Snapshot.Take(painter => painter.Draw(whole, default, Color.white), whole.size, content.pictures);
        using var alone = Snapshot.Take(painter =>
        {
            foreach (var (letter, middle) in Fonts.SplitIntoGlyphs(whole.text, style)) painter.Draw(letter, middle - letter.size / 2, Color.white);
        }, whole.size, content.pictures);
        Assert.Equal([], PixelDifferences.Find(alone, together));
    }
}
