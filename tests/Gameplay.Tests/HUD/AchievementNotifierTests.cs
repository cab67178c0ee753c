using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Profiles;
using VL2.Quests;
using VL2.ServerApi;

namespace Gameplay.Tests.HUD;

public sealed class AchievementNotifierTests
{
    private readonly PlayedMatch match = new();

    public AchievementNotifierTests()
    {
        AchievementNotifier.Register(auto: false);
        SocialUtils.player.features.SetData(1L << (int)FeatureId.Events); // newcomers don't know deeds yet
    }

    /// <summary>The deed needs 20 towers, of which 17 were counted before. Battles that don't count don't add any.</summary>
    [Theory]
    [InlineData(true, 2, false)]
    [InlineData(true, 3, true)]
    [InlineData(false, 3, false)]
    public void AnAchievementIsAnnouncedInTheBattleThatCompletesIt(bool isInEarnest, int towers, bool isTold)
    {
        var deed = new MetaQuestsTO.MetaQuestTO
        {
            id = 3, clientId = 3, progress = 17, maxProgress = 20, counts = [(int)PlayerStatistic.Key.PointsCatchedTower],
        };
        SocialUtils.player.SetMetaQuests(new() { achievements = [deed] });
        match.battle.parameters.common.isMultiplayer = isInEarnest;
        match.me.stats.Set(PlayerStatistic.Key.PointsCatchedTower, towers);
        match.battle.GetModule<PlayerStatisticModule>()!.Update(10);
        match.battle.parameters.common.isMultiplayer = false;
        match.driver.Run(0.5f);
        Assert.Equal(isTold, match.driver.Dump().Contains("Another step of"));
    }
}
