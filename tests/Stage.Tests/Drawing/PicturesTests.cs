using System.IO.Compression;
using System.Runtime.CompilerServices;
using KX;
using KX.Content;
using KX.Engine;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;

namespace Stage.Tests.Drawing;

public sealed class PicturesTests : IDisposable
{
    private readonly PictureFolder content = new();

    public void Dispose() => content.Dispose();

    [Theory]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 20'><rect")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg'><rect width='20' height='20'/></svg>")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 20'><script>alert(1)</script></svg>")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 20'><image href='http://localhost/a.png'/></svg>")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 20'><rect fill='url( \"other.svg#a\")'/></svg>")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 20'><style>@import 'other.css';</style></svg>")]
    [InlineData("<!DOCTYPE svg [<!ENTITY a SYSTEM 'file:///etc/passwd'>]><svg viewBox='0 0 20 20'><text>&a;</text></svg>")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 20'><g><animateTransform type='rotate' from='0' to='90'/></g></svg>")]
    public void APictureThatIsBrokenOrReachesOutsideShowsAPlaceholder(string svg)
    {
        var lines = new List<string>();
        void OnLogWritten(LogLevel level, string text, Exception? error) => lines.Add(text);
        Log.Written += OnLogWritten;
        var picture = content.Add("broken", svg);
        content.pictures.Get("broken");
        Log.Written -= OnLogWritten;

        Assert.Contains("broken.svg", Assert.Single(lines));
        Assert.Contains("broken.svg", Assert.Single(content.pictures.Errors));
        using var image = Snapshot.Take(painter => painter.Draw(picture, new(0, 0, 48, 48), Color.white, Color.white), new(48, 48), content.pictures);
        Assert.Equal("#ffff2bd6", image.GetPixel(24, 8).ToString());
    }

    [Fact]
    public void StillPictureHasMarksButNoMovingParts()
    {
        var whole = content.Add("house", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 20">
              <g class="owner"><g class="moving"><rect width="20" height="10" fill="#fff"/></g></g>
              <line class="flag" x1="2" y1="3" x2="12.5" y2="3"/>
            </svg>
            """);
        var still = content.pictures.Get("house", new(isStill: true));

        Assert.Equal([new PictureMark("flag", new(2, 3), new(12.5f, 3))], still.marks);
        Assert.Equal(255, Paint(whole).Alpha);
        Assert.Equal(0, Paint(still).Alpha);

        SKColor Paint(Picture picture)
        {
            using var image = Snapshot.Take(painter => painter.Draw(picture, new(0, 0, 20, 20), Color.white, Color.white), new(20, 20),
                content.pictures);
            return image.GetPixel(10, 5);
        }
    }

    /// <summary>The server's picture can be larger and have another shape. It is then scaled to fit, and stands on the lower edge.</summary>
    [Fact]
    public void PictureOfServerContentReplacesThatOfGame()
    {
        var usual
            = content.Add("hero", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 20'><rect width='20' height='20' fill='#00f'/></svg>");
        using var bitmap = new SKBitmap(80, 40);
        bitmap.Erase(SKColors.Red);
        ServerContent.current = Pack("pictures/hero.png", bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        var own = content.pictures.Get("hero");
        ServerContent.current = null;

        Assert.Same(usual, content.pictures.Get("hero"));
        using var image = Snapshot.Take(painter => painter.Draw(own, new(0, 0, 20, 20), Color.white, Color.white), new(20, 20), content.pictures);
        Assert.Equal((new(20, 20), 0, SKColors.Red), (own.size, image.GetPixel(10, 5).Alpha, image.GetPixel(10, 15)));
    }

    /// <summary>Otherwise, the pictures of all servers that a player has visited would fill the memory.</summary>
    [Fact]
    public void PicturesOfFormerServerAreFreed()
    {
        var picture = ShowServer();
        GC.Collect();
        Assert.False(picture.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference ShowServer()
    {
        using var bitmap = new SKBitmap(8, 8);
        ServerContent.current = Pack("pictures/hero.png", bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        var picture = new WeakReference(content.pictures.Get("hero"));
        Assert.True(picture.IsAlive);
        ServerContent.current = null;
        return picture;
    }

    private static ServerContent Pack(string name, byte[] file)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
        using (var entry = archive.CreateEntry(name).Open()) entry.Write(file);
        return ServerContent.Read(packed.ToArray(), "");
    }

    [Fact]
    public void OpenPictureShowsWholeViewWithoutFrame()
    {
        var framed = content.Add("feast", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 20">
              <defs><clipPath id="page"><rect width="20" height="20"/></clipPath></defs>
              <view viewBox="-20 0 40 30"/>
              <g clip-path="url(#page)"><rect x="-20" width="40" height="30" fill="#00f"/></g>
              <rect class="framed" width="20" height="20" fill="#f00"/>
            </svg>
            """);
        var open = content.pictures.Get("feast", new(isOpen: true));

        Assert.Equal((new(20, 20), new(40, 30)), (framed.size, open.size));
        Assert.Equal(SKColors.Red, Paint(framed, 10, 10));
        Assert.Equal(SKColors.Blue, Paint(open, 5, 25));
        Assert.Equal(SKColors.Blue, Paint(open, 30, 10));

        SKColor Paint(Picture picture, int x, int y)
        {
            using var image = Snapshot.Take(painter => painter.Draw(picture, new(0, 0, picture.size.x, picture.size.y), Color.white, Color.white),
                picture.size, content.pictures);
            return image.GetPixel(x, y);
        }
    }

    [Theory]
    [InlineData(30, 15, true)]
    [InlineData(30, 45, false)] // too far below the edge
    [InlineData(30, 5, false)] // above the roof
    [InlineData(70, 15, false)] // smoke from the chimney
    public void SnowLiesAlongUpperEdges(int x, int y, bool isCovered)
    {
        content.Add("roof", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 60">
              <rect x="10" y="8" width="80" height="50" fill="#804020"/><line class="smoke" x1="60" y1="8" x2="80" y2="8"/>
            </svg>
            """);
        using var image = Snapshot.Take(painter =>
            painter.Draw(content.pictures.Get("roof", new(cover: Color.white)), new(0, 0, 100, 60), Color.white, Color.white), new(100, 60),
            content.pictures);
        Assert.Equal(isCovered, image.GetPixel(x, y) == SKColors.White);
    }

    [Theory]
    [InlineData(10, "#ffff0000")] // a roof
    [InlineData(30, "#ffffffff")] // a wall in front of it
    [InlineData(50, "#ffff0000")] // another roof in front of that
    [InlineData(70, "#ff800000")] // the shadow on it
    public void OwnerPartsAreColouredAndKeepTheirDrawingOrder(int x, string color)
    {
        content.Add("village", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 20">
              <g class="owner"><rect width="60" height="20" fill="#fff"/></g>
              <g fill="#fff"><rect x="20" width="60" height="20"/><rect class="owner" x="40" width="40" height="20"/></g>
              <g class="owner"><rect x="60" width="20" height="20" fill="#808080"/></g>
            </svg>
            """);
        using var image = Snapshot.Take(painter => painter.Draw(content.pictures.Get("village"), new(0, 0, 80, 20), Color.white, new(1, 0, 0)),
            new(80, 20), content.pictures);
        Assert.Equal(color, image.GetPixel(x, 10).ToString());
    }

    [Fact]
    public void SnowSettlesOnRoofsButNotOnFlags()
    {
        content.Add("snowed", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 60">
              <rect class="owner" x="10" y="8" width="80" height="50" fill="#fff"/>
              <g class="owner"><rect class="moving" x="50" y="8" width="40" height="50" fill="#fff"/></g>
            </svg>
            """);
        using var image = Snapshot.Take(painter =>
            painter.Draw(content.pictures.Get("snowed", new(cover: Color.white)), new(0, 0, 100, 60), Color.white, Color.black), new(100, 60),
            content.pictures);
        Assert.Equal((SKColors.White, SKColors.Black), (image.GetPixel(30, 15), image.GetPixel(70, 15)));
    }

    [Theory]
    [InlineData(0, null, 2)]
    [InlineData(0.25f, null, 7)]
    [InlineData(0.5f, null, 12)]
    [InlineData(1, null, 2)]
    [InlineData(0.5f, "jump", 16)]
    [InlineData(0.5f, "unknown", 12)]
    public void AnimatedPartsFollowMomentAndMovement(float moment, string? movement, int x)
    {
        content.Add("puppet", """
            <svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 20'><g>
              <animateTransform class='jump' attributeName='transform' type='translate' values='14 0'/>
              <animateTransform attributeName='transform' type='translate' values='0 0; 10 0; 0 0'/><rect id='owner' width='4' height='4'/>
            </g></svg>
            """);
        using var image = Snapshot.Take(painter =>
            painter.Draw(content.pictures.Get("puppet", new(moment: moment, movement: movement)), new(0, 0, 20, 20), Color.white, Color.white),
            new(20, 20), content.pictures);
        Assert.Equal(x, Enumerable.Range(0, 20).Where(column => image.GetPixel(column, 2).Alpha > 200).Average() + 0.5);
    }

    /// <summary>When the game ends, another thread can be in the middle of painting a map.</summary>
    [Fact]
    public void PictureInUseSurvivesDisposalOfPictures()
    {
        var house
            = content.Add("house", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 20'><rect width='20' height='20' fill='#f00'/></svg>");
        content.pictures.Dispose();
        using var land = new SKBitmap(20, 20);
        using var canvas = new SKCanvas(land);
        house.Paint(canvas, new(0, 0, 20, 20), Color.white, Color.white);
        Assert.Equal(SKColors.Red, land.GetPixel(10, 10));
    }

    /// <summary>Many maps are painted in advance for players who then never look at them, and each one takes up a lot of memory.</summary>
    [Fact]
    public void OnlyNewestPreparedDrawingsAreKept()
    {
        var drawn = new List<int>();
        for (var i = 0; i < 20; i++) content.pictures.Prepare(new CountedDrawing(i, drawn), new(10, 10), 1);
        Show(19);
        Assert.Equal(20, drawn.Count);
        Show(0);
        Assert.Equal([19, 0], drawn[^2..]); // the first one had to be drawn again

        void Show(int number)
            => Snapshot.Take(painter => painter.Draw(new CountedDrawing(number, drawn), new Rect(0, 0, 10, 10), Color.white), new(10, 10),
            content.pictures).Dispose();
    }

    /// <summary>Players see many maps in one evening, but return to the main menu after each of them.</summary>
    [Fact]
    public void OnlyTheNewestHiddenDrawingStaysInMemory()
    {
        var (drawn, size) = (new List<int>(), new Vector2(1000, 1000));
        for (var i = 1; i <= 40; i++)
        {
            Show(i);
            Show(0);
        }
        Assert.Equal(Enumerable.Range(0, 41).Order(), drawn.Order());
        Assert.InRange(content.pictures.bytes, 30_000_000, 80_000_000);
        Show(40);
        Assert.Equal(41, drawn.Count);
        Show(1);
        Assert.Equal(42, drawn.Count);

        void Show(int number)
            => Snapshot.Take(painter => painter.Draw(new CountedDrawing(number, drawn), new Rect(0, 0, size.x, size.y), Color.white), size,
            content.pictures).Dispose();
    }

    /// <summary>A large map takes a second to draw for each of its sizes: in the match, on the minimap, and behind the waiting screen.</summary>
    [Fact]
    public void ADrawingIsSharedByAllItsSizes()
    {
        var (drawn, size) = (new List<int>(), new Vector2(640, 320));
        content.pictures.Prepare(new CountedDrawing(1, drawn), size, 1, smaller: [0.25f, 0.06f]);
        foreach (var (zoom, closeness) in new[] { (1, 1), (0.25f, 1), (0.06f, 1), (0.5f, 2f), (1.6f, 1.6f) })
            Snapshot.Take(painter =>
            {
                painter.Push(Transform2D.From(Vector2.zero, Vector2.one * zoom, 0));
                painter.Draw(new CountedDrawing(1, drawn), new Rect(0, 0, size.x, size.y), Color.white, closeness);
                painter.Pop();
            }, size * zoom, content.pictures).Dispose();
        Assert.Single(drawn);
    }

    /// <summary>When a panel has moved, its size can differ by a millionth, because of rounding.</summary>
    [Fact]
    public void MovingADrawingDoesntRedrawIt()
    {
        var drawn = new List<int>();
        foreach (var width in new[] { 330, 330.00006f, 329.99994f })
            Snapshot.Take(painter => painter.Draw(new CountedDrawing(1, drawn), new Rect(0, 0, width, 20), Color.white), new(330, 20),
                content.pictures).Dispose();
        Assert.Single(drawn);
    }

    [Fact]
    public void PreparedDrawingIsSharpInFirstFrame()
    {
        var (size, tint, zoom) = (new Vector2(200, 100), new Color(0.5f, 1, 0.8f), 0.7f);
        content.pictures.Prepare(new SlopeDrawing(), size, zoom, tint);
        using var first = Show();
        Show().Dispose();
        using var later = Show();
        Assert.Equal(later.Bytes, first.Bytes);
        using var other = new PictureFolder();
        Assert.NotEqual(later.Bytes, Show(other).Bytes); // a drawing that isn't prepared is blurred at first, so that it costs less time

        SKBitmap Show(PictureFolder? folder = null) => Snapshot.Take(painter =>
        {
            painter.Push(Transform2D.From(Vector2.zero, Vector2.one * zoom, 0));
            painter.Draw(new SlopeDrawing(), new Rect(0, 0, size.x, size.y), tint);
            painter.Pop();
        }, size * zoom, (folder ?? content).pictures);
    }

    private sealed record SlopeDrawing : IDrawing
    {
        public float margin => 0;

        public void Draw(SKCanvas canvas, Vector2 size)
        {
            using var pen = new SKPaint { Color = SKColors.White, IsStroke = true, StrokeWidth = 3, IsAntialias = true };
            for (var x = 0; x < size.x; x += 20) canvas.DrawLine(x, 0, x + 40, size.y, pen);
        }
    }

    private sealed record CountedDrawing(int number, List<int> drawn) : IDrawing
    {
        public float margin => 0;

        public void Draw(SKCanvas canvas, Vector2 size) => drawn.Add(number);
    }
}
