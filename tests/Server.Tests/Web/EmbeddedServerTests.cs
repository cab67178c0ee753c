using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using KX.Engine;
using Server.Web;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.ServerApi;

namespace Server.Tests.Web;

public sealed class EmbeddedServerTests
{
    [Fact]
    public async Task ASecondCopyOfTheGameTakesOverWhenTheFirstEnds()
    {
        using var folder = new TestFolder();
        var first = new EmbeddedServer(folder.path, port: 0);
        var port = await first.port.WaitAsync(TestTimeout.Longest);
        using var second = new EmbeddedServer(folder.path, port: 0);
        Assert.Equal(port, await second.port);
        var ann = await SignIn(port);

        first.Dispose();
        Assert.Equal(ann, await SignIn(port));
    }

    /// <summary>Other machines use a different address than the machine itself.</summary>
    [Fact]
    public async Task FriendsCanComeAndPlayWhileTheServerIsOpen()
    {
        using var folder = new TestFolder();
        using var first = new EmbeddedServer(folder.path, port: 0);
        var port = await first.port.WaitAsync(TestTimeout.Longest);
        using var second = new EmbeddedServer(folder.path, port: 0);
        var (owner, friend) = (new Guest("127.0.0.1", port), new Guest("127.0.0.2", port));
        await owner.SignIn();
        await Assert.ThrowsAsync<HttpRequestException>(friend.SignIn);

        second.isOpen = true; // the server is run by the other copy of the game
        await Repeat(friend.SignIn);
        await Task.WhenAll(owner.Search(), friend.Search());
        Assert.True(SpinWait.SpinUntil(() => owner.HasBegun() & friend.HasBegun(), TestTimeout.Longest));
        Assert.Equal(JSON.Serialize(owner.match), JSON.Serialize(friend.match));
        Assert.All(owner.match!.connectedPlayers, player => Assert.False(player.isBot));
        Assert.Equal([true, true], first.FindOtherPlayers(person: 0).Select(player => player.isFighting));
    }

    [Fact]
    public async Task RoomMembersAreToldOfTheShutdownBeforeDisconnecting()
    {
        using var folder = new TestFolder();
        var connection = new MultiplayerManager(new TcpConnector(), TimeProvider.System.GetMonotonicTime);
        Room? room = null;
        ErrorCode? reason = null;
        using (var server = RunningServer.TryStart(new ServerOptions { folder = folder.path, port = 0 })!)
        {
            var guest = new Guest("127.0.0.1", server.port);
            await guest.SignIn();
            connection.Connect(MatchAddress.Of(await guest.Call(Calls.Matches.ChooseServer, new ChooseGameServerTO { exact = RulesHash.Current }))!);
            Wait(() => connection.isAccepted);
            new RoomClient(connection).Create(new(), entered => room = entered, error => reason = error.code);
            Wait(() => room != null);
            room!.onDestroy += error => reason = error.code;
        }
        Wait(() => !connection.IsConnected());
        Assert.Equal(ErrorCode.MAINTENANCE, reason);

        void Wait(Func<bool> isSo) => Assert.True(SpinWait.SpinUntil(() =>
        {
            connection.Update(battleTick: null);
            return isSo();
        }, TestTimeout.Longest));
    }

    [Fact]
    public async Task ServerOpensToFriendsOnceItsPortIsFree()
    {
        using var folder = new TestFolder();
        using var server = new EmbeddedServer(folder.path, port: 0);
        var port = await server.port.WaitAsync(TestTimeout.Longest);
        var isNoticed = new TaskCompletionSource();
        Log.Written += OnLog;
        using (var other = new TcpListener(IPAddress.Parse("127.0.0.2"), port))
        {
            other.Start();
            server.isOpen = true;
            await isNoticed.Task.WaitAsync(TestTimeout.Longest);
        }
        Log.Written -= OnLog;
        await Repeat(new Guest("127.0.0.2", port).SignIn);
        Assert.True(server.isOpen);

        void OnLog(LogLevel level, string text, Exception? error)
        {
            if (text.Contains($"another program uses port {port}")) isNoticed.TrySetResult();
        }
    }

    /// <summary>Beginners get to know levels and runes only later, but friends play on equal terms.</summary>
    [Fact]
    public async Task OpeningTheServerToFriendsUnlocksLevelsAndRunes()
    {
        using var folder = new TestFolder();
        using var server = new EmbeddedServer(folder.path, port: 0);
        var player = new Guest("127.0.0.1", await server.port.WaitAsync(TestTimeout.Longest));
        await player.SignIn();
        Assert.Equal(0, await ReadFeatures());
        server.isOpen = true;
        await Repeat(async () => await ReadFeatures() is > 0 and var features ? features : throw new HttpRequestException());

        async Task<long> ReadFeatures() => (await player.Call(Calls.Profile.Get, new ProfileRequestTO())).features;
    }

    /// <summary>Friends continue to use the port that they know, even if the usual one is free again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task AnAlternativePortIsUsedAgain(bool staysTaken)
    {
        using var other = new TcpListener(IPAddress.Loopback, port: 0);
        other.Start();
        var taken = ((IPEndPoint)other.LocalEndpoint).Port;
        using var folder = new TestFolder();
        var ports = new List<int>();
        for (var start = 0; start < 2; start++)
        {
            if (start == 1 && !staysTaken) other.Stop();
            using var server = new EmbeddedServer(folder.path, taken);
            ports.Add(await server.port.WaitAsync(TestTimeout.Longest));
        }
        Assert.NotEqual(taken, ports[0]);
        Assert.Equal(ports[0], ports[1]);
    }

    [Fact]
    public async Task InvalidStoredPortDoesNotPreventTheStart()
    {
        using var folder = new TestFolder();
        await File.WriteAllTextAsync(Path.Combine(folder.path, "port"), "70000");
        using var server = new EmbeddedServer(folder.path, port: 0);
        Assert.InRange(await server.port.WaitAsync(TestTimeout.Longest), 1, ushort.MaxValue);
    }

    [Fact]
    public async Task FailedStartIsReportedAndRetried()
    {
        using var folder = new TestFolder();
        var place = Path.Combine(folder.path, "people");
        await File.WriteAllTextAsync(place, "in the way");
        using var server = new EmbeddedServer(place, port: 0);
        await Assert.ThrowsAsync<IOException>(() => server.port);
        File.Delete(place);
        await server.port.WaitAsync(TestTimeout.Longest);
    }

    private static Task<long> SignIn(int port) => Repeat(new Guest("127.0.0.1", port, "0123456789abcdef0123456789abcdef").SignIn);

    /// <summary>Repeats a call until the server is available.</summary>
    private static async Task<long> Repeat(Func<Task<long>> call)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
            try
            {
                return await call();
            }
            catch (HttpRequestException) when (Stopwatch.GetElapsedTime(start) < TestTimeout.Longest)
            {
                await Task.Delay(50);
            }
    }
}
