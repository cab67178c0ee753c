/*
 * Checks how long players must wait after leaving matches, using a clock that the tests move by
 * hand. The class is itself the TimeProvider: its constructor installs it as
 * ConnectionClock.source, and GetUtcNow adds the field to a fixed noon, so time stands still until
 * a test changes that field.
 */
using VL2.Matches;
using VL2.Online;

namespace Game.Tests.Matches;

public sealed class MultiplayerBreakTests : TimeProvider
{
    private TimeSpan passed;

    public MultiplayerBreakTests() => ConnectionClock.source = this;

    public override DateTimeOffset GetUtcNow() => new DateTimeOffset(2026, 5, 1, 12, 0, 0, TimeSpan.Zero) + passed;

    [Fact]
    public void EachLeaveAfterTheSecondCostsTwoMinutesMoreUntilADayHasPassed()
    {
        foreach (var expected in new[] { 0, 0, 120, 240 })
        {
            MultiplayerBreak.Record();
            Assert.Equal(expected, MultiplayerBreak.secondsLeft);
            passed += TimeSpan.FromHours(1);
            Assert.Equal(0, MultiplayerBreak.secondsLeft);
        }
        // The last leave was already an hour ago, so 25 hours have now passed since it.
        passed += TimeSpan.FromHours(24);
        MultiplayerBreak.Record();
        Assert.Equal(0, MultiplayerBreak.secondsLeft);
    }

    /// <summary>Otherwise players who correct their clock would have to wait until the wrong date.</summary>
    [Fact]
    public void CorrectingTheClockEndsTheWaitForTheNextMatch()
    {
        passed = TimeSpan.FromDays(400);
        for (var times = 0; times < 3; times++) MultiplayerBreak.Record();
        // The three leaves now lie 400 days in the future. They must neither keep the wait alive
        // nor count towards the next leave.
        passed = TimeSpan.Zero;
        Assert.Equal(0, MultiplayerBreak.secondsLeft);
        MultiplayerBreak.Record();
        Assert.Equal(0, MultiplayerBreak.secondsLeft);
    }

    /// <summary>A server can send players away repeatedly, just when they have found opponents. This must not block other servers.</summary>
    [Fact]
    public void AWaitingTimeOnlyCountsOnItsServer()
    {
        ChosenServer.address = new("http://castle");
        for (var times = 0; times < 3; times++) MultiplayerBreak.Record();
        Assert.Equal(120, MultiplayerBreak.secondsLeft);
        ChosenServer.address = null;
        Assert.Equal(0, MultiplayerBreak.secondsLeft);
    }
}
