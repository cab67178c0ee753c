using KX;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO.ImmunityBoostersTO;

namespace VL2.Profiles;

/// <summary>The boosters that everybody has today. No battle uses them up.</summary>
public sealed class ProfileDailyBoosters : ISetInfo<ProfileResponseTO.DailyBoostersTO?>
{
    private ProfileResponseTO.DailyBoostersTO data = new();
    private Countdown time = new();

    public int[] skills => data.skills ?? [];

    public long secondsRemaining => time.GetSeconds(data.remainingSeconds);

    public bool SetInfo(ProfileResponseTO.DailyBoostersTO? info)
    {
        time = new(info?.remainingSeconds ?? 0);
        return RecordNews.IsNews(data, data = info ?? new());
    }

    public bool IsDailyBooster(int skillId) => skills.Contains(skillId);

    public bool UpdateTick(float deltaTime) => time.Tick(deltaTime);
}

/// <summary>Boosters that are new, and that no battle uses up for a while.</summary>
public sealed class ProfileImmunityBoosters : ISetInfo<ProfileResponseTO.ImmunityBoostersTO?>
{
    private ImmunityBoosterTO[] boosters = [];
    private Countdown time = new();

    public bool SetInfo(ProfileResponseTO.ImmunityBoostersTO? info)
    {
        var isNews = RecordNews.IsNews(boosters, boosters = info?.boosters ?? []);
        time = new(boosters.Select(booster => (double)booster.immunitySeconds));
        return isNews;
    }

    public bool IsImmunityBooster(int skillId) => GetImmunitySeconds(skillId) > 0;

    public long GetImmunitySeconds(int skillId)
        => time.GetSeconds(boosters.FirstOrDefault(booster => booster.boosterId == skillId).immunitySeconds);

    public bool UpdateTick(float deltaTime) => time.Tick(deltaTime);
}
