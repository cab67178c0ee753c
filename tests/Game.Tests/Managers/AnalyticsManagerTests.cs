using KX.Engine;
using VL2.Managers;
using Registry = VL2.Managers.Managers;

namespace Game.Tests.Managers;

public sealed class AnalyticsManagerTests : IDisposable
{
    private readonly CapturedLog log = new();

    public AnalyticsManagerTests()
    {
        Registry.Register(false);
        UsersManager.Register(false);
        AnalyticsManager.Register(false);
    }

    private string[] events => [.. log.texts.Where(text => text.StartsWith("[Analytics]"))];

    public void Dispose() => log.Dispose();

    [Fact]
    public void PerformanceOfMenuAndBattleIsReportedSeparately()
    {
        Play(seconds: 20, framesPerSecond: 32);
        Play(seconds: 1, framesPerSecond: 8);
        Play(seconds: 38, framesPerSecond: 32);
        Assert.Empty(events);
        Play(seconds: 100, framesPerSecond: 32);
        Assert.StartsWith("[Analytics] lobby_performance avg_fps=32 lq_fps=8 median_fps=32 spikes=1 resolution_modifier=1",
            Assert.Single(events));

        AnalyticsManager.instance.isInBattle = true;
        Rest(() => Play(seconds: 100, framesPerSecond: 2));
        Assert.Single(events);
        Play(seconds: 100, framesPerSecond: 16);
        Assert.Equal(2, events.Length);
        Assert.StartsWith("[Analytics] battle_performance avg_fps=16", events[1]);
    }

    [Fact]
    public void DevicePerformanceCoversLastMenuMinuteAndBattleMemory()
    {
        var tracking = PerformanceTracking.instance;
        Assert.StartsWith("|2|0|0|0|", tracking.GetDevicePerformanceParameter());
        tracking.OnMainMenu();
        Track(seconds: 30, framesPerSecond: 10); // older than a minute, so it is dropped
        Track(seconds: 50, framesPerSecond: 64);
        Rest(() => Track(seconds: 60, framesPerSecond: 2));
        Track(seconds: 10, framesPerSecond: 16);
        tracking.OnConnectedToMatch();
        Track(seconds: 5, framesPerSecond: 1); // while the battle loads
        AnalyticsManager.instance.isInBattle = true;
        Track(seconds: 60, framesPerSecond: 2); // doesn't count as the menu
        AnalyticsManager.instance.isInBattle = false;
        var told = Assert.Single(events).Split('|');
        Assert.Equal(["2", $"{50 * 64 + 10 * 16}", "10", "160"], told[1..5]);
        Assert.All(new[] { told[5], told[6], told[8], told[9] }, memory => Assert.InRange(int.Parse(memory), 1, 1_000_000));

        void Track(int seconds, int framesPerSecond)
        {
            for (var i = 0; i < seconds * framesPerSecond; i++) tracking.UpdateTick(1f / framesPerSecond);
        }
    }

    /// <summary>Marks the game as idle meanwhile: without movement every machine draws few frames.</summary>
    private static void Rest(Action pass)
    {
        Application.isThrottled = true;
        pass();
        Application.isThrottled = false;
    }

    private static void Play(int seconds, int framesPerSecond)
    {
        for (var i = 0; i < seconds * framesPerSecond; i++) AnalyticsManager.instance.UpdateTick(1f / framesPerSecond);
    }
}
