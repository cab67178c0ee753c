using KX;
using VL2.ServerApi;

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
