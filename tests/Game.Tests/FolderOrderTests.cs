using System.Text.RegularExpressions;
using KX.Engine;
using VL2.Content;

namespace Game.Tests;

/// <summary>
/// Folders depend on each other in one direction only, so a change affects only the folders that build on it. The table of folders in ARCHITECTURE.md
/// has that order.
/// </summary>
public class FolderOrderTests
{
    private const string Advice = "These use what comes later in the table of folders (ARCHITECTURE.md). Move it to the first of those that need it, "
        + "or let the user offer a base or an event to what comes later, as ResourceFinder and HomeScreen do:";

    private readonly HashSet<Type> classes = [.. typeof(MethodBodyReader).Assembly.GetTypes().Where(type => type.Namespace?.StartsWith("VL2.") == true)];

    [Fact]
    public void FoldersOnlyUseFoldersAboveThemInArchitectureTable()
    {
        var folders = classes.Select(FolderOf).ToHashSet();
        var table = File.ReadLines(Path.Combine(ContentFolder.Path, "../ARCHITECTURE.md")).SkipWhile(line => !line.StartsWith("| Folder |"))
            .TakeWhile(line => line != "");
        var order = table.SelectMany(line => Regex.Matches(line.Split('|')[1], @"\w+")).Select(word => word.Value).Where(folders.Contains).ToList();
        Assert.Empty(folders.Except(order)); // each folder has a line in the table
        var errors = from user in classes
                     from used in ReferencedTypes.Find(user).Distinct().Where(classes.Contains)
                     where order.IndexOf(FolderOf(used)) > order.IndexOf(FolderOf(user))
                     select $"{FolderOf(user)}: {ReferencedTypes.Outermost(user).Name} uses "
                         + $"{ReferencedTypes.Outermost(used).Name} ({FolderOf(used)})";
        var found = errors.Distinct().Order().ToArray();
        Assert.True(found.Length == 0, $"{Advice}\n{string.Join('\n', found)}");
    }

    /// <summary>Scenes count as part of the gallery, wherever they are: they may show a feature together with those that build on it.</summary>
    private static string FolderOf(Type type) => type.Namespace!.Split('.') is [_, .., "Scenes"] ? "Gallery" : type.Namespace!.Split('.')[1];
}
