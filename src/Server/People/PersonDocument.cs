using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Server.People;

/// <summary>
/// Writes and reads the document of a person, and what boards tell of them. Its code is made while the project is built, which saves time at each
/// start.
/// </summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(Person))]
[JsonSerializable(typeof(BoardEntry))]
internal sealed partial class PersonDocument : JsonSerializerContext
{
    // No web page shows these texts, so quotes and letters of all languages may stand as they are.
    private static readonly PersonDocument readable
        = new(new JsonSerializerOptions
        {
            IncludeFields = true,
            DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        });

    public static Person Read(byte[] document) => JsonSerializer.Deserialize(document, readable.Person)!;

    /// <summary>Says it without reading all of them.</summary>
    public static bool HasNoKeys(byte[] document)
    {
        var reader = new Utf8JsonReader(document);
        while (reader.Read())
            if (reader.CurrentDepth == 1 && reader.TokenType == JsonTokenType.PropertyName)
            {
                var isFound = reader.ValueTextEquals(nameof(People.Person.keys));
                reader.Read();
                if (isFound) return reader.Read() && reader.TokenType == JsonTokenType.EndArray;
                reader.Skip();
            }
        return false;
    }

    public static byte[] Write(Person person) => JsonSerializer.SerializeToUtf8Bytes(person, readable.Person);

    public static BoardEntry ReadBoardEntry(byte[] text) => JsonSerializer.Deserialize(text, readable.BoardEntry)!;

    public static byte[] Write(BoardEntry entry) => JsonSerializer.SerializeToUtf8Bytes(entry, readable.BoardEntry);
}
