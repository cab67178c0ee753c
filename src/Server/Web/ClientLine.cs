using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;
using Server.Battles;
using VL2.Managers.Multiplayer;

namespace Server.Web;

/// <summary>
/// A client of the match server, somewhere in the network. Nothing that it does or leaves undone holds up anybody else: whoever talks too
/// much, makes no sense or doesn't listen loses the line.
/// </summary>
/// <param name="end">Ends the line. That happens by itself unless the client enters in time.</param>
internal sealed class ClientLine(ConnectionContext connection, CancellationTokenSource end, Unheard unheard) : IClient
{
    /// <summary>How many bytes can wait for the client. To come back into a long match takes a good part of them.</summary>
    private const int LongestBacklog = 4 << 20;
    private static readonly TimeSpan timeToEnd = TimeSpan.FromSeconds(5), longestSilence = TimeSpan.FromMinutes(1);

    /// <summary>Hears when the client has shown who it is.</summary>
    public Action? onEntered { private get; init; }

    private readonly Pipe outgoing = new(new PipeOptions(pauseWriterThreshold: LongestBacklog, useSynchronizationContext: false));
    private bool isClosed;

    /// <summary>How many bytes wait for the client.</summary>
    private long waiting;

    public void Send(Message message)
    {
        lock (outgoing)
        {
            if (isClosed) return;
            MessageCodec.Write(message, outgoing.Writer);
            Count(outgoing.Writer.UnflushedBytes);
            if (outgoing.Writer.FlushAsync().IsCompleted) return;
        }
        GiveUp();
    }

    /// <summary>Ends the line of a client that doesn't listen.</summary>
    public void GiveUp() => connection.Abort(new("The client doesn't listen"));

    /// <summary>Ends the line. What has been sent before still leaves.</summary>
    public void Close() => end.Cancel();

    public async Task Run(MatchServer server)
    {
        var entrance = new Entrance(server, this);
        var writing = Write();
        try
        {
            await Read(server, entrance);
        }
        catch (Exception error)
        {
            if (error is not (OperationCanceledException or IOException or InvalidDataException)) // how lines end
                server.gameServer.faults.Write("What a client has said can't be answered", error);
        }
        entrance.OnLost();
        lock (outgoing)
        {
            isClosed = true;
            Count(-waiting);
            outgoing.Writer.Complete();
        }
        var patience = Task.Delay(timeToEnd);
        _ = patience.ContinueWith(_ => connection.Abort(), TaskScheduler.Default); // or it would stay as long as its client reads nothing
        await Task.WhenAny(writing, patience);
    }

    /// <summary>Sends what waits. All that is there leaves together.</summary>
    private async Task Write()
    {
        while (await outgoing.Reader.ReadAsync() is { Buffer: { IsEmpty: false } next })
        {
            foreach (var part in next) await connection.Transport.Output.WriteAsync(part);
            lock (outgoing)
                if (!isClosed) Count(-next.Length);
            outgoing.Reader.AdvanceTo(next.End);
        }
    }

    private void Count(long more)
    {
        var before = waiting / Unheard.Step;
        waiting += more;
        var after = waiting / Unheard.Step;
        if (after != before) unheard.Set(this, after * Unheard.Step);
    }

    private async Task Read(MatchServer server, Entrance entrance)
    {
        var input = connection.Transport.Input;
        while (true)
        {
            var read = await input.ReadAsync(end.Token);
            var rest = read.Buffer;
            while (!end.IsCancellationRequested && MessageCodec.TryRead(ref rest, out var message))
            {
                if (!entrance.MaySpeak()) return;
                var wasOpen = entrance.isOpen;
                if (Entrance.IsQuick(message)) entrance.Receive(message);
                else await server.gameServer.threadLimit.Run(() => entrance.Receive(message));
                if (entrance.isOpen) end.CancelAfter(longestSilence);
                if (entrance.isOpen && !wasOpen) onEntered?.Invoke();
            }
            if (read.IsCompleted) return;
            input.AdvanceTo(rest.Start, rest.End);
        }
    }
}

/// <summary>
/// What waits for clients of matches that listen slowly, or not at all. Each may be told much at once, such as a long match to which it comes back;
/// but all together take only so much memory. Then the one for whom most waits loses the line.
/// </summary>
/// <param name="most">How many bytes can wait for all together.</param>
internal sealed class Unheard(long most = 256 << 20)
{
    /// <summary>How exactly bytes are counted. Almost all lines have nothing that waits, and cost nothing here.</summary>
    public const long Step = 64 << 10;

    private readonly Dictionary<ClientLine, long> lines = [];
    private long total;

    /// <param name="bytes">How many bytes wait for this client now.</param>
    public void Set(ClientLine line, long bytes)
    {
        ClientLine? slowest = null;
        lock (lines)
        {
            total += bytes - lines.GetValueOrDefault(line);
            if (bytes > 0) lines[line] = bytes;
            else lines.Remove(line);
            if (total > most)
            {
                slowest = lines.MaxBy(other => other.Value).Key;
                total -= lines[slowest];
                lines.Remove(slowest);
            }
        }
        slowest?.GiveUp();
    }
}
