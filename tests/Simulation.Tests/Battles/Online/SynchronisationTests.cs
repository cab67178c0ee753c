using System.Diagnostics;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using static VL2.Managers.Multiplayer.SyncFail.RestoreStateAction;

namespace Simulation.Tests.Battles;

public class SynchronisationTests
{
    private readonly Server server = new();

    [Fact]
    public void ALateCommandIsPlayedAtItsTick()
    {
        var battle = PlayTo(120);
        Receive(battle, 105);
        Assert.Equal(0, battle.players.players[1].values.lastEmotion);
        battle.PlayFrame();
        Assert.Equal((121, true), (battle.tick, battle.network.isRestoring));
        Assert.Equal(105, battle.players.players[1].values.lastEmotionTick);

        Receive(battle, 105);
        Receive(battle, 121);
        battle.PlayFrame();
        Assert.False(battle.network.isRestoring);
        Assert.Equal(121, battle.players.players[1].values.lastEmotionTick);
    }

    /// <summary>59 states are stored, ten ticks apart. For an older command the match is replayed from the beginning.</summary>
    [Theory]
    [InlineData(110)]
    [InlineData(109)]
    public void ACommandIsPlayedHoweverLateItComes(long tick)
    {
        var battle = PlayTo(700);
        Receive(battle, tick);
        battle.PlayFrame();
        Assert.Equal((701, tick), (battle.tick, battle.players.players[1].values.lastEmotionTick));
    }

    /// <summary>At the end of the time both players are equal, but one has given up just before.</summary>
    [Fact]
    public void LateCommandCanReverseOutcomeOfEndedMatch()
    {
        var battle = PlayTo(0, winMode: ModType.TimeMod);
        var heard = battle.Listen();
        while (!battle.players.players[0].values.dead) battle.PlayFrame();
        Assert.False(battle.isOver);
        battle.network.AddNetworkPackage(new(new(battle.tick - 5, 1, 0), NetworkGroup.Players, 2, "OnPlayerSurrender_RPC", []), isLocal: false);
        for (var i = 0; i <= TestBattle.TicksOfASecond; i++) battle.PlayFrame();
        battle.AssertWinners(0);
        Assert.True(battle.isOver);
        Assert.Empty(heard); // more commands could arrive
        battle.session.OnSyncedTill(battle.tick);
        battle.PlayFrame();
        Assert.Equal(["victory"], heard);
    }

    [Fact]
    public void LatestSyncedStateHashIsSentToServerOnce()
    {
        var battle = PlayTo(100);
        foreach (var tick in new[] { 5, 55, 58, 40, 80, 85 }) battle.session.OnSyncedTill(tick);
        Assert.Equal([(50, HashAt(50)), (80, HashAt(80))], server.reports);

        int HashAt(long tick) => PlayTo(tick).currentState.GetStateHash();
    }

    [Theory]
    [InlineData(RestoreLight, 300)]
    [InlineData(RestoreLight, 5)]
    [InlineData(RestoreRewind, 0)]
    public void DesyncedClientRestoresMatchState(SyncFail.RestoreStateAction action, long tick)
    {
        var battle = PlayTo(700);
        battle.players.players[0].SendEmotion(2);
        battle.PlayFrame();
        battle.PlayFrame();
        var right = battle.SaveState();
        battle.values.flags ^= BattleFlags.NoMorale;
        battle.session.OnSyncFail(new(action, tick));
        battle.clock.UpdateTick();
        Assert.Equal((702, null), (battle.tick, battle.SaveState().FindDifference(right)));
    }

    [Fact]
    public void AClientThatWasAwayFetchesAllCommands()
    {
        var battle = PlayTo(50);
        battle.session.OnDisconnected();
        battle.PlayFrame();
        Assert.Equal((50, true), (battle.tick, battle.session.isOffline));
        server.connect!();
        Assert.Equal(0, server.fetchedTick);
        Receive(battle, 20);
        server.complete!(null);
        battle.PlayFrame();
        Assert.Equal((52, 20), (battle.tick, battle.players.players[1].values.lastEmotionTick));
    }

    [Theory]
    [InlineData(Reconnect)]
    [InlineData(CloseGame)]
    public void UnrecoverableSyncFailQuitsOnceAsDisconnected(SyncFail.RestoreStateAction action)
    {
        var battle = PlayTo(50);
        List<bool> left = [];
        battle.onQuit += left.Add;
        for (var i = 0; i < 2; i++)
        {
            battle.session.OnSyncFail(new(action, 0));
            server.complete?.Invoke("The match is over");
            battle.PlayFrame();
        }
        Assert.Equal([true], left);
        Assert.Equal(Battle.Results.DefeatStatus.Disconnect, battle.players.players[0].status.defeatStatus);
    }

