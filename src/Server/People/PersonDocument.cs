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

    public static Person Read(byte[] document)
    {
        var person = JsonSerializer.Deserialize(document, readable.Person)!;
        person.savedVersion = person.version;
        if (person.clock.changed == 0) person.clock.changed = person.clock.now; // an older document, or somebody who has just come
        return person;
    }

    /// <summary>Whether somebody has no keys, without reading the whole document.</summary>
    public static bool HasNoKeys(byte[] document)
    {
        var reader = new Utf8JsonReader(document);
        return Find(ref reader, nameof(People.Person.keys)) && reader.Read() && reader.TokenType == JsonTokenType.EndArray;
    }

    /// <summary>The version of somebody, without reading the whole document.</summary>
    public static int ReadVersion(byte[] document)
    {
        var reader = new Utf8JsonReader(document);
        return Find(ref reader, nameof(People.Person.version)) ? reader.GetInt32() : 0;
    }

    public static byte[] Write(Person person) => JsonSerializer.SerializeToUtf8Bytes(person, readable.Person);

    public static BoardEntry ReadBoardEntry(byte[] text) => JsonSerializer.Deserialize(text, readable.BoardEntry)!;

    public static byte[] Write(BoardEntry entry) => JsonSerializer.SerializeToUtf8Bytes(entry, readable.BoardEntry);

    /// <summary>Goes to the value of a field of the person.</summary>
    private static bool Find(ref Utf8JsonReader reader, string field)
    {
        while (reader.Read())
            if (reader.CurrentDepth == 1 && reader.TokenType == JsonTokenType.PropertyName)
            {
                var isFound = reader.ValueTextEquals(field);
                reader.Read();
                if (isFound) return true;
                reader.Skip();
            }
        return false;
    }
}
