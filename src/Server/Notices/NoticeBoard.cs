using System.Text.Json;
using System.Text.Json.Serialization;
using KX.Engine;
using VL2.ServerApi;

namespace Server.Notices;

/// <summary>News for everybody: those that come with the game, and those of whoever runs this server. A new file is there at once.</summary>
/// <param name="ownFolder">There may be none.</param>
public sealed class NoticeBoard(string? ownFolder = null)
{
    /// <summary>Of each folder, by the names of the files, which begin with the day.</summary>
    private const int Most = 30;

    private static readonly JsonSerializerOptions format = new()
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    /// <summary>The latest first.</summary>
    /// <param name="now">In milliseconds since 1970.</param>
    public NewsResponseItemTO[] Read(string? language, long now)
        => [.. ReadAll(ContentFolder.Of("news"), language, now, isOwn: false).Concat(ReadAll(ownFolder, language, now, isOwn: true))
            .OrderByDescending(item => item.createTs)];

    /// <exception cref="JsonException">It isn't written as it should be.</exception>
    public static Notice Read(string file)
        => JsonSerializer.Deserialize<Notice>(File.ReadAllBytes(file), format) ?? throw new JsonException("There is nothing in it");

    private static IEnumerable<NewsResponseItemTO> ReadAll(string? folder, string? language, long now, bool isOwn)
    {
        if (!Directory.Exists(folder)) yield break;
        foreach (var file in Directory.GetFiles(folder, "*.json").OrderDescending(StringComparer.Ordinal).Take(Most))
            if (TryRead(file) is { } notice) yield return notice.Tell(language, Path.GetFileNameWithoutExtension(file), now, isOwn);
    }

    /// <summary>One that can't be read keeps nobody from the others.</summary>
    private static Notice? TryRead(string file)
    {
        try
        {
            return Read(file);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} can't be read: {error.Message}");
            return null;
        }
    }
}
