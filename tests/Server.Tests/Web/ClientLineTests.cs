using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;
using Server.Store;
using Server.Web;
using VL2.Managers.Multiplayer;

namespace Server.Tests.Web;

public sealed class ClientLineTests
{
    [Fact]
    public async Task NothingPilesUpForWhoDoesNotListen()
    {
        var (there, back) = (new Pipe(), new Pipe());
        var connection = new Connection { Transport = new Duplex(there.Reader, back.Writer) };
        using var end = new CancellationTokenSource();
        using var server = new GameServer(new MemoryStore());
        var line = new ClientLine(connection, end);
        var running = line.Run(server.matches);
        var news = new Message("onNotifyGame", new('a', 30_000));
        for (var i = 0; i < 100; i++) line.Send(news);
        Assert.False(connection.isAborted);
        for (var i = 0; i < 100; i++) line.Send(news);
        Assert.True(connection.isAborted);
        await there.Writer.CompleteAsync();
        await back.Reader.CompleteAsync();
        await running;
    }

    private sealed record Duplex(PipeReader Input, PipeWriter Output) : IDuplexPipe;

    private sealed class Connection : DefaultConnectionContext
    {
        public bool isAborted { get; private set; }

        public override void Abort(ConnectionAbortedException reason) => isAborted = true;
    }
}
