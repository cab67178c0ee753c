using System.Text.Json;

namespace VL2.ServerApi;

/// <summary>
/// Writes and reads all records that travel between the game and its servers. What a reader doesn't know or can't use is left out,
/// so that old and new programs understand each other. <see cref="RecordShape"/> says what the keys of a record are.
/// </summary>
public static class JSON
{
    // Far more than any record needs. What is longer comes from nobody who means well.
    private const int LongestText = 16 * 1024 * 1024;

    private static readonly JsonDocumentOptions strict = new() { AllowDuplicateProperties = false };

    /// <summary>Writes compact text of plain ASCII, which survives every store and every wire.</summary>
    public static string Serialize<T>(T source)
    {
        // The first mention of an object carries an id if there is a second one. Hardly ever is there any, so that is found on the way.
        var shared = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var text = new RecordWriter(shared).Write(source, typeof(T));
        return shared.Count == 0 ? text : new RecordWriter(shared).Write(source, typeof(T));
    }

    /// <summary>Null if the text isn't readable, or says nothing.</summary>
    public static T? Deserialize<T>(string? data) => Deserialize(data, typeof(T)) is T result ? result : default;

    public static object? Deserialize(string? data, Type type) => Deserialize(data, type, out _);

    /// <summary>
    /// For what a server has said: anybody can run one. Whoever gets the record needn't be afraid of its length, or of holes in its lists.
    /// </summary>
    public static T? DeserializeWarily<T>(string? data) => Deserialize(data, typeof(T), out _, isWary: true) is T result ? result : default;

    /// <param name="fault">Why the text isn't readable, for whoever has written it. Null if it is, or says nothing.</param>
    public static object? Deserialize(string? data, Type type, out string? fault, bool isWary = false)
    {
        fault = null;
        if (data is null or "{}" || data.Length > LongestText) return null;
        try
        {
            using var document = JsonDocument.Parse(data, strict);
            return new RecordReader(isWary).TryRead(document.RootElement, type, null, out var value) ? value : null;
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or ArgumentException)
        {
            // no JSON, the same key twice, or half a letter: the three ways in which the system's reader says so; or a list without end
            fault = exception.Message;
            return null;
        }
    }
}
