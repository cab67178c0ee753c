using System.Globalization;
using System.Security.Cryptography;
using KX.Content;
using KX.Content.Data;

namespace Stage.Texts;

/// <summary>The texts of one language, read from its file.</summary>
internal sealed class TextTable(string file, Dictionary<string, string> texts)
{
    /// <summary>The hash of the file, if nobody has added anything to it.</summary>
    private byte[]? hash;

    public string file { get; } = file;

    public string language { get; } = Path.GetFileNameWithoutExtension(file);

    public IReadOnlyDictionary<string, string> texts { get; } = texts;

    /// <summary>How the language writes numbers. Russian readers would take "1,250" for a little more than one.</summary>
    public NumberFormatInfo numbers { get; } = new()
    {
        NumberDecimalSeparator = texts.GetValueOrDefault("Number|Decimal", "."),
        NumberGroupSeparator = texts.GetValueOrDefault("Number|Thousands", ","),
    };

    /// <summary>Reads an object of keys and texts. Throws <see cref="System.Text.Json.JsonException"/> when the file can't be read.</summary>
    /// <param name="server">The player's server, which can say some things in other words, and more besides.</param>
    /// <param name="known">Tables that were read before: the same file gives the same table.</param>
    public static TextTable Read(string file, ServerContent? server, List<TextTable> known)
    {
        var content = File.ReadAllBytes(file);
        var hash = server == null ? SHA256.HashData(content) : null;
        if (hash != null && known.Find(table => table.file == file && hash.AsSpan().SequenceEqual(table.hash)) is { } same) return same;
        var texts = new Dictionary<string, string>();
        foreach (var (key, text) in DataFile.Parse(content, file).members) texts[key] = text.text;
        var language = Path.GetFileNameWithoutExtension(file);
        var own = server?.ReadTexts(language) ?? [];
        foreach (var (key, text) in own) texts[key] = text.text;
        foreach (var other in server?.FindIn("texts") ?? []) // its owner may speak only one language
            foreach (var (key, text) in server!.ReadTexts(other))
                if (texts.GetValueOrDefault(key, "") == "" && !own.Exists(line => line.key == key)) texts[key] = text.text;
        return new(file, texts) { hash = hash };
    }
}
