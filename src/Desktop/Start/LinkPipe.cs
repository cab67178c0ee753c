using System.IO.Pipes;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using KX.Engine;

namespace Desktop;

/// <summary>Passes links from a second process of the game to the running one. Only processes of the same user can connect.</summary>
public sealed class LinkPipe : IDisposable
{
    private const int LongestLink = 1000;

    /// <summary>Milliseconds that the second process waits to connect.</summary>
    private const int TimeToOpen = 300;

    /// <summary>Milliseconds that the second process waits for an answer after it has connected.</summary>
    private const int TimeToAnswer = 2000;

    /// <summary>
    /// Milliseconds that the running game waits for the link from a connected process. This must be less than <see cref="TimeToAnswer"/>, because
    /// another process can connect meanwhile and has to wait, too.
    /// </summary>
    private const int TimeToSpeak = 1000;

    /// <summary>The byte that ends a link, and with which the running game answers.</summary>
    private const byte End = (byte)'\n';

    private readonly CancellationTokenSource end = new();
    private readonly Task listening;

    /// <param name="folder">The player's data folder. Each player on this machine has their own.</param>
    /// <param name="onLink">Called on another thread with the link, or with "" if there is none.</param>
    public LinkPipe(string folder, Action<string> onLink) => listening = Task.Run(() => Listen(NameOf(folder), onLink));

    /// <summary>Passes a link to the game that runs with this data folder.</summary>
    /// <returns>Whether a running game has accepted the link.</returns>
    public static bool TrySend(string folder, string link)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.InOut,
                PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            pipe.Connect(TimeToOpen);
            using var timeout = new CancellationTokenSource(TimeToAnswer);
            byte[] words = [.. Encoding.UTF8.GetBytes(link), End];
            pipe.WriteAsync(words, timeout.Token).AsTask().GetAwaiter().GetResult(); // on Windows this waits until the other side reads
            return pipe.ReadAsync(new byte[1], timeout.Token).AsTask().GetAwaiter().GetResult() > 0;
        }
        catch (Exception error) when (error is TimeoutException or OperationCanceledException || IsShut(error))
        {
            return false;
        }
    }

    public void Dispose()
    {
        end.Cancel();
        listening.Wait();
        end.Dispose();
    }

    /// <summary>The name of the pipe for this data folder.</summary>
    public static string NameOf(string folder) => $"velmora-{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(folder)))[..16]}";

    /// <summary>
    /// Whether the error means that the pipe can't be used. Outside Windows the pipe is a file, so its path can be too long, for example.
    /// </summary>
    private static bool IsShut(Exception error)
        => error is IOException or UnauthorizedAccessException or SocketException or ArgumentOutOfRangeException;

    /// <returns>The link; null if the other process has disconnected or doesn't send one in time.</returns>
    private async Task<string?> Read(Stream pipe)
    {
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        timeout.CancelAfter(TimeToSpeak);
        try
        {
            var text = new byte[LongestLink];
            var length = 0;
            while (length < text.Length && !text.AsSpan(0, length).Contains(End))
            {
                var count = await pipe.ReadAsync(text.AsMemory(length), timeout.Token);
                if (count == 0) return null;
                length += count;
            }
            await pipe.WriteAsync(new[] { End }, timeout.Token);
            return Encoding.UTF8.GetString(text, 0, length).TrimEnd((char)End);
        }
        catch (Exception error) when (error is IOException || error is OperationCanceledException && !end.IsCancellationRequested)
        {
            return null;
        }
    }

    private static NamedPipeServerStream Open(string name)
        => new(name, PipeDirection.InOut, 2, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);

    private async Task Listen(string name, Action<string> onLink)
    {
        NamedPipeServerStream? next = null;
        try
        {
            next = Open(name);
            while (true)
            {
                await next.WaitForConnectionAsync(end.Token);
                using var pipe = next;
                next = Open(name); // before the current pipe closes, since waiting processes are disconnected when no pipe is open
                if (await Read(pipe) is { } link) onLink(link);
            }
        }
        catch (OperationCanceledException) { }
        catch (Exception error) when (IsShut(error))
        {
            Log.Warning($"A second start of the game won't be able to bring this window to the front: {error.Message}");
        }
        finally
        {
            next?.Dispose();
        }
    }
}
