using System.Text.Json;
using KX.Content.Data;
using KX.Engine;

namespace Server.Notices;

/// <summary>The file in which whoever runs a server says something to all. It can come, change and go at any time.</summary>
/// <param name="file">There may be none.</param>
public sealed class AnnouncementFile(string? file = null)
{
    private DateTime readTime;

    /// <summary>The owner has heard that it can't be opened.</summary>
    private bool isFaulty;

    /// <summary>Null as long as there is nothing to say.</summary>
    internal Announcement? latest { get; private set; }

    /// <summary>Each state of the file has its own, and later ones a higher one.</summary>
    internal long number { get; private set; }

    /// <summary>Of one that can't be read the owner hears why. Until it is right, what stood there before still counts.</summary>
    /// <returns>Whether something else stands there than before.</returns>
    internal bool Look()
    {
        if (file == null || File.GetLastWriteTimeUtc(file) is var written && written == readTime) return false; // without a file it's a time, too
        try
        {
            var text = File.Exists(file) ? File.ReadAllBytes(file) : null;
            (readTime, isFaulty) = (written, false);
            latest = text == null ? null : JsonSerializer.Deserialize<Announcement>(text, NoticeBoard.format);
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
