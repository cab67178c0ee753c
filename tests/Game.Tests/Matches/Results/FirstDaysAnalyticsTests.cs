using VL2.Matches;

namespace Game.Tests.Matches.Results;

public sealed class FirstDaysAnalyticsTests
{
    [Theory]
    [InlineData(20, 23.9, "20_fights_complete_d1")]
    [InlineData(20, 24, null)]
    [InlineData(21, 1, null)]
    [InlineData(120, 167, "120_fights_complete_d7")]
    public void OnlyFightMilestonesInFirstDaysAreReported(int fights, double hours, string? told)
        => Assert.Equal(told, FirstDaysAnalytics.Find(fights, TimeSpan.FromHours(hours)));
}
