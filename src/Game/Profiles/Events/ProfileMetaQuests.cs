using VL2.ServerApi;
using static VL2.ServerApi.MetaQuestsTO;

namespace VL2.Profiles;

/// <summary>The weekly quests, the achievements, and the reward tracks of the day and the week.</summary>
public sealed class ProfileMetaQuests : ProfileSection<MetaQuestsTO>
{
    /// <summary>Whether the server has sent the quests.</summary>
    public bool isKnown => data.dailyQuests != null;

    protected override IEnumerable<double> times => [data.secondsLeftForDaily, data.secondsLeftForWeekly];

    /// <summary>Returns the seconds until new quests of this type open.</summary>
    public long GetSecondsLeft(MetaQuestType type) => type switch
    {
        MetaQuestType.DAILY => GetSeconds(data.secondsLeftForDaily),
        MetaQuestType.WEEKLY => GetSeconds(data.secondsLeftForWeekly),
        _ => 0,
    };

    public MetaQuestTO[] GetQuestsByType(MetaQuestType type) => type switch
    {
        _ when !SocialUtils.player.knowsAchievements => [],
        MetaQuestType.FULL => [.. data.dailyQuests ?? [], .. data.weeklyQuests ?? [], .. data.achievements ?? []],
        MetaQuestType.DAILY => data.dailyQuests ?? [],
        MetaQuestType.WEEKLY => data.weeklyQuests ?? [],
        MetaQuestType.ACHIEVEMENT => data.achievements ?? [],
        _ => [],
    };

    /// <summary>The reward track of the day or the week.</summary>
    public GloryPathStepTO[] GetRoad(MetaQuestType type)
        => !SocialUtils.player.knowsAchievements ? [] : (type == MetaQuestType.WEEKLY ? data.weeklyGloryPath : data.dailyGloryPath) ?? [];

    /// <summary>How many rewards can be taken, including those of the tracks.</summary>
    public int GetReadyCount() => GetQuestsByType(MetaQuestType.FULL).Count(IsReady)
        + CountSteps(MetaQuestType.DAILY, data.dailyTokens) + CountSteps(MetaQuestType.WEEKLY, data.weeklyTokens);

    /// <summary>Whether the quest's reward can be taken.</summary>
    public static bool IsReady(MetaQuestTO quest) => !quest.rewarded && quest.progress >= quest.maxProgress;

    private int CountSteps(MetaQuestType road, int tokens) => GetRoad(road).Count(step => !step.claimed && step.tokens <= tokens);
}
