using System.Text.Json;
using System.Text.Json.Serialization;

namespace Stage.Sounds;

/// <summary>Reads sound recipes and music scores. They are written by hand, so comments are allowed, but unknown names are errors.</summary>
internal static class SoundFileReader
{
    private static readonly JsonSerializerOptions options = new(JsonSerializerDefaults.Web)
    {
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>Throws <see cref="JsonException"/> when the content doesn't match the type.</summary>
    public static T Read<T>(string file)
        => JsonSerializer.Deserialize<T>(File.ReadAllText(file), options) ?? throw new JsonException("The file is empty");
}
