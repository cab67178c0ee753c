using System.Text.Json;
using System.Text.Json.Serialization;
using KX.Content.Data;
using KX.Engine;
using VL2.ServerApi;

namespace Server.Notices;

/// <summary>An announcement of the server's owner to all connected players, as written in its file.</summary>
public sealed class Announcement : IJsonOnDeserialized
{
    /// <summary>The text in English and in Russian. If one is missing, all players see the other.</summary>
    public string? en, ru;

    /// <summary>The start of the maintenance, when the server closes. Null if there is only a text to show.</summary>
    public DateTime? from;

    /// <summary>The end of the maintenance, or of the time in which the text is shown.</summary>
    public DateTime? until;

    internal Dictionary<string, string> texts => new (string language, string? text)[] { ("en", en), ("ru", ru) }
        .Where(words => !string.IsNullOrWhiteSpace(words.text)).ToDictionary(words => words.language, words => words.text!);

    /// <param name="now">In milliseconds since 1970.</param>
    internal bool IsOver(long now) => now >= GetTime(until);

    /// <inheritdoc cref="IsOver"/>
    internal bool IsClosing(long now) => now >= GetTime(from) && !IsOver(now);

    /// <param name="id">The number by which clients remember that they have shown the announcement.</param>
    /// <param name="now">In milliseconds since 1970.</param>
    internal NotifySystemTO CreateMessage(long id, long now) => new()
    {
        id = id, texts = texts, closesIn = from == null ? null : GetSeconds(from, now), opensIn = GetSeconds(until, now),
    };

    /// <inheritdoc cref="IsOver"/>
    internal MaintenanceData Explain(long now)
        => new() { maintenanceTime = GetSeconds(until, now), maintenanceMessage = texts.Values.FirstOrDefault(), messages = texts };

    /// <summary>Rejects invalid announcements.</summary>
    void IJsonOnDeserialized.OnDeserialized()
    {
        if (until <= from) throw new JsonException("\"until\" has to be later than \"from\"");
        if (from == null && texts.Count == 0) throw new JsonException("It has no text: \"en\" or \"ru\" is missing");
        if (texts.Values.Any(text => text.Length > NotifySystemTO.LongestText))
            throw new JsonException($"A text has {NotifySystemTO.LongestText} letters at most");
    }

    private static long GetSeconds(DateTime? time, long now) => time == null ? 0 : Math.Max(0, (GetTime(time)!.Value - now + 999) / 1000);

    /// <summary>Converts a time from the file into milliseconds since 1970. A time without a time zone is in that of the server's machine.</summary>
    private static long? GetTime(DateTime? time) => time is { } date ? new DateTimeOffset(date).ToUnixTimeMilliseconds() : null;
}

/// <summary>The file with the announcement of the server's owner. It can be added, changed and deleted at any time.</summary>
/// <param name="file">The file; null for none.</param>
public sealed class AnnouncementFile(string? file = null)
{
    private DateTime readTime;

    /// <summary>Whether it was logged that the file can't be opened.</summary>
    private bool isErrorLogged;

    /// <summary>The last valid announcement in the file; null if there is none.</summary>
    internal Announcement? latest { get; private set; }

    /// <summary>The number of the current announcement, which is the time when its file was written.</summary>
    internal long number { get; private set; }

    /// <summary>
    /// Reads the file if it has changed. If it is invalid, the reason is logged, and the previous announcement stays valid until the file is
    /// corrected.
    /// </summary>
    /// <returns>Whether the file has changed and could be read.</returns>
    internal bool Reload()
    {
        // a missing file has a fixed time, so its deletion is noticed, too
        if (file == null || File.GetLastWriteTimeUtc(file) is var written && written == readTime) return false;
        try
        {
            var text = File.Exists(file) ? File.ReadAllBytes(file) : null;
            (readTime, isErrorLogged) = (written, false);
            latest = text == null ? null : JsonSerializer.Deserialize<Announcement>(DataFile.SkipMark(text), NoticeBoard.format);
            number = written.Ticks / TimeSpan.TicksPerMillisecond;
            return true;
        }
        catch (JsonException error)
        {
            Log.Warning($"The announcement isn't shown to players, because its file has an error: {new DataError(file, error)}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!isErrorLogged) Log.Warning($"The announcement isn't shown to players, because its file can't be read: {file}: {error.Message}");
            isErrorLogged = true; // the next call tries again, without logging this once more
        }
        return false;
    }
}
