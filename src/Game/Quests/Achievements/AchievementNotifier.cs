using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Managers;
using VL2.ServerApi;
using VL2.UI;
using static VL2.ServerApi.MetaQuestsTO;

namespace VL2.Quests;

/// <summary>Announces during a battle which achievements have reached their next level. Their rewards can be claimed only after the battle.</summary>
public sealed class AchievementNotifier : BaseManager<AchievementNotifier>
{
    private const float ReadingTime = 5;

    private readonly HashSet<(long deed, int level)> announced = [];

    public override void OnCreate() => LocalPlayerIds.onCounted += NotifyReached;

    protected override void OnDestroy() => LocalPlayerIds.onCounted -= NotifyReached;

    /// <summary>Announces achievements that have reached their next level, but only in battles that count for achievements.</summary>
    private void NotifyReached(PlayerStatistic ofMatch)
    {
        if (WindowSystem.Find<HUDScreen>() is not { gameplay.window: MatchScreen match } hud) return;
        if (!match.isCompetitive && !hud.gameplay.battle.setup.isCampaign) return;
        foreach (var achievement in MetaQuestsManager.GetData().GetQuestsByType(MetaQuestType.ACHIEVEMENT))
            if (IsReachedBy(achievement, ofMatch) && announced.Add((achievement.id, achievement.currentLevel)))
                hud.hints.AddText("Quests|DeedDone", ReadingTime, values: [QuestsManager.GetInfo(achievement.clientId)?.title]);
    }

    private static bool IsReachedBy(MetaQuestTO achievement, PlayerStatistic ofMatch)
        => !achievement.rewarded && achievement.progress < achievement.maxProgress
            && achievement.progress + ofMatch.Sum(achievement.counts) >= achievement.maxProgress;
}
