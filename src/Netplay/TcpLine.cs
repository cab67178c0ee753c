using System.IO.Pipelines;
using System.Net.Sockets;
using KX.Engine;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// One connection from the first try to its end. Tasks of its own connect, read and write, so the client never waits for the network.
/// </summary>
internal sealed class TcpLine
{
    private static readonly TimeSpan timeToConnect = TimeSpan.FromSeconds(10), timeToEnd = TimeSpan.FromSeconds(5);

    public readonly Arrivals arrivals = new(TcpConnector.GetCurrentMilliseconds);

    // Without a limit, so that writing never waits. The time until a dead line is noticed limits it.
    private readonly Pipe outgoing = new(new PipeOptions(pauseWriterThreshold: 0, useSynchronizationContext: false));
    private readonly CancellationTokenSource ending = new();
    private volatile bool isConnected, isClosed;

    public TcpLine(MatchAddress address)
    {
        Send(new(MessageName.Connect, address.ticket));
        Task.Run(() => RunAsync(address));
    }

    public bool isOpen => isConnected && !ending.IsCancellationRequested;

    public void Send(Message message)
    {
        MessageCodec.Write(message, outgoing.Writer);
        _ = outgoing.Writer.FlushAsync();
    }

    /// <summary>What has been sent before still leaves, if there is a line already.</summary>
    public void Close()
    {
        isClosed = true;
        outgoing.Writer.Complete();
        if (isConnected) ending.CancelAfter(timeToEnd);
        else ending.Cancel();
    }

    private async Task RunAsync(MatchAddress address)
    {
        using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await ConnectAsync(socket, address);
            isConnected = true;
            await using var stream = new NetworkStream(socket);
            await Task.WhenAll(ReadAsync(stream), WriteAsync(socket, stream));
        }
        catch (Exception exception)
        {
            if (!isClosed) Log.Warning($"The line to {address.host}:{address.port} is lost: {exception.Message}");
        }
        await ending.CancelAsync();
        arrivals.End();
    }

    private async Task ConnectAsync(Socket socket, MatchAddress address)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(ending.Token);
        limit.CancelAfter(timeToConnect);
        await socket.ConnectAsync(address.host, address.port, limit.Token);
    }

    private async Task ReadAsync(Stream stream)
    {
        try
        {
            var reader = PipeReader.Create(stream);
            while (true)
            {
                var read = await reader.ReadAsync(ending.Token);
                var rest = read.Buffer;
                while (MessageCodec.TryRead(ref rest, out var message)) arrivals.Add(message);
                if (read.IsCompleted) return;
                reader.AdvanceTo(rest.Start, rest.End);
            }
        }
        finally
        {
            await ending.CancelAsync();
        }
    }

    /// <summary>All that is there leaves together. After the last word the other end closes the line.</summary>
    private async Task WriteAsync(Socket socket, Stream stream)
    {
        try
        {
            await outgoing.Reader.CopyToAsync(stream, ending.Token);
            socket.Shutdown(SocketShutdown.Send);
        }
        catch
        {
            await ending.CancelAsync();
            throw;
        }
    }
}
