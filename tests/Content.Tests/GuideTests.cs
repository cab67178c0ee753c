using System.Text.RegularExpressions;

namespace Content.Tests;

/// <summary>
/// Tests that the documentation is still correct: each line of its examples must exist in the code, and so must everything that it names.
/// </summary>
public class GuideTests
{
    private const string Name = @"\b[A-Z][a-z]\w+", Link = @"\]\(([^):#]+)[)#]", Place = @"^(src|content|tests|bench)(/(?!NAME)[\w.-]+)+$";

    private static readonly HashSet<string> lines
        = [.. ProjectFiles.all.Where(file => Path.GetExtension(file) is ".cs" or ".json").SelectMany(File.ReadLines).Select(line => line.Trim())];

    private static readonly HashSet<string> names = [.. lines.Concat(ProjectFiles.all).SelectMany(text => Regex.Matches(text, Name))
        .Select(name => name.Value)];

    public static TheoryData<string> pages
        => [.. ProjectFiles.all.Where(file => file.EndsWith(".md", StringComparison.Ordinal))
            .Select(file => Path.GetRelativePath(ProjectFiles.root, file))];

    [Theory]
    [MemberData(nameof(pages))]
    public void GuideNamesOnlyExistingCodeAndFiles(string page)
    {
        var folder = Path.GetDirectoryName(Path.Combine(ProjectFiles.root, page))!;
        var example = "";
        foreach (var line in File.ReadLines(Path.Combine(ProjectFiles.root, page)))
            if (line.StartsWith("```", StringComparison.Ordinal)) example = example == "" ? line : "";
            else if (example == "```csharp") Assert.True(line.StartsWith("// ", StringComparison.Ordinal) || lines.Contains(line.Trim()), line);
            else if (example == "")
            {
                // text that begins with these characters is a folder of the player
                string[] quoted = [.. FindQuoted(line).Where(text => text is not ([] or ['~' or '%', ..]))];
                Assert.All(quoted.Where(text => Regex.IsMatch(text, Place)),
                    place => Assert.True(Path.Exists(Path.Combine(ProjectFiles.root, place)), place));
                Assert.All(quoted.SelectMany(text => Regex.Matches(text, Name)), name => Assert.Contains(name.Value, names));
                Assert.All(Regex.Matches(line, Link), link => Assert.True(Path.Exists(Path.Combine(folder, link.Groups[1].Value)), link.Value));
            }
    }

    /// <summary>
    /// Newcomers who search for a thing by its usual name find its name in this project. That name must occur where the table says.
    /// </summary>
    [Fact]
    public void ArchitectureTableNamesOccurInTheirFolders()
    {
        var isInTable = false;
        foreach (var line in File.ReadLines(Path.Combine(ProjectFiles.root, "ARCHITECTURE.md")))
        {
            var cells = line.Split('|', StringSplitOptions.TrimEntries);
            isInTable = cells.Length > 3 && (isInTable || cells[^2] == "Look in");
            if (!isInTable) continue;
            string[] places = [.. FindQuoted(cells[^2]).Select(place => Path.GetFullPath(place, ProjectFiles.root))];
            string[] files = [.. ProjectFiles.all.Where(file => places.Any(place => file.StartsWith(place, StringComparison.Ordinal)))];
            Assert.All(FindQuoted(string.Join('|', cells[..^2])),
                name => Assert.True(Array.Exists(files, file => Regex.IsMatch(File.ReadAllText(file), $@"\b{name}\b")), $"{name}: {line}"));
        }
    }

    private static IEnumerable<string> FindQuoted(string line) => line.Split('`').Where((_, index) => index % 2 == 1);
}
