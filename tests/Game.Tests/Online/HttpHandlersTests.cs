using System.Net;
using System.Net.Sockets;
using System.Text;
using Stage.Testing;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;

namespace Game.Tests.Online;

/// <summary>Tests to which addresses a server can redirect the game, through the real network of this machine.</summary>
public sealed class HttpHandlersTests : IDisposable
{
    private readonly Driver driver = new();
    private readonly TcpListener server = new(IPAddress.Loopback, 0), neighbour = new(IPAddress.Loopback, 0);

    public HttpHandlersTests()
    {
        GameContent.Load();
        HttpSender.Use(null);
        server.Start();
        neighbour.Start();
    }

    public void Dispose()
    {
        server.Dispose();
        neighbour.Dispose();
    }

    /// <summary>The neighbour could be the player's router, or any other program in their home network.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyLocalServerCanRedirectToLocalNetwork(bool isServerAtHome)
    {
        var isAtHome = isServerAtHome;
        UsersManager.LoadContext(new($"http://{server.LocalEndpoint}"), _ => isAtHome);
        Answer(server, $$$"""{"data":{"httpHost":"http://{{{neighbour.LocalEndpoint}}}"}}""");
        Wait<AuthResponseTO>(hear => NetworkManager.AuthGuest("secret", hear));
        isAtHome = true;

        var connection = MatchConnectionManager.OpenThroughNetwork();
        connection.Connect(new("127.0.0.1", ((IPEndPoint)neighbour.LocalEndpoint).Port, "ticket"));
        Message last = default;
        driver.WaitUntil(() => connection.IsValid() || connection.TryReceive(out last, out _));
        Assert.Equal(isServerAtHome ? null
            : "A server on the internet may not redirect the game to an address in the player's own network: 127.0.0.1", last.msg);
        Assert.Equal(isServerAtHome, neighbour.Pending());
        if (isServerAtHome) neighbour.AcceptSocket().Dispose();

        Answer(neighbour, """{"data":{}}""");
        Assert.Equal(isServerAtHome, !Wait<MinesTO>(NetworkManager.GetMinesData).WithError());
    }

    /// <summary>
    /// As after a change of the network: the connection still exists, but no answer ever arrives. The request is repeated with the same id, so that
    /// the server doesn't act twice. The old connection is reset, so that nothing can arrive on it later.
    /// </summary>
    [Fact]
    public async Task ARequestOnADeadConnectionIsRepeatedOnANewOne()
    {
        UsersManager.LoadContext(new($"http://{server.LocalEndpoint}"));
        ResponseData<SaveAvatarResponseTO>? response = null;
        NetworkManager.SaveAvatar(1, heard => response = heard);
        using var dead = server.AcceptSocket();
        var first = await ReadRequest(dead);
        var second = Answer(server, """{"data":{}}""");
        HttpSender.Reconnect();
        driver.WaitUntil(() => response != null);
        Assert.False(response!.WithError());
        Assert.Contains("Press: ", first);
        Assert.Equal(first, await second);
        Assert.Equal(SocketError.ConnectionReset, Assert.Throws<SocketException>(() => dead.Receive(new byte[1])).SocketErrorCode);
    }

    private ResponseData<T> Wait<T>(Action<Action<ResponseData<T>>> call)
    {
        ResponseData<T>? response = null;
        call(heard => response = heard);
        driver.WaitUntil(() => response != null);
        return response!;
    }

    /// <summary>Answers the first request.</summary>
    /// <returns>The text of the request.</returns>
    private static Task<string> Answer(TcpListener listener, string text) => Task.Run(async () =>
    {
        using var call = await listener.AcceptSocketAsync();
        var question = await ReadRequest(call);
        await call.SendAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: {text.Length}\r\n\r\n{text}"));
        return question;
    });

    private static async Task<string> ReadRequest(Socket call)
    {
        var bytes = new byte[10_000];
        return Encoding.ASCII.GetString(bytes, 0, await call.ReceiveAsync(bytes));
    }
}
