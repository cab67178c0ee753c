using System.Security.Authentication;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Connections.Features;

namespace Server.Web;

/// <summary>
/// Accepts calls and match connections at the same port, so that only one port has to be opened. The first byte tells them apart: an HTTP call begins
/// with a letter, a match connection with 0, and an encrypted match connection with 22.
/// </summary>
internal sealed class SharedPort(Task<GameServer> server, ConnectionLimits connectionLimits, ConnectionDelegate calls)
{
    /// <summary>
    /// How long a new connection can take to send its first byte. A match connection must also show a valid ticket within this time.
    /// </summary>
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(5);

    private const byte Match = 0, EncryptedMatch = 22;

    private readonly SendBacklogLimit sendBacklogLimit = new();

    public async Task Serve(ConnectionContext connection)
    {
        // not disposed, since it can still be cancelled after the connection has ended
        var end = CancellationTokenSource.CreateLinkedTokenSource(connection.ConnectionClosed,
            connection.Features.Get<IConnectionLifetimeNotificationFeature>()?.ConnectionClosedRequested ?? default);
        end.CancelAfter(timeout);
        var first = await PeekFirstByte(connection, end.Token);
        if (first == Match) await Run(connection, end);
        else if (first == EncryptedMatch) await Decrypt(connection, end);
        else if (first != null) await calls(connection);
    }

    private async Task Run(ConnectionContext connection, CancellationTokenSource end)
        => await new ClientConnection(connection, end, sendBacklogLimit) { onAuthenticated = () => connectionLimits.Keep(connection) }
            .Run((await server).matches);

    private async Task Decrypt(ConnectionContext connection, CancellationTokenSource end)
    {
        if ((await server).certificate is not { } certificate || !connectionLimits.TryEncrypt(connection)) return;
        try
        {
            await using var encrypted = await EncryptedTransport.Begin(connection, certificate, end.Token);
            connection.Transport = encrypted;
            await Run(connection, end);
        }
        catch (Exception error) when (error is OperationCanceledException or IOException or AuthenticationException) { } // no client of this game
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
