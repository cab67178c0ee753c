using System.Globalization;
using System.Text.RegularExpressions;
using Stage.Windows;
using VL2.Managers;
using VL2.UI;

namespace VL2.Library;

/// <summary>Opens articles from links in texts.</summary>
public sealed partial class LibraryLinks : BaseManager<LibraryLinks>
{
    private const string Beginning = "library://";

    public override void OnCreate() => WindowInput.LinkPressed += Follow;

    protected override void OnDestroy() => WindowInput.LinkPressed -= Follow;

    /// <summary>The text's first link to a missing article; null if all links are valid.</summary>
    public static string? FindBroken(string text)
        => Link().Matches(text).Select(link => link.Value).FirstOrDefault(target => LibraryArticles.FindGroup(Read(target)) == null);

    /// <summary>The id of the article in a link; 0 if the link is invalid.</summary>
    private static int Read(string target)
        => target.StartsWith(Beginning, StringComparison.Ordinal)
        && int.TryParse(target[Beginning.Length..], NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? number : 0;

    private static void Follow(string target) => Open(Read(target));

    /// <summary>Opens an article. Does nothing if it doesn't exist.</summary>
    public static void Open(int number)
    {
        if (LibraryArticles.FindGroup(number) is { } group)
            LibraryPopupScreen.Open(HomeScreen.current?.pictures, group, Array.FindIndex(group.items, article => article.clientId == number));
    }

    [GeneratedRegex(Beginning + @"\w*")]
    private static partial Regex Link();
}
