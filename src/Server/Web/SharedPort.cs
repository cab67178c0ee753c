using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Connections.Features;

namespace Server.Web;

/// <summary>
/// Lets calls and matches come in at the same port, so that there is only one to open. The first byte tells them apart: an HTTP call begins
/// with a letter, and a message to a match with its length, which never fills both bytes.
/// </summary>
internal sealed class SharedPort(Task<GameServer> server, Crowd crowd, ConnectionDelegate calls)
{
    /// <summary>How long whoever has come can take to say what they want, and who they are.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(5);

    private readonly Unheard unheard = new();

    public async Task Serve(ConnectionContext connection)
    {
        // not disposed: somebody can still want to end a line that is over
        var end = CancellationTokenSource.CreateLinkedTokenSource(connection.ConnectionClosed,
            connection.Features.Get<IConnectionLifetimeNotificationFeature>()?.ConnectionClosedRequested ?? default);
        end.CancelAfter(patience);
        var first = await Look(connection, end.Token);
        if (first == 0) await new ClientLine(connection, end, unheard) { onEntered = () => crowd.Keep(connection) }.Run((await server).matches);
        else if (first != null) await calls(connection);
    }

    /// <summary>The first byte. Whoever reads next finds it still there.</summary>
    private static async Task<byte?> Look(ConnectionContext connection, CancellationToken end)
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
