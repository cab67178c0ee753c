using System.Text.RegularExpressions;
using KX.Content.Data;

namespace VL2.Content;

/// <summary>How the texts of a language are written, as far as a program can tell.</summary>
/// <param name="glossary">Names that things don't have, and those that they do have.</param>
internal sealed partial class Wording(DataNode? glossary)
{
    private static readonly (string wrong, string right)[] signs =
    [
        ("...", "Three dots are one sign: …"),
        ("\"", "Quotation marks are “ ” or « »"),
        ("’", "The apostrophe is '"),
        (" – ", "The dash between words is a long one: —"),
    ];

    private readonly (Regex wrong, string right)[] names =
        [.. (glossary?.members ?? []).Select(name => (new Regex($@"\b(?:{name.name})", RegexOptions.IgnoreCase), name.value.text))];

    /// <summary>What is wrong about a text; null if nothing is.</summary>
    /// <param name="other">The same text in another language.</param>
    public string? FindFault(string text, string other)
        => Array.Find(signs, sign => text.Contains(sign.wrong)).right is { } sign ? sign
            : LooseUnit().Match(text) is { Success: true } unit ? $"Before \"{unit.Groups["unit"]}\" stands a no-break space, \\u00a0"
            : FindNumbers(text) != FindNumbers(other) ? "Another language has other numbers here"
            : FindWrongName(text);

    private string? FindWrongName(string text)
        => names.Select(name => (found: name.wrong.Match(text), name.right)).Where(name => name.found.Success)
            .Select(name => $"\"{name.found}\": the glossary says \"{name.right}\"").FirstOrDefault();

    /// <summary>All numbers in a text, in whatever order they stand, and however each language writes them.</summary>
    private static string FindNumbers(string text)
        => string.Join(' ', Number().Matches(text).Select(number => number.Value).Distinct().Order(StringComparer.Ordinal));

    [GeneratedRegex(@"[\d}] (?<unit>s|seconds?|с|сек|секунд\w*|мин|ч|д|%)(?!\w)")]
    private static partial Regex LooseUnit();

    [GeneratedRegex(@"\{[\w.]+")]
    private static partial Regex Number();
}
