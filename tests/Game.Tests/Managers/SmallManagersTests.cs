using KX.Engine;
using Stage.Testing;
using Tools;
using VL2.Managers;
using Registry = VL2.Managers.Managers;
using Strategy = VL2.Managers.MemoryManager.MemoryCleanStrategy;

namespace Game.Tests.Managers;

public sealed class SmallManagersTests : IDisposable
{
    public void Dispose() => Registry.instance.Destroy();

    [Theory]
    [InlineData(1500, Strategy.Always)]
    [InlineData(2048, Strategy.Always)]
    [InlineData(3000, Strategy.WhenLowMemory)]
    [InlineData(6000, Strategy.Never)]
    public void TheMemoryStrategyFollowsTheMachine(long megabytes, Strategy expected)
    {
        var settings = new MemoryManagerSettings
        {
            strategies =
            [
                new() { minMemory = 0, strategy = Strategy.Always },
                new() { minMemory = 2048, strategy = Strategy.WhenLowMemory },
                new() { minMemory = 4096, strategy = Strategy.Never },
            ],
        };
        Assert.Equal(expected, settings.GetMemoryCleanStrategy(megabytes));
    }

    [Theory]
    [InlineData("2024-05-17 08:05", "08:05")]
    [InlineData("2024-05-16 23:59", "16/05 23:59")]
    [InlineData("2023-05-17 08:05", "17/05/2023 08:05")]
    public void AMomentIsToldAsBrieflyAsTodayAllows(string moment, string expected)
    {
        var now = new DateTime(2024, 5, 17, 0, 30, 0, DateTimeKind.Local); // in some places still yesterday by UTC
        Assert.Equal(expected, TimeManager.DateTimeToText(DateTime.SpecifyKind(DateTime.Parse(moment), DateTimeKind.Local), now));
    }

    [Fact]
    public void TheServersMomentsSurviveTheWayToLocalTimeAndBack()
        => Assert.Equal(1_715_900_000_123, TimeManager.DateTimeToJavaTimeStamp(TimeManager.JavaTimeStampToDateTime(1_715_900_000_123)));

    [Fact]
    public void PausingAndLosingFocusAreHeardUntilTheManagerIsGone()
    {
        _ = new Driver(); // no match of another test is left to hear it
        List<string> heard = [];
        PresenceManager.onApplicationFocus.AddListener(hasFocus => heard.Add($"focus {hasFocus}"));
        PresenceManager.onApplicationPause.AddListener(isPaused => heard.Add($"pause {isPaused}"));
        PresenceManager.Register(false);
        Application.ChangeFocus(false);
        Application.Pause(true);
        Registry.CleanUp();
        Application.Pause(false);
        Application.ChangeFocus(true);

        Assert.Equal(["focus False", "pause True"], heard);
        PresenceManager.onApplicationFocus.RemoveAllListeners();
        PresenceManager.onApplicationPause.RemoveAllListeners();
    }

    [Fact]
    public void TheNextStartReportsHowFarTheLastOneCame()
    {
        Registry.Register(false);
        BugReportManager.ResetProgress();
        BugReportManager.SendProgress("first step");
        BugReportManager.SendProgress("second step");
        using var log = new HeardLog();

        Load();
        Load();

        Assert.Matches("(?s)loading_progress.*first step\n.*second step$", Assert.Single(log.texts));

        static void Load()
        {
            BugReportManager.Register(false);
            CoroutineTools.WaitCoroutine(BugReportManager.instance.InitializeAfterAuth(null));
            BugReportManager.instance.Destroy();
        }
    }
}
