using VL2;

namespace Simulation.Tests;

public class ExperienceLevelsTests
{
    [Theory]
    [InlineData(-1, 0, 0, 200)]
    [InlineData(0, 1, 0, 200)]
    [InlineData(199, 1, 199, 200)]
    [InlineData(200, 2, 0, 500)]
    [InlineData(5449, 7, 1249, 1250)]
    [InlineData(193399, 49, 7549, 7550)]
    [InlineData(193400, 50, 0, 7550)]
    [InlineData(193400 + 2 * 7550 + 5, 52, 5, 7550)]
    public void LevelFollowsFromExperience(int experience, int level, int gained, int size)
    {
        Assert.Equal(level, ExperienceLevels.GetLevelFromExperience(experience, out var currentLevelExp, out var currentLevelExpMax));
        Assert.Equal((gained, size), (currentLevelExp, currentLevelExpMax));
    }
}
