using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization;
using KX.Content.Data;
using KX.Engine;
using VL2.ServerApi;

namespace Server.Notices;

/// <summary>The news for all players, from the game and from the server's owner. New files are used without a restart.</summary>
/// <param name="ownFolder">The folder with the news of the server's owner; null for none.</param>
public sealed class NoticeBoard(string? ownFolder = null)
{
    /// <summary>The maximum number of files that are used from each folder. Their names begin with the date, so the latest ones are used.</summary>
    private const int MaxFiles = 30;

    internal static readonly JsonSerializerOptions format = new()
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    /// <summary>The files whose errors were logged, each with the write time of the invalid version.</summary>
    private readonly ConcurrentDictionary<string, DateTime> faulty = new();

    /// <summary>The files of the server's owner at the last call of <see cref="HasChanged"/>.</summary>
    private (string name, long length, DateTime written)[] known = [];

    /// <summary>All news as clients show them, the latest first.</summary>
    /// <param name="now">In milliseconds since 1970.</param>
    public NewsResponseItemTO[] Read(string? language, long now)
        => [.. ReadAll().Select(one => one.notice.CreateItem(language, one.name, now, one.isOwn)).OrderByDescending(item => item.createTs)];

    /// <summary>All news, each with the name of its file, and whether it comes from the server's owner.</summary>
    internal IEnumerable<(string name, Notice notice, bool isOwn)> ReadAll()
        => ReadAll(ContentFolder.Of("news"), isOwn: false).Concat(ReadAll(ownFolder, isOwn: true));

    /// <exception cref="JsonException">The file has the wrong format.</exception>
    public static Notice Read(string file) => JsonSerializer.Deserialize<Notice>(DataFile.SkipMark(File.ReadAllBytes(file)), format)
        ?? throw new JsonException("The file is empty");

    /// <summary>Whether the server's owner has added, changed or deleted news since the last call.</summary>
    internal bool HasChanged()
    {
        try
        {
            FileInfo[] files = Directory.Exists(ownFolder) ? new DirectoryInfo(ownFolder).GetFiles("*.json") : [];
            (string, long, DateTime)[] found = [.. files.Select(file => (file.Name, file.Length, file.LastWriteTimeUtc)).Order()];
            if (found.SequenceEqual(known)) return false;
            known = found;
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false; // the next call tries again
        }
    }

    /// <summary>Reads all news, so that errors in the files are logged before any client asks for the news.</summary>
    public void Check() => _ = ReadAll().Count();

    private IEnumerable<(string name, Notice notice, bool isOwn)> ReadAll(string? folder, bool isOwn)
    {
        if (!Directory.Exists(folder)) yield break;
        foreach (var file in Directory.GetFiles(folder, "*.json").OrderDescending(StringComparer.Ordinal).Take(MaxFiles))
            if (TryRead(file) is { } notice) yield return (Path.GetFileNameWithoutExtension(file), notice, isOwn);
    }

    /// <summary>Reads a file; null if it is invalid. The error is logged once for each version of the file.</summary>
    private Notice? TryRead(string file)
    {
        try
        {
            return Read(file);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            var written = File.GetLastWriteTimeUtc(file);
            if (faulty.TryGetValue(file, out var known) && known == written) return null;
            faulty[file] = written;
            Log.Warning(
                $"These news aren't shown to players: {(error is JsonException form ? $"{new DataError(file, form)}" : $"{file}: {error.Message}")}");
            return null;
        }
    }
}
