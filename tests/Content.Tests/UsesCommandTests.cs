using Tools.Uses;

namespace Content.Tests;

/// <summary>Tests for replacing one thing by another in a small project.</summary>
public sealed class UsesCommandTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("uses-").FullName;

    public void Dispose() => Directory.Delete(root, recursive: true);

    [Fact]
    public void ASoundIsReplacedButNotThePictureOfTheSameName()
    {
        foreach (var file in new[] { "pictures/bell.svg", "sounds/bell.json", "sounds/horn.json" }) Write($"content/{file}", "{}");
        Write("content/texts/en.json", "{}");
        const string record = """
            { // what a "bell" does
              "class": "BuildingParametersInfo", "name": "bell",
              "towerFireSFX": "bell",
              "iconResource": "bell", "graveyardSFX": "bell"
            }
            """;
        Write("content/data/belfry.json", record);
        Write("src/Ringer.cs", "Sound.Play(\"bell\");");

        var finder = new ContentUseFinder(root);
        Assert.Equal([ContentKind.Picture, ContentKind.Sound], finder.FindKinds("bell"));
        var uses = finder.Find(ContentKind.Sound, "bell");
        Assert.Equal([("content/data/belfry.json", 3, true), ("content/data/belfry.json", 4, false), ("src/Ringer.cs", 1, false)],
            uses.Select(use => (use.file, use.line, use.isCertain)));

        foreach (var use in uses) use.Replace(root, "bell", "horn");
        Assert.Equal(record.Replace("FireSFX\": \"bell\"", "FireSFX\": \"horn\""), File.ReadAllText(Path.Combine(root, "content/data/belfry.json")));
        Assert.Equal("Sound.Play(\"bell\");", File.ReadAllText(Path.Combine(root, "src/Ringer.cs")));
    }

    private void Write(string file, string text)
    {
        var path = Path.Combine(root, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
