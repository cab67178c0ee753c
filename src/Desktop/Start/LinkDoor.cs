using System.IO.Pipes;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using KX.Engine;

namespace Desktop;

/// <summary>
/// Whoever starts the game while it runs, mostly by a link, wants to see the one that is there: the second one hands its link over and ends. Only
/// programs of the same person on this machine come in.
/// </summary>
public sealed class LinkDoor : IDisposable
{
    private const int LongestLink = 1000;

    /// <summary>Milliseconds for which whoever comes waits until the door opens.</summary>
    private const int TimeToOpen = 300;

    /// <summary>
    /// Milliseconds for which whoever comes waits for an answer. Even a game that hangs has an open door, but only a living one answers.
    /// </summary>
    private const int TimeToAnswer = 2000;

    /// <summary>Milliseconds for which the game listens to whoever has come: less than the next one waits for an answer.</summary>
    private const int TimeToSpeak = 1000;

    /// <summary>Ends a link, and is the answer to it.</summary>
    private const byte End = (byte)'\n';

    private readonly CancellationTokenSource end = new();
    private readonly Task listening;

    /// <param name="folder">That of the player's things: beside them others can play on this machine.</param>
    /// <param name="onLink">Called on another thread, with "" if nobody has followed a link.</param>
    public LinkDoor(string folder, Action<string> onLink) => listening = Task.Run(() => Listen(NameOf(folder), onLink));

    /// <summary>Hands a link over to the game that runs with this folder.</summary>
    /// <returns>Whether there was one that has taken it.</returns>
    public static bool TryHandOver(string folder, string link)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.InOut,
                PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            pipe.Connect(TimeToOpen);
            using var patience = new CancellationTokenSource(TimeToAnswer);
            byte[] words = [.. Encoding.UTF8.GetBytes(link), End];
            pipe.WriteAsync(words, patience.Token).AsTask().GetAwaiter().GetResult(); // on Windows that waits until somebody listens
            return pipe.ReadAsync(new byte[1], patience.Token).AsTask().GetAwaiter().GetResult() > 0;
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

    /// <summary>The name by which the system knows the door of the game with this folder.</summary>
    public static string NameOf(string folder) => $"velmora-{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(folder)))[..16]}";

    /// <summary>
    /// Whether the system lets nobody through: outside of Windows the door is a file, and its folder can be missing or full, or have too long a name.
    /// </summary>
    private static bool IsShut(Exception error)
        => error is IOException or UnauthorizedAccessException or SocketException or ArgumentOutOfRangeException;

    /// <returns>Null if whoever came has gone without a word, or says nothing.</returns>
    private async Task<string?> Read(Stream pipe)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        patience.CancelAfter(TimeToSpeak);
        try
        {
            var text = new byte[LongestLink];
            var length = 0;
            while (length < text.Length && !text.AsSpan(0, length).Contains(End))
            {
                var count = await pipe.ReadAsync(text.AsMemory(length), patience.Token);
                if (count == 0) return null;
                length += count;
            }
            await pipe.WriteAsync(new[] { End }, patience.Token);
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
                next = Open(name); // before the last one closes, and takes with it whoever waits there
                if (await Read(pipe) is { } link) onLink(link);
            }
        }
        catch (OperationCanceledException) { }
        catch (Exception error) when (IsShut(error))
        {
            Log.Warning($"Whoever starts the game once more can't reach this one: {error.Message}");
        }
        finally
        {
            next?.Dispose();
        }
    }
}
