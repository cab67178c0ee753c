using VL2.Managers;
using Registry = VL2.Managers.Managers;

namespace Game.Tests.Managers;

public sealed class AnalyticsManagerTests : IDisposable
{
    private readonly HeardLog log = new();

    public AnalyticsManagerTests()
    {
        Registry.instance.Destroy(); // the last test may have left a battle
        Registry.Register(false);
        UsersManager.Register(false);
        AnalyticsManager.Register(false);
    }

    private string[] events => [.. log.texts.Where(text => text.StartsWith("[Analytics]"))];

    public void Dispose()
    {
        log.Dispose();
        Registry.instance.Destroy();
    }

    [Fact]
    public void MenuAndBattleAreReportedInTurnAfterAMinuteEach()
    {
        Play(seconds: 20, framesPerSecond: 32);
        Play(seconds: 1, framesPerSecond: 8);
        Play(seconds: 38, framesPerSecond: 32);
        Assert.Empty(events);
        Play(seconds: 100, framesPerSecond: 32);
        Assert.StartsWith("[Analytics] lobby_performance avg_fps=32 lq_fps=8 median_fps=32 spikes=1 resolution_modifier=0.5 memory=",
            Assert.Single(events));

        AnalyticsManager.instance.isInBattle = true;
        Play(seconds: 100, framesPerSecond: 16);
        Assert.Equal(2, events.Length);
        Assert.StartsWith("[Analytics] battle_performance avg_fps=16", events[1]);
    }

    private static void Play(int seconds, int framesPerSecond)
    {
        for (var i = 0; i < seconds * framesPerSecond; i++) AnalyticsManager.instance.UpdateTick(1f / framesPerSecond);
    }
}
