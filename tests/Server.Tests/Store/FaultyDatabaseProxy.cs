using System.Net;
using System.Net.Sockets;
using Npgsql;

namespace Server.Tests.Store;

/// <summary>A proxy between a server and its database that breaks connections in the middle of a message, or holds messages back.</summary>
internal sealed class FaultyDatabaseProxy : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly NpgsqlConnectionStringBuilder database;
    private (bool isAnswer, int bytes, Func<Task> meanwhile)? plan;

    public FaultyDatabaseProxy(string database)
    {
        this.database = new(database);
        listener.Start();
        address = new NpgsqlConnectionStringBuilder(database) { Host = "127.0.0.1", Port = ((IPEndPoint)listener.LocalEndpoint).Port }.ToString();
        _ = Accept();
    }

    /// <summary>The address at which a server reaches the database through this proxy.</summary>
    public string address { get; }

    public bool hasBroken { get; private set; }

    /// <summary>Whether the database seems to hang: it accepts connections, but no answer arrives.</summary>
    public volatile bool isSilent;

    /// <summary>The number of accepted connections.</summary>
    public int count { get; private set; }

    /// <summary>Breaks a connection once, after this many bytes from now.</summary>
    /// <param name="isAnswer">Whether bytes from the database are counted, instead of those to it.</param>
    /// <param name="meanwhile">Runs before the server notices.</param>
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
                        if (!isAnswer) to.Dispose(); // the database rolls back the transaction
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
