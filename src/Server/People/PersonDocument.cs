using System.Text.Json;
using System.Text.Json.Serialization;

namespace Server.People;

/// <summary>Writes and reads the document of a person. Its code is made while the project is built, which saves time at each start.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(Person))]
internal sealed partial class PersonDocument : JsonSerializerContext
{
    public static Person Read(byte[] document) => JsonSerializer.Deserialize(document, Default.Person)!;

    public static byte[] Write(Person person) => JsonSerializer.SerializeToUtf8Bytes(person, Default.Person);
}
