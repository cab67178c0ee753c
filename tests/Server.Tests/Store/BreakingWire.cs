using System.Net;
using System.Net.Sockets;
using Npgsql;

namespace Server.Tests.Store;

/// <summary>Stands between a server and its database, breaks off in the midst of what they say to each other, or keeps it.</summary>
internal sealed class BreakingWire : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly NpgsqlConnectionStringBuilder database;
    private (bool isAnswer, int bytes, Func<Task> meanwhile)? plan;

    public BreakingWire(string database)
    {
        this.database = new(database);
        listener.Start();
        address = new NpgsqlConnectionStringBuilder(database) { Host = "127.0.0.1", Port = ((IPEndPoint)listener.LocalEndpoint).Port }.ToString();
        _ = Accept();
    }

    /// <summary>The database, as a server finds it here.</summary>
    public string address { get; }

    public bool hasBroken { get; private set; }

    /// <summary>Whether the database seems to hang: it lets all come in, and nobody hears an answer.</summary>
    public volatile bool isSilent;

    /// <summary>How often somebody has come.</summary>
    public int count { get; private set; }

    /// <summary>Breaks off once, after so many bytes from now.</summary>
    /// <param name="isAnswer">Whether the bytes count that come from the database, and otherwise those that go there.</param>
    /// <param name="meanwhile">What happens before the server knows of it.</param>
    public void BreakAfter(bool isAnswer, int bytes, Func<Task> meanwhile) => plan = (isAnswer, bytes, meanwhile);

    public void Dispose() => listener.Dispose();

    private async Task Accept()
    {
        while (true)
        {
            Socket near;
            try
            {
                near = await listener.AcceptSocketAsync();
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException)
            {
                return;
            }
            count++;
            var isFile = database.Host!.StartsWith('/');
            var far = new Socket(isFile ? AddressFamily.Unix : AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Unspecified);
            await far.ConnectAsync(isFile ? new UnixDomainSocketEndPoint($"{database.Host}/.s.PGSQL.{database.Port}")
                : new DnsEndPoint(database.Host, database.Port, AddressFamily.InterNetwork));
            _ = Carry(near, far, isAnswer: false);
            _ = Carry(far, near, isAnswer: true);
        }
    }

    private async Task Carry(Socket from, Socket to, bool isAnswer)
    {
        var buffer = new byte[1 << 16];
        try
        {
            while (await from.ReceiveAsync(buffer) is > 0 and var count)
            {
                while (isSilent) await Task.Delay(10);
                if (plan is { } next && next.isAnswer == isAnswer)
                {
                    if (next.bytes < count)
                    {
                        (plan, hasBroken) = (null, true);
                        await to.SendAsync(buffer.AsMemory(0, next.bytes));
                        if (!isAnswer) to.Dispose(); // the database gives up what was begun
                        await next.meanwhile();
                        break;
                    }
                    plan = next with { bytes = next.bytes - count };
                }
                await to.SendAsync(buffer.AsMemory(0, count));
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException) { } // the other direction has ended
        from.Dispose();
        to.Dispose();
    }
}
