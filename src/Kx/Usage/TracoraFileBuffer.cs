using System.Net;

namespace Tracora;

/// <summary>
/// Keeps events on the disk until a server has them. Each file holds what has happened between two uploads, and is sent as a whole. Several
/// copies of a game can share the folder.
/// </summary>
/// <param name="upload">Sends the lines of a file. Gives null if nobody answers.</param>
public sealed class TracoraFileBuffer(string folder, Func<byte[], Task<HttpStatusCode?>> upload) : IDisposable
{
    private readonly Lock gate = new();
    private StreamWriter? writer;
    private Task writing = Task.CompletedTask, flushing = Task.CompletedTask;
    private volatile bool isClosed;

    /// <summary>
    /// Writes on another thread, as things happen one after the other. An event that the disk doesn't take is lost, and nothing else.
    /// </summary>
    public Task Append(TracoraEventData data)
    {
        lock (gate) return writing = writing.ContinueWith(_ => Write(data), TaskScheduler.Default);
    }

    /// <summary>Sends all that is kept. Whoever asks while that still goes on waits for the same upload.</summary>
    public Task FlushLines() => flushing.IsCompleted ? flushing = Task.Run(SendAll) : flushing;

    /// <summary>
    /// The game ends, and whoever doesn't come back would never tell how. So the last lines are sent now, if that doesn't take longer than this.
    /// </summary>
    public void SendLast(TimeSpan patience)
        => Task.WhenAll(writing, flushing).ContinueWith(_ => SendAll(), TaskScheduler.Default).Unwrap().Wait(patience);

    /// <summary>Nothing may be told any more, so nothing is kept either.</summary>
    public void Forget()
    {
        Dispose();
        Try(() =>
        {
            if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        });
    }

    /// <summary>What hasn't been sent waits for the next start.</summary>
    public void Dispose()
    {
        lock (gate)
        {
            isClosed = true;
            CloseFile();
        }
    }

    private void Write(TracoraEventData data)
    {
        lock (gate)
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
        lock (gate)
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
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { } // another copy of the game has it
        }
    }

    /// <returns>Whether the server has said what becomes of the lines. Otherwise it won't take others now.</returns>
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

    /// <summary>Whoever isn't known at the moment, or sends too much, can try it again later.</summary>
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
