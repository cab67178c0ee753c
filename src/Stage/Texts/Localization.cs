using System.Text.Json;
using System.Text.RegularExpressions;
using KX.Content;
using KX.Engine;
using Stage.Windows;

namespace Stage.Texts;

/// <summary>
/// Texts in the player's language. Each language is a file below content/texts with lines such as <c>"Shop|Price": "Costs {0} coins"</c>. For a
/// missing text its key is shown as «key».
/// </summary>
public static partial class Localization
{
    private static readonly List<string> errors = [];
    private static List<TextTable> tables = [];
    private static TextTable current = new("no texts loaded", []);

    /// <summary>The codes of all languages, such as "en".</summary>
    public static IReadOnlyList<string> languages => [.. tables.Select(table => table.language)];

    public static string language => current.language;

    /// <summary>
    /// Whether keys are shown instead of texts, to find out which text is where. Open windows change at the next <see cref="SetLanguage(string)"/>.
    /// </summary>
    public static bool showsKeys { get; set; }

    /// <summary>
    /// Whether something doesn't exist for the player. A text can contain words that are only shown together with it, and others for when it is
    /// missing: <c>"{?Market:Buy it at the market|Find it in battles}{?Quests: or do quests}."</c> Null if everything exists.
    /// </summary>
    public static Func<string, bool>? isMissing { get; set; }

    /// <summary>The number format of the player's language.</summary>
    public static IFormatProvider numbers => current.numbers;

    /// <summary>Formats a number as is usual in the player's language.</summary>
    public static string Write(int number) => number.ToString("#,0", numbers);

    /// <summary>The index of <see cref="language"/> in <see cref="languages"/>.</summary>
    public static int languageIndex => Math.Max(0, tables.IndexOf(current));

    /// <summary>The keys of all texts in the current language.</summary>
    public static IEnumerable<string> keys => current.texts.Keys;

    /// <summary>The errors found since the last <see cref="Load"/>, such as missing texts, each listed once.</summary>
    public static IReadOnlyList<string> Errors => errors;

    /// <summary>Loads all languages from a folder and selects one. Reports keys that are missing in some languages.</summary>
    /// <param name="server">A server's own content, whose texts replace or extend the game's.</param>
    public static void Load(string folder, string language = "en", ServerContent? server = null)
    {
        errors.Clear();
        tables = [.. Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal).Select(file => Read(file, server)).OfType<TextTable>()];
        foreach (var key in tables.SelectMany(table => table.texts.Keys).Distinct())
            foreach (var table in tables.Where(table => !table.texts.ContainsKey(key))) ReportMissing(table, key);
        SetLanguage(language);
    }

    /// <summary>Changes the language and notifies all windows. An unknown language is ignored and reported.</summary>
    public static void SetLanguage(string language)
    {
        if (tables.Find(table => table.language == language) is not { } table)
        {
            Report($"no texts in the language \"{language}\"");
            return;
        }
        current = table;
        foreach (var window in WindowSystem.root.Children.OfType<WindowObject>().ToArray()) window.OnLocalizationChanged();
    }

    /// <summary>Does nothing if no language has this index.</summary>
    public static void SetLanguage(int index)
    {
        if (index >= 0 && index < tables.Count && index != languageIndex) SetLanguage(tables[index].language);
    }

    public static bool Has(LocalizationKey key) => key.key != null && current.texts.ContainsKey(key.key);

    /// <param name="parameters">Values for the placeholders in the text. Keys among them are replaced by their texts.</param>
    public static string Get(LocalizationKey key, params object?[] parameters)
    {
        if (key.IsNone()) return "";
        if (!current.texts.TryGetValue(key.key!, out var text))
        {
            if (!key.key!.Contains('|')) return key.key; // not a key, but the text itself
            ReportMissing(current, key);
            return $"«{key}»";
        }
        if (showsKeys) return key.key!;
        text = Optional().Replace(text, part => part.Groups[isMissing?.Invoke(part.Groups["thing"].Value) == true ? "otherwise" : "words"].Value);
        if (parameters.Length == 0) return text;
        try
        {
            return string.Format(numbers, text, Array.ConvertAll(parameters, part => part is LocalizationKey name ? Get(name) : part));
        }
        catch (FormatException)
        {
            Report($"{current.file}: \"{key}\" can't take {parameters.Length} parameters: {text}");
            return text;
        }
    }

    /// <summary>The text of a key in each of the <see cref="languages"/>, or the language's code if the text is missing.</summary>
    public static string[] GetInAllLanguages(LocalizationKey key)
        => [.. tables.Select(table => table.texts.GetValueOrDefault(key.key ?? "", table.language))];

    private static TextTable? Read(string file, ServerContent? server)
    {
        try
        {
            return TextTable.Read(file, server, tables);
        }
        catch (JsonException error)
        {
            Report($"{file}: {error.Message}");
            return null;
        }
    }

    private static void ReportMissing(TextTable table, LocalizationKey key) => Report($"{table.file}: no text for \"{key}\"");

    private static void Report(string error)
    {
        if (errors.Contains(error)) return;
        errors.Add(error);
        Log.Error(error);
    }

    [GeneratedRegex(@"\{\?(?<thing>\w+):(?<words>(?:\{[^}]*\}|[^{|}])*)(?:\|(?<otherwise>(?:\{[^}]*\}|[^{}])*))?\}")]
    private static partial Regex Optional();
}
