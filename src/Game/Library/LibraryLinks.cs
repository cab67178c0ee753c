using System.Globalization;
using System.Text.RegularExpressions;
using Stage.Windows;
using VL2.Managers;
using VL2.UI;

namespace VL2.Library;

/// <summary>Leads from words in texts to the articles about them.</summary>
public sealed partial class LibraryLinks : BaseManager<LibraryLinks>
{
    private const string Beginning = "library://";

    public override void OnCreate() => WindowInput.LinkPressed += Follow;

    protected override void OnDestroy() => WindowInput.LinkPressed -= Follow;

    /// <summary>The first link of a text that leads to no article.</summary>
    public static string? FindBroken(string text)
        => Link().Matches(text).Select(link => link.Value).FirstOrDefault(target => Books.FindGroup(Read(target)) == null);

    /// <summary>The number of the article to which a link leads; 0 for one that leads to none.</summary>
    private static int Read(string target)
        => target.StartsWith(Beginning, StringComparison.Ordinal)
        && int.TryParse(target[Beginning.Length..], NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? number : 0;

    private static void Follow(string target) => Open(Read(target));

    /// <summary>Opens an article. Nothing happens if there is no such one.</summary>
    public static void Open(int number)
    {
        if (Books.FindGroup(number) is { } group)
            LibraryPopupScreen.Open(HomeScreen.current?.pictures, group, Array.FindIndex(group.items, article => article.clientId == number));
    }

    [GeneratedRegex(Beginning + @"\w*")]
    private static partial Regex Link();
}
