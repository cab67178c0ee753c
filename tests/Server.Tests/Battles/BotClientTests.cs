using KX.Engine;
using Server.Battles;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

public class BotClientTests
{
    private const long LongestMatch = 30 * 60_000;

    private static readonly Lazy<MatchRecords> records = new(MatchRecords.Load);

    [Fact]
    public void ComputerPlayersFightAMatchAmongThemselvesToItsEnd()
    {
        var (match, client) = Enter();
        while (client.battle?.isOver != true && match.now < LongestMatch) PlayFrame(match, client);
        Assert.True(client.battle!.isOver);
        Assert.Contains(client.battle.players.players, player => player.values.winner);
        Assert.True(match.commands > 0);
    }

    [Fact]
    public void ComputerPlayersWaitWhileTheMatchIsPaused()
    {
        var (match, client) = Enter();
        while (match.now < 10_000) PlayFrame(match, client);
        var (tick, start) = (client.battle!.tick, client.battle.clock.gameStartTime);
        match.Say(MessageName.SetClock, new ClockTO { gameStartTime = start, isPaused = true });
        while (match.now < 20_000) PlayFrame(match, client);
        Assert.Equal(tick, client.battle.tick);
        match.Say(MessageName.SetClock, new ClockTO { gameStartTime = start + 10_000 });
        for (var i = 0; i < 30; i++) PlayFrame(match, client);
        Assert.InRange(client.battle.tick, tick + 29, tick + 31);
    }

    /// <summary>Otherwise a modified game could make computer players inactive, and win every battle against them.</summary>
    [Fact]
    public void ConstantClockChangesDontStopComputerPlayers()
    {
        var (match, client) = Enter();
        while (match.now < 60_000)
        {
            PlayFrame(match, client);
            if (client.battle is { tick: > 0 } battle) match.Say(MessageName.SetClock, new ClockTO { gameStartTime = battle.clock.gameStartTime });
        }
        Assert.True(match.commands > 0);
    }

    /// <summary>Scripts can run for minutes, and nothing else could stop a tick that takes hours.</summary>
    [Fact]
    public void ExceededCpuTimeBudgetAbortsTheMatchDuringATick()
    {
        var (worked, cost) = (0d, 0d);
        var (match, client) = Enter(new(() => worked += cost));
        while (client.battle == null) PlayFrame(match, client);
        cost = CpuTimeBudget.PerTick / 100; // a tick has fewer parts
        while (match.now < 300_000) PlayFrame(match, client);
        (worked, cost) = (0, CpuTimeBudget.AtOnce / 5);
        Assert.Throws<InvalidDataException>(() => PlayFrame(match, client));
        Assert.InRange(worked, CpuTimeBudget.AtOnce, 2 * CpuTimeBudget.AtOnce);
    }

    [Fact]
    public void BotClientDoesNotLoadAClosedMatch()
    {
        var (match, client) = Enter();
        match.Close();
        PlayFrame(match, client);
        Assert.Equal((true, null), (client.isOver, client.battle));
    }

    /// <summary>Each match ends by closing its connection. If that was logged, a server's log would contain nothing else.</summary>
    [Fact]
    public void TheEndOfABotConnectionIsNotLogged()
    {
        const string Reason = "All who have played here have gone";
        var ((match, client), logged) = (Enter(), new List<string>());
        PlayFrame(match, client);
        match.Say(MessageName.onDisconnect, Reason);
        Log.Written += Note;
        PlayFrame(match, client);
        Log.Written -= Note;
        Assert.True(client.isOver);
        Assert.DoesNotContain(logged, text => text.Contains(Reason));

        void Note(LogLevel level, string text, Exception? error) => logged.Add(text);
    }

    private static (EmptyMatch, BotClient) Enter(CpuTimeBudget? limit = null)
    {
        var map = records.Value.Get<MapHeader>(map => map.mapData != null).MinBy(map => map.mapId)!;
        var match = new EmptyMatch(new()
        {
            mapId = map.mapId,
            roomId = 5,
            connectedPlayers = Matching.FillByDefault(new(), map.players!, userInfo: null, seed: 5),
        });
        return (match, new(records.Value, match.connection, () => match.now, limit));
    }

    private static void PlayFrame(EmptyMatch match, BotClient client)
    {
        match.now += 33;
        client.Update();
    }

    /// <summary>A match without other players.</summary>
    private sealed class EmptyMatch
    {
        public readonly LocalConnection connection;
        public long now;
        public int commands;
        private AcceptedLocalClient client = null!;

        public EmptyMatch(Matching.Result match)
        {
            connection = new(client => (this.client = client).onMessage = Handle, () => now);
            connection.Connect(new("", 0, ""));
            Say(MessageName.onReady, match);
        }

        private void Handle(Message message)
        {
            if (message.func == MessageName.NotifyGame) commands++;
            else if (message.func == MessageName.SetProgress) Say(MessageName.onProgressReady, new LoadedTO { gameStartTime = now });
            else if (message.func == MessageName.Ping) Say(MessageName.onPing, new[] { JSON.Deserialize<PingTO>(message.msg)!.ms, now });
        }

        public void Close() => client.Close();

        public void Say(string name, object record) => client.Send(new(name, JSON.Serialize(record)));
    }
}
