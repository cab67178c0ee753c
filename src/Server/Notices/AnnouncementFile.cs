using System.Text.Json;
using KX.Content.Data;
using KX.Engine;

namespace Server.Notices;

/// <summary>The file in which whoever runs a server says something to all. It can come, change and go at any time.</summary>
/// <param name="file">There may be none.</param>
public sealed class AnnouncementFile(string? file = null)
{
    private DateTime readTime;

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
            latest = File.Exists(file) ? JsonSerializer.Deserialize<Announcement>(File.ReadAllBytes(file), NoticeBoard.format) : null;
            number = written.Ticks / TimeSpan.TicksPerMillisecond;
            return true;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            var fault = error is JsonException form ? $"{new DataFault(file, form)}" : $"{file}: {error.Message}";
            Log.Warning($"Nobody reads this announcement. {fault}");
            return false;
        }
        finally
        {
            readTime = written;
        }
    }
}
