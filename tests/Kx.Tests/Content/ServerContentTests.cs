using System.IO.Compression;
using KX.Content;

namespace Kx.Tests.Content;

/// <summary>A server can send anything.</summary>
public sealed class ServerContentTests
{
    [Theory]
    [InlineData("texts/en.json", 10, true)]
    [InlineData("data/../../en.json", 10, false)]
    [InlineData("/data/en.json", 10, false)]
    [InlineData("data/en.dll", 10, false)]
    [InlineData("texts/en.json", ServerContent.Longest + 1, false)] // it takes a thousandth of that on its way
    public void OnlyDataOfAFairSizeIsTaken(string name, int length, bool isFine)
    {
        var pack = Pack((name, length));
        if (isFine) Assert.Equal(["en"], ServerContent.Read(pack, "").FindIn("texts"));
        else Assert.Throws<InvalidDataException>(() => ServerContent.Read(pack, ""));
    }

    [Fact]
    public void WhatIsDamagedOrStandsThereTwiceIsRefused()
    {
        Assert.Throws<InvalidDataException>(() => ServerContent.Read([1, 2, 3], ""));
        Assert.Throws<InvalidDataException>(() => ServerContent.Read(Pack(("texts/en.json", 1), ("texts/en.json", 2)), ""));
        var many = Enumerable.Range(0, ServerContent.MostFiles + 1).Select(number => ($"data/{number}.json", 1));
        Assert.Throws<InvalidDataException>(() => ServerContent.Read(Pack([.. many]), ""));
    }

    private static byte[] Pack(params (string name, int length)[] files)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
            foreach (var (name, length) in files)
            {
                using var entry = archive.CreateEntry(name).Open();
                entry.Write(new byte[length]);
            }
        return packed.ToArray();
    }
}
