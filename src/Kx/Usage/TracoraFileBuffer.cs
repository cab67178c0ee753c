using System.Net;

namespace Tracora;

/// <summary>Stores events in files until they have been sent to a server. Several running games can share the folder.</summary>
/// <param name="upload">Sends the lines of a file. Returns null if there is no response.</param>
public sealed class TracoraFileBuffer(string folder, Func<byte[], Task<HttpStatusCode?>> upload) : IDisposable
{
    private readonly Lock mutex = new();
    private StreamWriter? writer;
    private Task writing = Task.CompletedTask, flushing = Task.CompletedTask;
    private volatile bool isClosed;

    /// <summary>Writes the event on another thread, after all earlier ones. A failure to write is ignored.</summary>
    public Task Append(TracoraEventData data)
    {
        lock (mutex) return writing = writing.ContinueWith(_ => Write(data), TaskScheduler.Default);
    }

    /// <summary>Sends all stored events. A call during an upload returns the task of that upload.</summary>
    public Task FlushLines() => flushing.IsCompleted ? flushing = Task.Run(SendAll) : flushing;

    /// <summary>Sends the remaining events before the game ends or restarts. Waits at most for the given time.</summary>
    public void SendRemaining(TimeSpan timeout)
        => Task.WhenAll(writing, flushing).ContinueWith(_ => SendAll(), TaskScheduler.Default).Unwrap().Wait(timeout);

    /// <summary>Stops, and deletes all stored events. Called when the player refuses to send them.</summary>
    public void StopAndDelete()
    {
        Dispose();
        Try(() =>
        {
            if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        });
    }

    /// <summary>Stops the buffer. Events that haven't been sent stay in their files.</summary>
    public void Dispose()
    {
        lock (mutex)
        {
            isClosed = true;
            CloseFile();
        }
    }

    private void Write(TracoraEventData data)
    {
        lock (mutex)
            Try(() =>
            {
                if (isClosed) return;
                writer ??= Open();
                writer.Write($"{data.Encode()}\n");
                writer.Flush();
            });
    }

    private StreamWriter Open()
    {
        Directory.CreateDirectory(folder);
        return new(new FileStream(Path.Combine(folder, $"{Guid.NewGuid()}"), FileMode.CreateNew, FileAccess.Write, FileShare.None));
    }

    private void CloseFile()
    {
        Try(() => writer?.Dispose());
        writer = null;
    }

    private async Task SendAll()
    {
        string[] files = [];
        lock (mutex)
        {
            CloseFile();
            Try(() => files = Directory.Exists(folder) ? Directory.GetFiles(folder) : []);
        }
        foreach (var file in files)
        {
            if (isClosed) return;
            try
            {
                if (!await Send(file).ConfigureAwait(false)) return;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { } // another running game may have the file open
        }
    }

    /// <returns>False if the upload has to be tried again later. Sending other files now would probably fail, too.</returns>
    private async Task<bool> Send(string file)
    {
        using (var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            var lines = new byte[stream.Length];
            await stream.ReadExactlyAsync(lines).ConfigureAwait(false);
            if (lines.Length > 0 && !IsFinal(await upload(lines).ConfigureAwait(false))) return false;
        }
        File.Delete(file);
        return true;
    }

    /// <summary>Whether the response is final. After a server error, 401, 429 or no response, the upload can be tried again later.</summary>
    private static bool IsFinal(HttpStatusCode? answer)
        => answer is < HttpStatusCode.InternalServerError and not (HttpStatusCode.Unauthorized or HttpStatusCode.TooManyRequests);

    private static void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }
}
