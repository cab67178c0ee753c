using System.Text.Json;

namespace Stage.Texts;

/// <summary>The texts of one language, read from its file.</summary>
internal sealed class TextTable(string file, Dictionary<string, string> texts)
{
    private static readonly JsonSerializerOptions options = new() { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public string file { get; } = file;

    public string language { get; } = Path.GetFileNameWithoutExtension(file);

    public IReadOnlyDictionary<string, string> texts { get; } = texts;

    /// <summary>Reads a flat object of keys and texts. Throws <see cref="JsonException"/> when it is none.</summary>
    public static TextTable Read(string file)
        => new(file, JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file), options) ?? []);
}
