using KX.Engine;
using VL2.Managers;
using Registry = VL2.Managers.Managers;

namespace Game.Tests.Managers;

public sealed class PerformanceTrackingTests : IDisposable
{
    public PerformanceTrackingTests()
    {
        Registry.instance.Destroy(); // the last test may have left a battle
        PerformanceTracking.Register(false);
    }

    public void Dispose() => Registry.instance.Destroy();

    [Fact]
    public void TheLastMinuteOfTheMenuCountsAndBattlesDont()
    {
        Assert.Equal(["0", "0", "0"], Measured());

        PerformanceTracking.OnMainMenu();
        Play(seconds: 100, frameTime: 0.25f);
        Play(seconds: 30, frameTime: 0.03125f); // smooth
        Play(seconds: 30, frameTime: 0.0625f); // slow
        Application.isResting = true;
        Play(seconds: 100, frameTime: 0.05f);
        Application.isResting = false;
        PerformanceTracking.OnConnectedToMatch();
        Play(seconds: 100, frameTime: 0.5f);

        Assert.Equal(["1440", "30", "480"], Measured());
    }

    [Fact]
    public void ABattleIsMeasuredFromItsStartToItsEnd()
    {
        Play(seconds: 5, frameTime: 0.5f);
        PerformanceTracking.instance.OnBattleStarted();
        Play(seconds: 10, frameTime: 0.125f);
        PerformanceTracking.instance.OnBattleEnded();

        Assert.Equal("480", PerformanceTracking.GetDevicePerformanceParameter().Split('|')[7]);
    }

    private static string[] Measured() => PerformanceTracking.GetDevicePerformanceParameter().Split('|')[2..5];

    private static void Play(float seconds, float frameTime)
    {
        for (; seconds > 0; seconds -= frameTime)
        {
            Frame.Advance(frameTime);
            Registry.UpdateTick(frameTime);
        }
    }
}
