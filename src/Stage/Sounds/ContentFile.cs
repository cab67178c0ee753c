using System.Text.Json;
using System.Text.Json.Serialization;

namespace Stage.Sounds;

/// <summary>Reads recipes and scores, which are written by people: with comments, but without mistakes in their names.</summary>
internal static class ContentFile
{
    private static readonly JsonSerializerOptions options = new(JsonSerializerDefaults.Web)
    {
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>Throws <see cref="JsonException"/> when the file holds something else.</summary>
    public static T Read<T>(string file)
        => JsonSerializer.Deserialize<T>(File.ReadAllText(file), options) ?? throw new JsonException("The file is empty");
}
