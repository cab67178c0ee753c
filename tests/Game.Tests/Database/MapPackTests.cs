using SkiaSharp;
using VL2.Packs;

namespace Game.Tests.Database;

public class MapPackTests
{
    /// <summary>A map pack written by another program, with its own BZip2 compression.</summary>
    private const string File = """
        Vk1QMVwAAAA3AAAAQlpoOTFBWSZTWTatBRYAABqfgFAEbBAAQgAELiReCiAASIKbKaYI9J6PVBQaNGgyA0mQVcRrPREwPB2O6ltCmyPt2iUvdD
        Kc0figB/R8XckU4UJA2rQUWAEAAABFAAAAiVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAADElEQVR42mP4z8AAAAMBAQD3A0FD
        AAAAAElFTkSuQmCC
        """;

    /// <summary>Players already have such files, and will share them for years.</summary>
    [Fact]
    public void ExistingMapPackFilesCanStillBeRead()
    {
        var pack = MapPack.Read(Convert.FromBase64String(File));
        Assert.Equal("""{ "class": "MapHeader", "title": "\u0414\u043e\u043c" }""", pack.text);
        Assert.Equal("own/2e9b06dc65a4dec84a3eb3124553ec93", Assert.Single(pack.pictures).name);
        Assert.Equal(pack.mark, new MapPack("""{ "class": "MapHeader", "title": "Дом" }""", pack.pictures).mark);
        Assert.Equal(pack.mark, MapPack.Read(pack.ToBytes()).mark);
    }

    /// <summary>An image of one colour is hardly a kilobyte as a file, but four megabytes when decoded.</summary>
    [Fact]
    public void PicturesThatWouldFillTheMemoryAreRefused()
    {
        using var large = new SKBitmap(PackedPicture.MaxSide, PackedPicture.MaxSide);
        var picture = new PackedPicture(large.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        Assert.Equal(10, new MapPack("{}", Enumerable.Repeat(picture, 10)).pictures.Count);
        Assert.Throws<InvalidDataException>(() => new MapPack("{}", Enumerable.Repeat(picture, 400)));
    }
}
