using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Tests.Drawing;

namespace Stage.Tests.Scene;

public sealed class SpriteBatchTests : IDisposable
{
    private readonly PictureFolder content = new();
    private readonly SpriteBatch spriteBatch = new() { sortsByDepth = true };

    public void Dispose() => content.Dispose();

    /// <summary>A picture that is white on the left and black on the right.</summary>
    private Picture Tile => content.Add("tile", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10"><rect width="5" height="10" fill="#fff"/><rect x="5" width="5" height="10"/></svg>
        """);

    private void Add(float x, float depth, string color, float width = 1) => spriteBatch.Add(new()
    {
        picture = Tile, position = new(x, 5), scale = new(width, 1), depth = depth, color = Color.Parse(color),
    });

    private string[] Draw(params int[] places)
    {
        using var image = Snapshot.Take(spriteBatch.DrawTree, new(40, 10), content.pictures);
        return [.. places.Select(x => image.GetPixel(x, 5).ToString())];
    }

    [Fact]
    public void SpritesAreDrawnInOrderOfDepth()
    {
        spriteBatch.Add(new Sprite(Tile) { position = new(15, 5), depth = 0, color = Color.Parse("#0000ff") });
        spriteBatch.Add(new Sprite(Tile) { position = new(25, 5), depth = 50, color = Color.Parse("#0000ff") });
        Add(5, -3, "#00ff00");
        Add(5, -2, "#ff0000");
        Add(15, 0.5f, "#ff0000");
        Add(25, 2, "#ff0000");
        Add(35, 7, "#ff0000");
        Add(35, 7, "#00ff00");
        Assert.Equal(["#ff00ff00", "#ff0000ff", "#ffff0000", "#ff00ff00"], Draw(2, 12, 22, 32));
    }

    [Fact]
    public void ANegativeWidthMirrors()
    {
        Add(5, 0, "#ff0000", width: -1);
        Assert.Equal(["#ff000000", "#ffff0000"], Draw(2, 7));
    }

    [Fact]
    public void ThousandsOfPicturesLeaveNoGarbage()
    {
        using var canvas = new SKNoDrawCanvas(40, 10);
        var painter = new Painter(content.pictures);
        var tile = Tile;

        long DrawFrame()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            spriteBatch.Clear();
            for (var i = 0; i < 4000; i++)
                spriteBatch.Add(new() { picture = tile, position = new(i % 40, 5), scale = Vector2.one, depth = i * 7 % 100, color = Color.white });
            painter.Begin(canvas, 1);
            spriteBatch.DrawTree(painter);
            painter.End();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        for (var i = 0; i < 3; i++) DrawFrame();
        Assert.InRange(DrawFrame(), 0, 1000);
    }
}
