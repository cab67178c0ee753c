using System.Globalization;
using System.Security.Cryptography;
using KX.Content;
using KX.Content.Data;

namespace Stage.Texts;

/// <summary>The texts of one language, read from its file.</summary>
internal sealed class TextTable(string file, Dictionary<string, string> texts)
{
    /// <summary>The hash of the file; null if the table was read for a server with its own content.</summary>
    private byte[]? hash;

    public string file { get; } = file;

    public string language { get; } = Path.GetFileNameWithoutExtension(file);

    public IReadOnlyDictionary<string, string> texts { get; } = texts;

    /// <summary>The number format of the language. In Russian, "1,250" would mean a little more than one.</summary>
    public NumberFormatInfo numbers { get; } = new()
    {
        NumberDecimalSeparator = texts.GetValueOrDefault("Number|Decimal", "."),
        NumberGroupSeparator = texts.GetValueOrDefault("Number|Thousands", ","),
    };

    /// <summary>Reads a JSON object of keys and texts. Throws <see cref="System.Text.Json.JsonException"/> when the file isn't valid JSON.</summary>
    /// <param name="server">A server's own content, whose texts replace or extend the game's.</param>
    /// <param name="known">Tables loaded before. Without a server, the table of an unchanged file is reused.</param>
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
        foreach (var other in server?.FindIn("texts") ?? []) // the server's owner may have written texts in only one language
            foreach (var (key, text) in server!.ReadTexts(other))
                if (texts.GetValueOrDefault(key, "") == "" && !own.Exists(line => line.key == key)) texts[key] = text.text;
        return new(file, texts) { hash = hash };
    }
}
