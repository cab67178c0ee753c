using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;
using static VL2.Gameplay.Battle.Status;

namespace Simulation.Tests.Battles;

public class TickClockTests
{
    private readonly ManualClock clock = new() { now = 5000 };
    private readonly Server server = new();

    [Fact]
    public void TheFirstTickIsDueOneTickAfterTheStart()
    {
        var battle = Create();
        battle.StartAt(6000);
        Assert.Equal(1, battle.clock.GetSecondsToStart());
        Assert.Equal((WaitingForGameStart, 0), Wait(battle, 999));
        Assert.Equal((Started, 0), Wait(battle, 1));
        Assert.Equal((Started, 0), Wait(battle, 32));
        Assert.Equal((Started, 1), Wait(battle, 1));
        Assert.Equal((Started, 11), Wait(battle, 330));
    }

    [Theory]
    [InlineData(0f, 0)]
    [InlineData(0.5f, 106)]
    [InlineData(1.1f, 233)]
    [InlineData(2f, 424)]
    public void TheClockCanRunFasterOrSlower(float timeScale, long ticks)
    {
        var battle = Start();
        battle.clock.timeScale = timeScale;
        for (var frame = 0; frame < 1000; frame++) Wait(battle, 7);
        Assert.Equal(ticks, battle.tick);
    }

    [Fact]
    public void LoadingTimeDoesntAdvanceTicks()
    {
        var battle = Create();
        battle.clock.timeScale = 2;
        clock.now += 60_000;
        battle.StartAt(clock.now);
        Assert.Equal((Started, 2), Wait(battle, 33));
    }

    [Fact]
    public void APausedMatchGoesOnWhereItStopped()
    {
        var battle = Start();
        List<Battle.Status> heard = [];
        battle.onStateChanged += heard.Add;
        Wait(battle, 330);
        battle.Pause();
        battle.Pause();
        Assert.Equal((Paused, 10), Wait(battle, 60_000));
        battle.Resume();
        battle.Resume();
        Assert.Equal((Started, 11), Wait(battle, 33));
        Assert.Equal([Paused, Started], heard);
    }

    [Fact]
    public void PauseIsIgnoredInMultiplayerUnlessForced()
    {
        var battle = Start(isMultiplayer: true);
        battle.Pause();
        Assert.Equal((Started, 1), Wait(battle, 33));
        battle.Pause(forced: true);
        Assert.Equal((Paused, 1), Wait(battle, 330));
        battle.Resume();
        Assert.Equal((Started, 11), Wait(battle, 0));
    }

    /// <summary>The computer players of such a match run on the server, which has to know about the pause.</summary>
    [Fact]
    public void ASinglePlayerCanPauseAnOnlineMatch()
    {
        var battle = Start(isMultiplayer: true, isAlone: true);
        battle.session.OnFocusChanged(false);
        Assert.Equal((Started, 10), Wait(battle, 330));
        battle.Pause();
        Assert.Equal((Paused, 10), Wait(battle, 60_000));
        battle.Resume();
        Assert.Equal((Started, 11), Wait(battle, 33));
        Assert.Equal([(5000, true), (65_000, false)], server.clocks);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 10)]
    public void LosingFocusStopsOnlyMultiplayerMatch(bool isMultiplayer, long ticks)
    {
        var battle = Start(isMultiplayer);
        battle.session.OnFocusChanged(false);
        Assert.Equal(isMultiplayer, battle.session.isOffline);
        Assert.Equal((Started, ticks), Wait(battle, 330));
        battle.session.OnFocusChanged(true);
        Assert.Equal((Started, 10), Wait(battle, 0));
    }

    /// <summary>In matches with others the client has to catch up with them.</summary>
    [Theory]
    [InlineData(true, 100)]
    [InlineData(false, 15)]
    public void SlowSimulationIsLimitedPerFrame(bool isMultiplayer, long ticks)
    {
        var battle = Start(isMultiplayer);
        battle.host.canSimulateMore = played => played < 5;
        Assert.Equal((Started, 5), Wait(battle, 33 * 90));
        battle.host.canSimulateMore = _ => true;
        Assert.Equal((Started, ticks), Wait(battle, 330));
    }

    /// <summary>A server can send any time. A match that had to play endlessly couldn't be left.</summary>
    [Theory]
    [InlineData(true, ReplayData.MaxTicks)]
    [InlineData(false, long.MaxValue / 33)]
    public void OnlyServerMatchesHaveMaximumDuration(bool isMultiplayer, long due)
    {
        var battle = Start(isMultiplayer);
        clock.now = long.MaxValue;
        battle.clock.StartAt(0);
        Assert.Equal(due, battle.network.UpdateTicks());
    }

    [Fact]
    public void AReplayEndsByItself()
    {
        var battle = Create(mode: Battle.Mode.Replay);
        battle.network.LoadHistoryPackages(330, []);
        battle.Start();
        var ends = 0;
        battle.clock.onReplayComplete += () => ends++;
        Assert.Equal((Stopped, battle.network.maxReplayTick), Wait(battle, 60_000));
        Assert.Equal((Stopped, battle.network.maxReplayTick), Wait(battle, 60_000));
        Assert.Equal(1, ends);
    }

    private Battle Start(bool isMultiplayer = false, bool isAlone = false)
    {
        var battle = Create(isMultiplayer, isAlone: isAlone);
        battle.Start();
        return battle;
    }

    private Battle Create(bool isMultiplayer = false, Battle.Mode mode = Battle.Mode.Default, bool isAlone = false)
    {
        var match = new TestMatch { isMultiplayer = isMultiplayer, battleMode = mode, host = { clock = clock, server = server } };
        var setup = match.Add(-500, 0, 1, 10).Add(500, 0, 2, 10).CreateSetup();
        setup.matchingResult.connectedPlayers[1].isBot = isAlone;
        var battle = new Battle(setup, match.host);
        battle.Load();
        return battle;
    }

    private (Battle.Status, long) Wait(Battle battle, long milliseconds)
    {
        battle.PlayFrame(milliseconds);
        return (battle.status, battle.tick);
    }

    private sealed class Server : IMatchServer
    {
        public readonly List<(long gameStartTime, bool isPaused)> clocks = [];

        public void SetClock(long gameStartTime, bool isPaused) => clocks.Add((gameStartTime, isPaused));

        public void MatchReconnect(long lastTick, Action<string?> onComplete) => onComplete(null);
    }
}