    [Fact]
    public void AReplayGoesToAnyTickAndEnds()
    {
        var battle = PlayTo(0, Battle.Mode.Replay);
        battle.network.LoadHistoryPackages(500, [Emotion(120), Emotion(240)]);
        while (battle.tick < 200) battle.PlayFrame();
        var early = battle.SaveState();
        while (battle.tick < 400) battle.PlayFrame();
        battle.network.RewindTo(200);
        while (battle.tick < 200) battle.PlayFrame();
        Assert.Equal((200, null), (battle.tick, battle.SaveState().FindDifference(early)));
        battle.PlayFrame(1_000_000);
        Assert.Equal((651, Battle.Status.Stopped), (battle.tick, battle.status));
    }

    [Theory]
    [InlineData(33)]
    [InlineData(333)]
    public void PausedReplayRewindsWithoutReportingSkippedTicks(long tick)
    {
        List<long> told = [];
        var battle = PlayTo(0, Battle.Mode.Replay, told);
        battle.network.LoadHistoryPackages(500, []);
        while (battle.tick < 100) battle.PlayFrame();
        battle.Pause();
        told.Clear();
        battle.network.RewindTo(tick - 30);
        battle.network.RewindTo(tick);
        battle.PlayFrame();
        Assert.Equal(tick, battle.tick);
        battle.Play();
        battle.PlayFrame();
        Assert.Equal([tick], told);
    }

    [Fact]
    public void ReconnectAfterQuitDoesntReplayMatch()
    {
        var battle = PlayTo(50);
        battle.Quit(forced: false, withTimeout: true);
        battle.session.OnDisconnected();
        server.connect!();
        battle.PlayFrame();
        Assert.Equal((51, -1), (battle.tick, server.fetchedTick));
    }

    [Fact]
    public void AReplayPlaysEachCommandOnceInItsOrder()
    {
        var battle = PlayTo(0, Battle.Mode.Replay);
        battle.network.LoadHistoryPackages(500, [Emotion(20, 1), Emotion(20), Emotion(10), Emotion(20, 1)]);
        while (battle.tick < 30) battle.PlayFrame();
        ref var player = ref battle.players.players[1].values;
        Assert.Equal((2, 2, 1), (player.lastEmotion, player.stats.Get(PlayerStatistic.Key.Emotion2), player.stats.Get(PlayerStatistic.Key.Emotion3)));
    }

    /// <summary>The player waits for this, and can't even leave meanwhile.</summary>
    [Fact]
    public void ReplayWithUnsortedCommandsLoadsFast()
    {
        const int Commands = 300_000;
        var battle = PlayTo(0, Battle.Mode.Replay);
        var start = Stopwatch.GetTimestamp();
        battle.network.LoadHistoryPackages(Commands, Enumerable.Range(1, Commands).Select(i => Emotion(Commands - i)));
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 0, 20); // an algorithm with quadratic time would need minutes
    }

    [Fact]
    public void AReplayKeepsItsCommandsWithoutTheServer()
    {
        var battle = PlayTo(0, Battle.Mode.Replay);
        battle.network.LoadHistoryPackages(500, [Emotion(20)]);
        battle.session.OnDisconnected();
        server.connect!();
        while (battle.tick < 30) battle.PlayFrame();
        Assert.Equal((-1, 20), (server.fetchedTick, battle.players.players[1].values.lastEmotionTick));
    }

    /// <param name="told">Gets each tick that is reported to the views.</param>
    private Battle PlayTo(long tick, Battle.Mode mode = Battle.Mode.Default, List<long>? told = null, ModType winMode = ModType.Conquest)
    {
        var match = new TestMatch { isMultiplayer = true, battleMode = mode, winMode = winMode, host = { server = server } };
        match.parameters.common.timeModTimeout = 3;
        match.host.createModule = (slot, battle) => slot == ModuleSlot.Effects ? new Listener(battle, told ?? []) : null;
        var battle = match.Add(-300, 0, 1, 20).Add(300, 0, 2, 20).Load();
        while (battle.tick < tick) battle.PlayFrame();
        return battle;
    }

    private static void Receive(Battle battle, long tick) => battle.network.AddNetworkPackage(Emotion(tick), isLocal: false);

    private static NetworkPackage Emotion(long tick, ushort order = 0)
        => new(new(tick, 1, order), NetworkGroup.Players, 2, "SendEmotion_RPC", [1 + order]);

    private sealed class Listener(Battle battle, List<long> told) : ModuleBase(battle)
    {
        public override void AdvanceTick(float deltaTime)
        {
            if (!battle.isRestoring) told.Add(battle.tick);
        }
    }

    private sealed class Server : IMatchServer
    {
        public readonly List<(long tick, int hash)> reports = [];
        public Action? connect;
        public Action<string?>? complete;
        public long fetchedTick = -1;

        public void SendStateData(long tick, int hash) => reports.Add((tick, hash));

        public void Reconnect(Action onConnected) => connect = onConnected;

        public void MatchReconnect(long lastTick, Action<string?> onComplete) => (fetchedTick, complete) = (lastTick, onComplete);
    }
}
