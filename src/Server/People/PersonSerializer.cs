using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Server.People;

/// <summary>
/// Reads and writes the documents of players, and their entries in leaderboards. The code for that is generated when the project is built, which
/// saves time at each start.
/// </summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(Person))]
[JsonSerializable(typeof(LeaderboardEntry))]
internal sealed partial class PersonSerializer : JsonSerializerContext
{
    // These texts are never part of a web page, so letters of all languages can stay unescaped.
    private static readonly PersonSerializer readable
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
        if (person.clock.changed == 0) person.clock.changed = person.clock.now; // an older document, or a new player
        return person;
    }

    /// <summary>Whether a person has no keys, without reading the whole document.</summary>
    public static bool HasNoKeys(byte[] document)
    {
        var reader = new Utf8JsonReader(document);
        return Find(ref reader, nameof(People.Person.keys)) && reader.Read() && reader.TokenType == JsonTokenType.EndArray;
    }

    /// <summary>The version of a person, without reading the whole document.</summary>
    public static int ReadVersion(byte[] document)
    {
        var reader = new Utf8JsonReader(document);
        return Find(ref reader, nameof(People.Person.version)) ? reader.GetInt32() : 0;
    }

    public static byte[] Write(Person person) => JsonSerializer.SerializeToUtf8Bytes(person, readable.Person);

    public static LeaderboardEntry ReadBoardEntry(byte[] text) => JsonSerializer.Deserialize(text, readable.LeaderboardEntry)!;

    public static byte[] Write(LeaderboardEntry entry) => JsonSerializer.SerializeToUtf8Bytes(entry, readable.LeaderboardEntry);

    /// <summary>Moves the reader to the value of a field of the person.</summary>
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
