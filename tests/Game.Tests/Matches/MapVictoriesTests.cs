/*
 * Checks which victories on a map are reported as the first or the fastest. The calls of Win build
 * on each other, since they all add to the same MapVictories: 300 seconds on Normal is a first,
 * the same time again is neither, and 299 is faster. Reordering them changes the expected results.
 */
using VL2.Managers;
using VL2.Matches;

namespace Game.Tests.Matches;

public class MapVictoriesTests
{
    private readonly MapVictories maps = new(new());

    [Fact]
    public void OnlyFirstAndFastestVictoriesAreCelebrated()
    {
        Assert.Equal((true, false), Win(AIComplexity.Normal, 300));
        Assert.Equal((false, false), Win(AIComplexity.Normal, 300));
        Assert.Equal((false, true), Win(AIComplexity.Normal, 299));
        Assert.Equal((false, false), Win(AIComplexity.Easy, 100)); // an easier victory isn't news
        Assert.Equal((true, false), Win(AIComplexity.Hard, 900));
        Assert.Equal((false, false), Win(AIComplexity.Any, 1)); // a victory against people
        // The shorter times, 100 on Easy and 1 on Any, must not replace the one reached on Normal.
        Assert.Equal(299, maps.GetBestTime(7, AIComplexity.Normal));
        Assert.True(maps.IsWon(7, AIComplexity.Easy));
        Assert.False(maps.IsWon(7, AIComplexity.Expert));
        Assert.False(maps.IsWon(8, AIComplexity.Easy));

        (bool isFirst, bool isFastest) Win(AIComplexity strength, int seconds)
        {
            var victory = maps.Add(7, strength, seconds);
            return (victory.isFirst, victory.isFastest);
        }
    }
}
