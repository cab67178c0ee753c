using System.Text;

namespace KX.Engine;

/// <summary>Writes the log to "log.txt". At each start, and at the size limit, this file is renamed to "log.old.txt", and a new one begins.</summary>
public sealed class LogFile : IDisposable
{
    private readonly Lock mutex = new();
    private readonly string path;
    private readonly string oldPath;
    private readonly long limit;
    private readonly Func<string, Stream> create;
    private StreamWriter? writer;

    public LogFile(string folder, long limit = 1 << 20, Func<string, Stream>? create = null)
    {
        (path, oldPath) = (Path.Combine(folder, "log.txt"), Path.Combine(folder, "log.old.txt"));
        (this.limit, this.create) = (limit, create ?? File.Create);
        Begin();
        Log.Written += Write;
    }

    public void Dispose()
    {
        Log.Written -= Write;
        lock (mutex) End();
    }

    private void Write(LogLevel level, string text, Exception? error)
    {
        var line = LogLine.Format(level, text, error);
        lock (mutex)
        {
            if (writer == null) return;
            try
            {
                if (writer.BaseStream.Length + Encoding.UTF8.GetByteCount(line) > limit) Begin();
                writer?.WriteLine(line);
            }
            catch (IOException) // a full disk must not end the game
            {
                End();
            }
        }
    }

    /// <summary>Starts a new file. If another program holds the file, or the disk is full, the game runs without a log file.</summary>
    private void Begin()
    {
        End();
        try
        {
            if (File.Exists(path)) FileRetry.Change(() => File.Move(path, oldPath, overwrite: true));
            writer = new StreamWriter(create(path)) { AutoFlush = true, NewLine = "\n" }; // the last lines before a crash matter most
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The log is not written to {path}: {error.Message}");
        }
    }

    private void End()
    {
        var ended = writer;
        writer = null;
        try
        {
            ended?.Dispose();
        }
        catch (IOException) { } // Dispose tries again to write what the full disk didn't take
    }
}
