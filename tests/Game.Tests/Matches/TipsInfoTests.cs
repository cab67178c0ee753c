using VL2.Database;
using VL2.Matches;

namespace Game.Tests.Matches;

public class TipsInfoTests
{
    private static readonly MapHeader hills = new() { id = 1 };
    private static readonly MapHeader lakes = new() { id = 2 };
    private static readonly TipInfo general = new();
    private static readonly TipInfo aboutHills = new() { onMapsOnly = [hills] };
    private static readonly TipInfo[] forExperts = [new(), new(), new()];

    private readonly TipsInfo tips = new()
    {
        items = [new() { winsCount = 1, tipsInfo = [general, aboutHills] }, new() { winsCount = 5, tipsInfo = forExperts }, new() { winsCount = 9 }],
    };

    [Fact]
    public void TipAboutCurrentMapComesFirst()
    {
        Assert.Same(aboutHills, tips.GetTip(hills, wins: 4));
        Assert.Same(general, tips.GetTip(lakes, wins: 4));
        Assert.Contains(tips.GetTip(hills, wins: 5), forExperts);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(9)]
    public void GetTipReturnsNullWithoutMatchingTips(int wins)
    {
        Assert.Null(tips.GetTip(hills, wins));
        Assert.Null(tips.GetTip(7, wins));
    }

    [Fact]
    public void TipsRepeatOnlyAfterAllWereShown()
    {
        tips.Shuffle(wins: 1);
        var seen = Enumerable.Range(0, 6).Select(index => tips.GetTip(index, wins: 6)).ToArray();
        Assert.Equal(3, seen.Distinct().Count());
        Assert.Equal(seen[..3], seen[3..]);
        Assert.Equal(seen[0], tips.GetTip(0, wins: 8));
    }
}
