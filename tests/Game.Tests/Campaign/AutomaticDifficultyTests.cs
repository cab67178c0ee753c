using VL2.Campaign;
using VL2.Gameplay;
using VL2.Gameplay.Summary;
using VL2.Managers;
using static VL2.Managers.AIComplexity;

namespace Game.Tests.Campaign;

public sealed class AutomaticDifficultyTests
{
    [Theory]
    [InlineData(Easy, 2, Normal)]
    [InlineData(Easy, 1, Easy)]
    [InlineData(Easy, -9, Easy)]
    [InlineData(Normal, 5, Hard)]
    [InlineData(Normal, 4, Normal)]
    [InlineData(Normal, -1, Normal)]
    [InlineData(Normal, -2, Easy)]
    [InlineData(Hard, 99, Hard)] // only players themselves choose the highest
    [InlineData(Expert, -3, Hard)]
    public void EasyVictoriesRaiseTheDifficultyAndDefeatsLowerIt(AIComplexity last, int streak, AIComplexity next)
        => Assert.Equal(next, AutomaticDifficulty.FindNext(last, streak));

    /// <summary>The armies are those of the player and of two opponents, of whom only the stronger one counts.</summary>
    [Theory]
    [InlineData(Easy, 40, 15, 20, 9, true)]
    [InlineData(Easy, 40, 15, 25, 0, false)]
    [InlineData(Normal, 40, 15, 20, 0, false)]
    [InlineData(Normal, 50, 15, 20, 3, true)]
    [InlineData(Normal, 50, 15, 20, 4, false)]
    public void ArmiesAndLostBuildingsDecideWhetherAVictoryWasEasy(
        AIComplexity fought, int own, int weaker, int stronger, int lostBuildings, bool isEasy)
    {
        PlayedMatch.Player me = new() { userId = LocalPlayerIds.UserId, army = [own, own] };
        me.values.Set(PlayerStatistic.Key.PointsLost, lostBuildings);
        var match = new PlayedMatch { players = [me, new() { userId = 2, army = [weaker, 0] }, new() { userId = 3, army = [stronger, stronger] }] };
        Assert.Equal(isEasy, AutomaticDifficulty.IsEasy(match, fought));
    }

    [Fact]
    public void PlayersCanGoBackToTheDifficultyBefore()
    {
        AutomaticDifficulty.Choose(Easy);
        AutomaticDifficulty.Change(Normal);
        Assert.Equal(Easy, AutomaticDifficulty.before);
        AutomaticDifficulty.GoBack();
        Assert.Equal((Easy, Any), (CampaignManager.lastComplexity, AutomaticDifficulty.before));
    }
}
