using System.Text.Json;

namespace VL2.ServerApi;

/// <summary>
/// Writes records as JSON, and reads them. A reader ignores what it doesn't know or can't use, so that old and new versions of the game and its
/// servers understand each other. <see cref="RecordSchema"/> defines the keys of a record.
/// </summary>
public static class JSON
{
    // More than any record needs. A longer text can only be an attack.
    private const int LongestText = 16 * 1024 * 1024;

    private static readonly JsonDocumentOptions strict = new() { AllowDuplicateProperties = false };

    /// <summary>Writes compact ASCII text, which is safe in every storage and protocol.</summary>
    public static string Serialize<T>(T source)
    {
        // An object that occurs twice needs an id. That is rare, so it is only detected while writing. Then the text is written again, with the ids.
        var shared = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var text = new JsonRecordWriter(shared).Write(source, typeof(T));
        return shared.Count == 0 ? text : new JsonRecordWriter(shared).Write(source, typeof(T));
    }

    /// <summary>Null if the text can't be read, or is null or {}.</summary>
    public static T? Deserialize<T>(string? data) => Deserialize(data, typeof(T)) is T result ? result : default;

    public static object? Deserialize(string? data, Type type) => Deserialize(data, type, out _);

    /// <summary>
    /// Reads untrusted text, for example from a server, since anybody can run one. Long texts and lists are cut, and null items are removed where the
    /// code doesn't expect them.
    /// </summary>
    public static T? DeserializeUntrusted<T>(string? data) => Deserialize(data, typeof(T), out _, isUntrusted: true) is T result ? result : default;

    /// <param name="error">The message of the exception that has stopped the reading, for the author of the text; null if there was none.</param>
    public static object? Deserialize(string? data, Type type, out string? error, bool isUntrusted = false)
    {
        error = null;
        if (data is null or "{}" || data.Length > LongestText) return null;
        try
        {
            using var document = JsonDocument.Parse(data, strict);
            return new JsonRecordReader(isUntrusted).TryRead(document.RootElement, type, null, out var value) ? value : null;
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or ArgumentException)
        {
            // invalid JSON, a duplicate key, half of a surrogate pair, or too many items
            error = exception.Message;
            return null;
        }
    }
}
