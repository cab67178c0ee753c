using KX.Engine;
using VL2.Managers;
using Registry = VL2.Managers.Managers;

namespace Game.Tests.Managers;

public sealed class SmallManagersTests
{
    [Theory]
    [InlineData("2024-05-17 08:05", "08:05")]
    [InlineData("2024-05-16 23:59", "16\u00a0May, 23:59")]
    [InlineData("2023-05-17 08:05", "17\u00a0May 2023, 08:05")]
    public void DateTimeTextOmitsCurrentDateAndYear(string moment, string expected)
    {
        var now = new DateTime(2024, 5, 17, 0, 30, 0, DateTimeKind.Local); // in some time zones still yesterday in UTC
        Assert.Equal(expected, TimeManager.DateTimeToText(DateTime.SpecifyKind(DateTime.Parse(moment), DateTimeKind.Local), now));
    }

    [Fact]
    public void NextStartReportsLoadingProgressOfLastStart()
    {
        Registry.Register(false);
        BugReportManager.ResetProgress();
        BugReportManager.SendProgress("first step");
        BugReportManager.SendProgress("second step");
        using var log = new CapturedLog();

        Load();
        Load();

        Assert.Matches("(?s)loading_progress.*first step\n.*second step$", Assert.Single(log.texts));

        static void Load()
        {
            BugReportManager.Register(false);
            for (var steps = BugReportManager.instance.InitializeAfterAuth(null); steps.MoveNext();) { }
            BugReportManager.instance.Destroy();
        }
    }

    /// <summary>The message of an exception can contain a person's name, such as in the path of a file.</summary>
    [Fact]
    public void AnErrorIsReportedOnceAndWithoutItsMessage()
    {
        Registry.Register(false);
        BugReportManager.Register(false);
        using var log = new CapturedLog();
        for (var i = 0; i < 2; i++) Log.Error("It failed", Assert.Throws<FileNotFoundException>(Fail));

        var report = Assert.Single(log.texts, text => text.Contains("bug_report"));
        Assert.Contains("fault=FileNotFoundException", report);
        Assert.Matches("system=(Windows|macOS|Linux)", report);
        Assert.Contains($"{nameof(SmallManagersTests)}.", report);
        Assert.DoesNotContain("somebody", report);

        static void Fail() => throw new FileNotFoundException("/home/somebody/map.json");
    }
}
