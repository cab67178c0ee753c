using System.Text.RegularExpressions;

namespace Content.Tests;

public class LineLengthTests
{
    /// <summary>Only texts in quotes may exceed the limit, since they can't be broken.</summary>
    [Fact]
    public void CodeLinesStayWithinMaxLineLength()
    {
        var settings = File.ReadAllText(Path.Combine(ProjectFiles.root, ".editorconfig"));
        var longest = int.Parse(Regex.Match(settings, @"max_line_length = (\d+)").Groups[1].Value);
        Assert.Empty(from file in ProjectFiles.all
                     where file.EndsWith(".cs", StringComparison.Ordinal)
                     from line in File.ReadLines(file).Index()
                     where line.Item.Length > longest && Regex.Replace(line.Item, "\".*\"", "").Length > longest
                     select $"{Path.GetRelativePath(ProjectFiles.root, file)}({line.Index + 1})");
    }
}
