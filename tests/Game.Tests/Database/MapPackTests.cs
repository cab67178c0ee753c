using SkiaSharp;
using VL2.Packs;

namespace Game.Tests.Database;

public class MapPackTests
{
    /// <summary>A pack that another program has written, with BZip2 of its own.</summary>
    private const string File = """
        Vk1QMVwAAAA3AAAAQlpoOTFBWSZTWTatBRYAABqfgFAEbBAAQgAELiReCiAASIKbKaYI9J6PVBQaNGgyA0mQVcRrPREwPB2O6ltCmyPt2iUvdD
        Kc0figB/R8XckU4UJA2rQUWAEAAABFAAAAiVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAADElEQVR42mP4z8AAAAMBAQD3A0FD
        AAAAAElFTkSuQmCC
        """;

    /// <summary>Players have files of today, and give them to each other for years.</summary>
    [Fact]
    public void FilesOfTodayCanBeReadForEver()
    {
        var pack = MapPack.Read(Convert.FromBase64String(File));
        Assert.Equal("""{ "class": "MapHeader", "title": "\u0414\u043e\u043c" }""", pack.text);
        Assert.Equal("own/2e9b06dc65a4dec84a3eb3124553ec93", Assert.Single(pack.pictures).name);
        Assert.Equal(pack.mark, new MapPack("""{ "class": "MapHeader", "title": "Дом" }""", pack.pictures).mark);
        Assert.Equal(pack.mark, MapPack.Read(pack.ToBytes()).mark);
    }

    /// <summary>A picture of one colour is hardly a kilobyte as a file, and four megabytes when it is shown.</summary>
    [Fact]
    public void PicturesThatWouldFillTheMemoryAreRefused()
    {
        using var large = new SKBitmap(PackedPicture.LongestSide, PackedPicture.LongestSide);
        var picture = new PackedPicture(large.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        Assert.Equal(10, new MapPack("{}", Enumerable.Repeat(picture, 10)).pictures.Count);
        Assert.Throws<InvalidDataException>(() => new MapPack("{}", Enumerable.Repeat(picture, 400)));
    }
}
