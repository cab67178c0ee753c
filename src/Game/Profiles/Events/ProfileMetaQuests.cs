using KX;
using VL2.ServerApi;
using static VL2.ServerApi.MetaQuestsTO;

namespace VL2.Profiles;

/// <summary>
/// Quests of a day, a week, and for ever. Those of days and weeks bring tokens, and the tokens lead along a road of rewards.
/// </summary>
public sealed class ProfileMetaQuests : ISetInfo<MetaQuestsTO>
{
    private Countdown time = new();

    public MetaQuestsTO data { get; private set; } = new();

    /// <summary>Whether the server has told anything yet.</summary>
    public bool isKnown => data.dailyQuests != null;

    public bool SetInfo(MetaQuestsTO info)
    {
        time = new(info.secondsLeftForDaily, info.secondsLeftForWeekly);
        return RecordNews.IsNews(data, data = info);
    }

    /// <summary>Seconds until there are other quests.</summary>
    public long GetSecondsLeft(MetaQuestType type) => type switch
    {
        MetaQuestType.DAILY => time.GetSeconds(data.secondsLeftForDaily),
        MetaQuestType.WEEKLY => time.GetSeconds(data.secondsLeftForWeekly),
        _ => 0,
    };

    public MetaQuestTO[] GetQuestsByType(MetaQuestType type) => type switch
    {
        MetaQuestType.FULL => [.. data.dailyQuests ?? [], .. data.weeklyQuests ?? [], .. data.achievements ?? []],
        MetaQuestType.DAILY => data.dailyQuests ?? [],
        MetaQuestType.WEEKLY => data.weeklyQuests ?? [],
        MetaQuestType.ACHIEVEMENT => data.achievements ?? [],
        _ => [],
    };

    /// <summary>How many rewards wait, also on the roads.</summary>
    public int GetReadyCount() => GetQuestsByType(MetaQuestType.FULL).Count(IsReady)
        + CountSteps(data.dailyGloryPath, data.dailyTokens) + CountSteps(data.weeklyGloryPath, data.weeklyTokens);

    /// <summary>Whether the quest's reward waits.</summary>
    public static bool IsReady(MetaQuestTO quest) => !quest.rewarded && quest.progress >= quest.maxProgress;

    public bool UpdateTick(float deltaTime) => time.Tick(deltaTime);

    private static int CountSteps(GloryPathStepTO[]? path, int tokens) => path?.Count(step => !step.claimed && step.tokens <= tokens) ?? 0;
}
