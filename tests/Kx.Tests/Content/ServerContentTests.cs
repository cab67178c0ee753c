using System.IO.Compression;
using System.Text;
using KX.Content;
using KX.Content.Data;
using KX.Engine;

namespace Kx.Tests.Content;

/// <summary>Tests for the changes to a game that a server sends. A server can send anything.</summary>
public sealed class ServerContentTests
{
    [Theory]
    [InlineData("texts/en.json", 10, true)]
    [InlineData("data/../../en.json", 10, false)]
    [InlineData("/data/en.json", 10, false)]
    [InlineData("data/en.dll", 10, false)]
    [InlineData("pictures/../en.png", 10, false)]
    [InlineData("pictures/hero.svg", 10, false)] // a drawing can refer to anything
    [InlineData("texts/en.json", ServerContent.MaxBytes + 1, false)] // compressed, it's only a thousandth of that
    public void OnlyDataFilesWithinSizeLimitAreAccepted(string name, int length, bool isFine)
    {
        var pack = Pack((name, length));
        if (isFine) Assert.Equal(["en"], ServerContent.Read(pack, "").FindIn("texts"));
        else Assert.Throws<InvalidDataException>(() => ServerContent.Read(pack, ""));
    }

    [Fact]
    public void DamagedDuplicateOrTooManyFilesAreRejected()
    {
        Assert.Throws<InvalidDataException>(() => ServerContent.Read([1, 2, 3], ""));
        Assert.Throws<InvalidDataException>(() => ServerContent.Read(Pack(("texts/en.json", 1), ("texts/en.json", 2)), ""));
        var many = Enumerable.Range(0, ServerContent.MaxFiles + 1).Select(number => ($"data/{number}.json", 1));
        Assert.Throws<InvalidDataException>(() => ServerContent.Read(Pack([.. many]), ""));
    }

    /// <summary>Otherwise, any server could change a fixed text whose key has been renamed.</summary>
    [Fact]
    public void EveryProtectedTextExistsInTheGame()
    {
        var file = Path.Combine(ContentFolder.Of("texts"), "en.json");
        Assert.Subset(DataFile.Parse(File.ReadAllBytes(file), file).members.Select(line => line.name).ToHashSet(), ProtectedTexts.ways.ToHashSet());
    }

    /// <summary>A change doesn't modify the usual file, since the program may use that again later.</summary>
    [Fact]
    public void ChangingAFileCreatesACopy()
    {
        const string Usual = """{ "prices": [{ "gold": 1 }, { "gold": 2 }] }""";
        var own = """{ "prices.1.gold": 3, "prices.0.gems": 4, "prices.2.gold": 5, "free": true }"""u8.ToArray();
        var (usual, errors) = (DataFile.Parse(Encoding.UTF8.GetBytes(Usual), ""), new List<DataError>());
        var changed = ServerContent.Read(Pack(("data/shop.json", own)), "").Change("data/shop.json", usual, errors.Add)!;
        Assert.True(changed.DeepEquals(DataFile.Parse("""{ "prices": [{ "gold": 1, "gems": 4 }, { "gold": 3 }], "free": true }"""u8, "")));
        Assert.True(usual.DeepEquals(DataFile.Parse(Encoding.UTF8.GetBytes(Usual), "")));
        Assert.Equal("There is no place \"prices.2.gold\"", Assert.Single(errors).message);
    }

    /// <summary>Some editors write other encodings. The owner has to learn in which file, and in which line.</summary>
    [Fact]
    public void AFileInAnotherEncodingIsReported()
    {
        var content = ServerContent.Read(Pack(("texts/de.json", Encoding.Latin1.GetBytes("{\n\"Hero\": \"König\" }"))), "server");
        var errors = new List<DataError>();
        Assert.Null(content.Read("texts/de.json", errors.Add));
        Assert.Equal("server/texts/de.json(2): The text isn't UTF-8", Assert.Single(errors).ToString());
    }

    private static byte[] Pack(params (string name, int length)[] files) => Pack([.. files.Select(file => (file.name, new byte[file.length]))]);

    private static byte[] Pack(params (string name, byte[] text)[] files)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
            foreach (var (name, text) in files)
            {
                using var entry = archive.CreateEntry(name).Open();
                entry.Write(text);
            }
        return packed.ToArray();
    }
}
