using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Connections.Features;

namespace Server.Web;

/// <summary>
/// Accepts calls and match connections at the same port, so that only one port has to be opened. The first byte tells them apart: an HTTP call begins
/// with a letter, and a match connection with 0.
/// </summary>
internal sealed class SharedPort(Task<GameServer> server, ConnectionLimits connectionLimits, ConnectionDelegate calls)
{
    /// <summary>
    /// How long a new connection can take to send its first byte. A match connection must also show a valid ticket within this time.
    /// </summary>
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(5);

    private readonly SendBacklogLimit sendBacklogLimit = new();

    public async Task Serve(ConnectionContext connection)
    {
        // not disposed, since it can still be cancelled after the connection has ended
        var end = CancellationTokenSource.CreateLinkedTokenSource(connection.ConnectionClosed,
            connection.Features.Get<IConnectionLifetimeNotificationFeature>()?.ConnectionClosedRequested ?? default);
        end.CancelAfter(timeout);
        var first = await PeekFirstByte(connection, end.Token);
        if (first == 0)
            await new ClientConnection(connection, end, sendBacklogLimit) { onAuthenticated = () => connectionLimits.Keep(connection) }
                .Run((await server).matches);
        else if (first != null) await calls(connection);
    }

    /// <summary>Returns the first byte, which stays in the input for the next reader. Null if none has come in time.</summary>
    private static async Task<byte?> PeekFirstByte(ConnectionContext connection, CancellationToken end)
    {
        try
        {
            var read = await connection.Transport.Input.ReadAsync(end);
            byte? first = read.Buffer.IsEmpty ? null : read.Buffer.FirstSpan[0];
            connection.Transport.Input.AdvanceTo(read.Buffer.Start);
            return first;
        }
        catch (Exception error) when (error is OperationCanceledException or IOException)
        {
            return null;
        }
    }
}
