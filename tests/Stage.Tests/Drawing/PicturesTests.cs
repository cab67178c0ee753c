using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Drawing;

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
    public void APictureThatIsBrokenOrReachesOutsideShowsAPlaceholder(string svg)
    {
        var lines = new List<string>();
        void Hear(LogLevel level, string text, Exception? error) => lines.Add(text);
        Log.Written += Hear;
        var picture = content.Add("broken", svg);
        content.pictures.Get("broken");
        Log.Written -= Hear;

        Assert.Contains("broken.svg", Assert.Single(lines));
        Assert.Contains("broken.svg", Assert.Single(content.pictures.Faults));
        using var image = Snapshot.Take(painter => painter.Draw(picture, new(0, 0, 48, 48), Color.white, Color.white), new(48, 48), content.pictures);
        Assert.Equal("#ffff2bd6", image.GetPixel(24, 8).ToString());
    }

    [Fact]
    public void APictureSaysWhereThingsMoveAndCanBeShownWithoutThem()
    {
        var whole = content.Add("house", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 20">
              <g id="owner"><g class="moving"><rect width="20" height="10" fill="#fff"/></g></g>
              <line class="flag" x1="2" y1="3" x2="12.5" y2="3"/>
            </svg>
            """);
        var still = content.pictures.Get("house", isStill: true);

        Assert.Equal([new Mark("flag", new(2, 3), new(12.5f, 3))], still.marks);
        Assert.Equal(255, Paint(whole).Alpha);
        Assert.Equal(0, Paint(still).Alpha);

        SKColor Paint(Picture picture)
        {
            using var image = Snapshot.Take(painter => painter.Draw(picture, new(0, 0, 20, 20), Color.white, Color.white), new(20, 20), content.pictures);
            return image.GetPixel(10, 5);
        }
    }
}
