using Game.Tests.Database;
using VL2.Content;
using VL2.ServerApi;

namespace Content.Tests;

public class TableCheckTests
{
    [Theory]
    [InlineData("\"a\": \"x\",\n\"a\": \"y\"", "content/texts/en.json(3): \"a\" stands here twice")]
    [InlineData("\"a\": \"x\",\n\"b\": \"\"", "content/texts/en.json(3): \"b\" is empty")]
    [InlineData("\"a\": \"See [this](library://1)\",\n\"b\": \"and [that](library://9999)\"",
        "content/texts/en.json(3): library://9999 leads to no article")]
    [InlineData("\"a\": \"x{?Shop: y|z}\",\n\"b\": \"x{?Market: y}\"", "content/texts/en.json(3): There is no feature \"Market\"")]
    public void DuplicateAndEmptyTextsAndDeadReferencesAreReported(string lines, string error)
    {
        using var folder = new RecordFolder(("en", $"{{\n{lines}\n}}"));
        Assert.Equal(error, Assert.Single(TextCheck.Run(folder.path, [], [])).ToString());
    }

    [Theory]
    [InlineData("{0} matches, one match", "\"match\": the glossary says \"battle\"")]
    [InlineData("{0}...", "Three dots are one sign: …")]
    [InlineData("{0} \\\"so\\\"", "Quotation marks are “ ” or « »")]
    [InlineData("{0} isn’t", "The apostrophe is '")]
    [InlineData("{0} – so", "The dash between words is a long one: —")]
    [InlineData("In {0} s", "Before \"s\" stands a no-break space, \\u00a0")]
    [InlineData("In {1}", "Another language has other numbers here")]
    public void WrongWordsAndTypographyInTextsAreReported(string text, string error)
    {
        using var folder = new RecordFolder(("en", "{ \"a\": \"{0:0.0}\" }"), ("fr", $"{{ \"a\": \"{text}\" }}"),
            ("glossary/fr", "{ \"match\\\\b\": \"battle\" }"));
        Assert.Equal($"content/texts/fr.json(1): {error}", Assert.Single(TextCheck.Run(folder.path, [], [])).ToString());
    }

    /// <summary>The titles of records and events must differ from each other. All other texts may be the same.</summary>
    [Theory]
    [InlineData("\"Fair\": \"Feasts\",\n\"Feast\": \"feasts\"", "\"Feast\" has the same title as \"Fair\"")]
    [InlineData("\"Fair\": \"Feasts\",\n\"Event|Kites\": \"Feasts\", \"Event|KitesIdea\": \"Fly\"", "\"Event|Kites\" has the same title as \"Fair\"")]
    [InlineData("\"Fair\": \"Feasts\",\n\"Button\": \"Feasts\"", null)]
    public void DuplicateTitlesAreReported(string lines, string? error)
    {
        using var folder = new RecordFolder(("en", $"{{\n{lines}\n}}"));
        var found = TextCheck.Run(folder.path, [], titles: ["Fair", "Feast"]).SingleOrDefault();
        Assert.Equal(error == null ? default : new("content/texts/en.json", 3, error), found);
    }

    [Fact]
    public void ErrorKeyWithoutTextIsReported()
    {
        var texts = Enum.GetNames<ErrorKey>().Select(key => $"Errors|{key}");
        Assert.Empty(ErrorTextCheck.Run(texts));
        Assert.Contains("\"Errors|NameTaken\"", Assert.Single(ErrorTextCheck.Run(texts.Except(["Errors|NameTaken"]))));
    }

    [Theory]
    [InlineData("\"cost\": 3", null)]
    [InlineData("\"cost\": \"3\"", "\"3\" stands where a number belongs")]
    [InlineData("\"costs\": 3", "No record names the key \"costs\" beside a number")]
    [InlineData("\"cost\": 3 3", "invalid after a value")]
    public void InvalidNumberOverridesAreReported(string line, string? error)
    {
        using var folder = new RecordFolder(("numbers", $"{{ {line} }}"));
        var found = NumberOverridesCheck.Run(Path.Combine(folder.path, "numbers.json"), ["cost"]).Select(found => found.ToString()).SingleOrDefault();
        if (error == null) Assert.Null(found);
        else Assert.Contains(error, found);
    }
}
