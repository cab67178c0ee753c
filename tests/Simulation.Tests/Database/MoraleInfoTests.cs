using VL2.Database;

namespace Simulation.Tests.Database;

public class MoraleInfoTests
{
    [Theory]
    [InlineData(new[] { 0f, 100, 300 }, 200, 1, 0.5f)]
    [InlineData(new[] { 0f, 100, 300 }, 300, 2, 0)]
    [InlineData(new[] { 0f, 100, 300 }, 9000, 2, 0)]
    [InlineData(new[] { 50f, 100 }, 25, -1, 0.5f)]
    [InlineData(new float[0], 25, 0, 0)]
    public void MoralePointsGiveLevelAndProgressToNext(float[] required, float points, int level, float progress)
    {
        var morale = Morale(required);
        Assert.Equal(level, morale.GetLevelIndexFromPoints(points, out var found));
        Assert.Equal(progress, found);
        Assert.Equal(morale.levelsCount > 0 && level >= 0 ? morale.levels![level] : null, morale.GetLevelFromPoints(points));
    }

    [Theory]
    [InlineData(1.5f, 200)]
    [InlineData(7, 300)]
    [InlineData(-1, 0)]
    public void MoraleLevelConvertsToPoints(float level, float points) => Assert.Equal(points, Morale(0, 100, 300).GetMoralePointsFromLevel(level));

    private static MoraleInfo Morale(params float[] required)
        => new() { levels = [.. required.Select(points => new MoraleInfo.Level { requiredPoints = points })] };
}
