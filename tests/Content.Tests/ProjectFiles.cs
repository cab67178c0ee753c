using System.Text.RegularExpressions;
using KX.Engine;

namespace Content.Tests;

/// <summary>All files that people write in this project.</summary>
internal static class ProjectFiles
{
    public static readonly string root = Path.GetFullPath("..", ContentFolder.Path);

    public static readonly string[] all = [.. new[] { "src", "content", "tests", "bench" }
        .SelectMany(folder => Directory.EnumerateFiles(Path.Combine(root, folder), "*", SearchOption.AllDirectories))
        .Where(file => !Regex.IsMatch(file, @"[\\/](bin|obj)[\\/]")), .. Directory.GetFiles(root)];
}
