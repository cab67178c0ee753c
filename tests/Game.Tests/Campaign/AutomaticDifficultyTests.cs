using VL2.Campaign;
using VL2.Gameplay;
using VL2.Gameplay.Summary;
using VL2.Managers;
using static VL2.Managers.AIComplexity;

namespace Game.Tests.Campaign;

public sealed class AutomaticDifficultyTests
{
    [Theory]
    [InlineData(Easy, Easy, true, true, Easy, Easy, Hard, Normal)]
    [InlineData(Easy, Easy, true, false, Easy, Easy, Hard, Easy)]
    [InlineData(Normal, Normal, true, true, Normal, Easy, Hard, Hard)]
    [InlineData(Hard, Hard, true, true, Hard, Easy, Hard, Hard)] // never to Expert
    [InlineData(Expert, Expert, true, true, Expert, Expert, Hard, Expert)] // the player's own choice
    [InlineData(Easy, Easy, true, true, Easy, Easy, Easy, Easy)] // the player wants to stay there
    [InlineData(Easy, Normal, true, true, Normal, Easy, Hard, Normal)] // an old map, played again
    [InlineData(Normal, Normal, false, false, Normal, Easy, Hard, Easy)]
    [InlineData(Normal, Normal, false, false, Normal, Normal, Hard, Normal)] // the player's own choice
    [InlineData(Easy, Normal, false, false, Normal, Easy, Hard, Normal)]
    [InlineData(Expert, Expert, false, false, Normal, Easy, Hard, Normal)] // the player has chosen too much
    [InlineData(Expert, Expert, false, false, Easy, Hard, Hard, Hard)]
    public void WhoIsReadyGetsTheNextDifficultyAndDefeatsLowerItAgain(
        AIComplexity fought, AIComplexity last, bool isWon, bool isReady, AIComplexity suitable, AIComplexity lowest, AIComplexity highest,
        AIComplexity next)
        => Assert.Equal(next, AutomaticDifficulty.FindNext(fought, last, isWon, isReady, suitable, lowest, highest));

    /// <summary>Each letter is a clear victory (v) or any other result (x) at Normal.</summary>
    [Theory]
    [InlineData("vvvvv", true)]
    [InlineData("vvvv", false)]
    [InlineData("vvvvxvvvv", false)]
    [InlineData("xvvvvv", true)]
    public void OnlyFiveClearVictoriesInARowLeadFromNormalToHard(string results, bool isReady)
    {
        AutomaticDifficulty.Choose(Easy);
        Assert.True(AutomaticDifficulty.IsReadyForMore(Easy, isEasy: true));
        AutomaticDifficulty.Change(Normal);
        var answers = results.Select(result => AutomaticDifficulty.IsReadyForMore(Normal, isEasy: result == 'v')).ToList();
        Assert.Equal(isReady, answers[^1]);
        Assert.DoesNotContain(true, answers[..^1]);
    }

    /// <summary>The armies are those of the player and of two opponents, of whom only the stronger one counts.</summary>
    [Theory]
    [InlineData(Easy, 30, 15, 20, 9, true)]
    [InlineData(Easy, 30, 15, 25, 0, false)]
    [InlineData(Normal, 30, 15, 20, 0, false)]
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
