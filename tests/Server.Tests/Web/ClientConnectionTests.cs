using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;
using Server.Battles;
using Server.Store;
using Server.Tests.Battles;
using Server.Web;
using VL2.Managers.Multiplayer;

namespace Server.Tests.Web;

/// <summary>Tests the limits for clients that send or request more than a game does. The server's clock doesn't advance here.</summary>
public sealed class ClientConnectionTests : IDisposable
{
    private readonly GameServer game = new(new MemoryStore());
    private readonly MatchServer server;

    public ClientConnectionTests() => server = new(game, new ManualTime());

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public async Task ConnectionThatNeverReadsIsAborted()
    {
        var connection = new Line(server);
        var message = new Message("onNotifyGame", new('a', 30_000));
        for (var i = 0; i < 100; i++) connection.client.Send(message);
        Assert.False(connection.isAborted);
        for (var i = 0; i < 100; i++) connection.client.Send(message);
        Assert.True(connection.isAborted);
        connection.back.Reader.Complete();
        await connection.Close();
    }

    /// <summary>Many players could each have some megabytes waiting on many connections.</summary>
    [Fact]
    public async Task SharedSendBacklogLimitAbortsTheSlowestConnection()
    {
        var sendBacklogLimit = new SendBacklogLimit(max: 1 << 20);
        var connections = new[] { 5, 30, 20 }.Select(count => (count, connection: new Line(server, sendBacklogLimit))).ToArray();
        foreach (var (count, connection) in connections)
            for (var i = 0; i < count; i++) connection.client.Send(new("onNotifyGame", new('a', 30_000)));
        Assert.Equal([false, true, false], connections.Select(connection => connection.connection.isAborted));
        foreach (var (_, connection) in connections)
        {
            connection.back.Reader.Complete();
            await connection.Close();
        }
    }

    [Fact]
    public async Task ClosingDoesNotWaitForAClientThatNeverReads()
    {
        var connection = new Line(server);
        for (var i = 0; i < 10; i++) connection.client.Send(new("onNotifyGame", new('a', 30_000)));
        await connection.Close();
        Assert.True(SpinWait.SpinUntil(() => connection.isAborted, TestTimeout.Longest));
    }

    [Fact]
    public async Task OldestConnectionOfAPlayerIsClosedWhenTooManyAreOpen()
    {
        var ticket = server.OpenTicket(new Player(game).id);
        var connections = new List<Line>();
        for (var i = 0; i < 9; i++)
        {
            connections.Add(new(server));
            connections[i].Say(new Message(MessageName.Connect, ticket));
            Assert.True(SpinWait.SpinUntil(() => connections[i].Read().Length > 0, TestTimeout.Longest));
        }
        await connections[0].running.WaitAsync(TestTimeout.Longest);
        Assert.DoesNotContain(connections[1..], connection => connection.running.IsCompleted);
        foreach (var connection in connections) await connection.Close();
    }

    /// <summary>Otherwise players could get a new limit with each new connection.</summary>
    [Fact]
    public async Task TheMessageLimitCountsAllConnectionsOfAPlayer()
    {
        var ticket = server.OpenTicket(new Player(game).id);
        var answers = new int[4];
        for (var i = 0; i < answers.Length; i++)
        {
            var connection = new Line(server);
            connection.Say([new(MessageName.Connect, ticket), .. Enumerable.Repeat(new Message(MessageName.Ping, """{"ms":1}"""), 400)]);
            await connection.Close();
            answers[i] = connection.Read().Count(message => message.func == MessageName.onPing);
        }
        Assert.Equal([400, 400, 140, 0], answers); // each connection costs as much as twenty messages
    }

    /// <summary>While the database is slow, each new connection blocks a thread.</summary>
    [Fact]
    public async Task NewConnectionsWaitWhileRunningOnesAreAnswered()
    {
        var ticket = server.OpenTicket(new Player(game).id);
        using var answer = new ManualResetEventSlim();
        using var busy = new CountdownEvent(ThreadLimit.MaxThreads);
        var others = Enumerable.Range(0, ThreadLimit.MaxThreads).Select(_ => Task.Factory.StartNew(() => game.threadLimit.Run(() =>
        {
            busy.Signal();
            answer.Wait();
        }), TaskCreationOptions.LongRunning).Unwrap()).ToArray();
        busy.Wait();
        var (newcomer, playing) = (new Line(server), new Line(server));
        newcomer.Say(new Message(MessageName.Connect, ticket));
        playing.Say(new Message(MessageName.Ping, """{"ms":1}"""));
        Assert.True(SpinWait.SpinUntil(() => playing.Read().Length == 1, TestTimeout.Longest));
        Assert.Empty(newcomer.Read());
        answer.Set();
        await Task.WhenAll(others);
        await newcomer.Close();
        Assert.Equal(MessageName.Connected, newcomer.Read()[0].func);
        await playing.Close();
    }

    private sealed class Line : DefaultConnectionContext
    {
        private readonly Pipe there = new(new PipeOptions(pauseWriterThreshold: 0));

        public readonly Pipe back = new();
        public readonly ClientConnection client;
        public readonly Task running;

        public Line(MatchServer server, SendBacklogLimit? sendBacklogLimit = null)
        {
            Transport = new Duplex(there.Reader, back.Writer);
            client = new(this, new CancellationTokenSource(), sendBacklogLimit ?? new());
            running = client.Run(server);
        }

        public bool isAborted { get; private set; }

        public override void Abort(ConnectionAbortedException reason) => isAborted = true;

        public void Say(params Message[] messages)
        {
            foreach (var message in messages) MessageCodec.Write(message, there.Writer);
            _ = there.Writer.FlushAsync();
        }

        /// <summary>The messages from the server since the last call.</summary>
        public Message[] Read()
        {
            if (!back.Reader.TryRead(out var read)) return [];
            var (rest, messages) = (read.Buffer, new List<Message>());
            while (MessageCodec.TryRead(ref rest, out var message)) messages.Add(message);
            back.Reader.AdvanceTo(rest.Start, rest.End);
            return [.. messages];
        }

        /// <summary>Closes the connection. The server still processes what was sent before.</summary>
        public Task Close()
        {
            there.Writer.Complete();
            return running.WaitAsync(TestTimeout.Longest);
        }
    }

    private sealed record Duplex(PipeReader Input, PipeWriter Output) : IDuplexPipe;
}
