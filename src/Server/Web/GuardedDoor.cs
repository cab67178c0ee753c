using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Server.Web;

/// <summary>Lets connections in as long as there is room for them. All others end at once, before anything is done for them.</summary>
internal sealed class GuardedDoor(IConnectionListenerFactory door, Crowd crowd) : IConnectionListenerFactory
{
    public async ValueTask<IConnectionListener> BindAsync(EndPoint place, CancellationToken end)
        => new Listener(await door.BindAsync(place, end), crowd);

    private sealed class Listener(IConnectionListener listener, Crowd crowd) : IConnectionListener
    {
        public EndPoint EndPoint => listener.EndPoint;

        public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken end)
        {
            while (await listener.AcceptAsync(end) is { } connection)
            {
                var address = (connection.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None;
                if (crowd.TryEnter(address, connection))
                {
                    connection.ConnectionClosed.Register(() => crowd.Leave(address, connection));
                    return connection;
                }
                connection.Abort();
                await connection.DisposeAsync();
            }
            return null;
        }

        public ValueTask UnbindAsync(CancellationToken end) => listener.UnbindAsync(end);

        public ValueTask DisposeAsync() => listener.DisposeAsync();
    }
}
