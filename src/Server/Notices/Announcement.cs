using System.Text.Json;
using System.Text.Json.Serialization;
using KX.Content.Data;
using KX.Engine;
using VL2.ServerApi;

namespace Server.Notices;

/// <summary>What whoever runs this server says to all who are there, as its file has it.</summary>
public sealed class Announcement : IJsonOnDeserialized
{
    /// <summary>What it says. One language is enough. Without any the game has words of its own for a server that is being looked after.</summary>
    public string? en, ru;

    /// <summary>From then on the server is being looked after, and nobody can play there. Without it there are only the words.</summary>
    public DateTime? from;

    /// <summary>Until then the server is being looked after, or else the words are true.</summary>
    public DateTime? until;

    internal Dictionary<string, string> texts => new (string language, string? text)[] { ("en", en), ("ru", ru) }
        .Where(words => !string.IsNullOrWhiteSpace(words.text)).ToDictionary(words => words.language, words => words.text!);

    /// <param name="now">In milliseconds since 1970.</param>
    internal bool IsOver(long now) => now >= GetTime(until);

    /// <inheritdoc cref="IsOver"/>
    internal bool IsClosing(long now) => now >= GetTime(from) && !IsOver(now);

    /// <param name="id">The number by which games know that they have shown it.</param>
    /// <param name="now">In milliseconds since 1970.</param>
    internal NotifySystemTO Tell(long id, long now) => new()
    {
        id = id, texts = texts, closesIn = from == null ? null : GetSeconds(from, now), opensIn = GetSeconds(until, now),
    };

    /// <inheritdoc cref="IsOver"/>
    internal MaintenanceData Explain(long now)
        => new() { maintenanceTime = GetSeconds(until, now), maintenanceMessage = texts.Values.FirstOrDefault(), messages = texts };

    /// <summary>Refuses what can't be meant so.</summary>
    void IJsonOnDeserialized.OnDeserialized()
    {
        if (until <= from) throw new JsonException("\"until\" has to be later than \"from\"");
        if (from == null && texts.Count == 0) throw new JsonException("It says nothing: \"en\" or \"ru\" is missing");
        if (texts.Values.Any(text => text.Length > NotifySystemTO.LongestText))
            throw new JsonException($"A text has {NotifySystemTO.LongestText} letters at most");
    }

    private static long GetSeconds(DateTime? time, long now) => time == null ? 0 : Math.Max(0, (GetTime(time)!.Value - now + 999) / 1000);

    /// <summary>A time in milliseconds since 1970. The owner writes it as the clock of their machine shows it.</summary>
    private static long? GetTime(DateTime? time) => time is { } date ? new DateTimeOffset(date).ToUnixTimeMilliseconds() : null;
}

/// <summary>The file in which whoever runs a server says something to all. It can come, change and go at any time.</summary>
/// <param name="file">The file; there may be none.</param>
public sealed class AnnouncementFile(string? file = null)
{
    private DateTime readTime;

    /// <summary>Whether the owner has heard that it can't be opened.</summary>
    private bool isFaulty;

    /// <summary>What the file says. Null as long as there is nothing to say.</summary>
    internal Announcement? latest { get; private set; }

    /// <summary>The number of what the file says now. Whatever stands there later has a higher one.</summary>
    internal long number { get; private set; }

    /// <summary>
    /// Reads the file if it has changed. If it can't be read the owner hears why, and until it is right, what stood there before still counts.
    /// </summary>
    /// <returns>Whether something else stands there than before.</returns>
    internal bool Look()
    {
        // a file that is missing has a time, too
        if (file == null || File.GetLastWriteTimeUtc(file) is var written && written == readTime) return false;
        try
        {
            var text = File.Exists(file) ? File.ReadAllBytes(file) : null;
            (readTime, isFaulty) = (written, false);
            latest = text == null ? null : JsonSerializer.Deserialize<Announcement>(DataFile.SkipMark(text), NoticeBoard.format);
            number = written.Ticks / TimeSpan.TicksPerMillisecond;
            return true;
        }
        catch (JsonException error)
        {
            Log.Warning($"Nobody reads this announcement. {new DataFault(file, error)}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!isFaulty) Log.Warning($"Nobody reads this announcement. {file}: {error.Message}");
            isFaulty = true; // the next look tries it again
        }
        return false;
    }
}
