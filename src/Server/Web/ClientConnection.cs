using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;
using Server.Battles;
using VL2.Managers.Multiplayer;

namespace Server.Web;

/// <summary>
/// The network connection of a client to the match server. A client that sends too much or invalid data, or doesn't read, is disconnected, so that it
/// can't delay others.
/// </summary>
/// <param name="end">Closes the connection when it is cancelled.</param>
internal sealed class ClientConnection(ConnectionContext connection, CancellationTokenSource end, SendBacklogLimit sendBacklogLimit) : IClient
{
    /// <summary>How many bytes can wait for the client. A client that returns to a long match gets many at once.</summary>
    private const int LongestBacklog = 4 << 20;
    private static readonly TimeSpan timeToEnd = TimeSpan.FromSeconds(5), longestSilence = TimeSpan.FromMinutes(1);

    /// <summary>Called when the client has shown a valid ticket.</summary>
    public Action? onAuthenticated { private get; init; }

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
        Abort();
    }

    /// <summary>Disconnects the client because it reads too slowly, or not at all.</summary>
    public void Abort() => connection.Abort(new("The client reads its messages too slowly"));

    /// <summary>Closes the connection. Messages that still wait have a few seconds to reach the client.</summary>
    public void Close() => end.Cancel();

    public async Task Run(MatchServer server)
    {
        var clientHandler = new ClientHandler(server, this);
        var writing = Write();
        try
        {
            await Read(server, clientHandler);
        }
        catch (Exception error)
        {
            if (error is not (OperationCanceledException or IOException or InvalidDataException)) // how connections usually end
                server.gameServer.errorLog.Write("A message from a client couldn't be handled", error);
        }
        clientHandler.OnLost();
        lock (outgoing)
        {
            isClosed = true;
            Count(-waiting);
            outgoing.Writer.Complete();
        }
        var timeout = Task.Delay(timeToEnd);
        _ = timeout.ContinueWith(_ => connection.Abort(), TaskScheduler.Default); // or a client that reads nothing would keep it open
        await Task.WhenAny(writing, timeout);
    }

    /// <summary>Sends everything that waits for the client, until the connection ends.</summary>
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
        var before = waiting / SendBacklogLimit.Step;
        waiting += more;
        var after = waiting / SendBacklogLimit.Step;
        if (after != before) sendBacklogLimit.Set(this, after * SendBacklogLimit.Step);
    }

    private async Task Read(MatchServer server, ClientHandler clientHandler)
    {
        var input = connection.Transport.Input;
        while (true)
        {
            var read = await input.ReadAsync(end.Token);
            var rest = read.Buffer;
            while (!end.IsCancellationRequested && MessageCodec.TryRead(ref rest, out var message))
            {
                if (!clientHandler.TryCountMessage()) return;
                var wasOpen = clientHandler.isOpen;
                if (ClientHandler.IsQuick(message)) clientHandler.Receive(message);
                else await server.gameServer.threadLimit.Run(() => clientHandler.Receive(message));
                if (clientHandler.isOpen) end.CancelAfter(longestSilence);
                if (clientHandler.isOpen && !wasOpen) onAuthenticated?.Invoke();
            }
            if (read.IsCompleted) return;
            input.AdvanceTo(rest.Start, rest.End);
        }
    }
}

/// <summary>
/// Limits the memory for data that waits for match clients. When the limit is exceeded, the client with the most waiting data is disconnected.
/// </summary>
/// <param name="max">The maximum number of waiting bytes for all clients together.</param>
internal sealed class SendBacklogLimit(long max = 256 << 20)
{
    /// <summary>
    /// The number of waiting bytes is only updated in steps of this size. A connection with fewer waiting bytes never needs the lock.
    /// </summary>
    public const long Step = 64 << 10;

    private readonly Dictionary<ClientConnection, long> backlogs = [];
    private long total;

    /// <param name="bytes">How many bytes wait for this client now.</param>
    public void Set(ClientConnection connection, long bytes)
    {
        ClientConnection? slowest = null;
        lock (backlogs)
        {
            total += bytes - backlogs.GetValueOrDefault(connection);
            if (bytes > 0) backlogs[connection] = bytes;
            else backlogs.Remove(connection);
            if (total > max)
            {
                slowest = backlogs.MaxBy(other => other.Value).Key;
                total -= backlogs[slowest];
                backlogs.Remove(slowest);
            }
        }
        slowest?.Abort();
    }
}
