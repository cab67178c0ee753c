using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The skill cards that are stronger today.</summary>
public sealed class ProfileDailyBoosters
{
    private ProfileResponseTO.DailyBoostersTO data = new();
    private Countdown time = new();

    public int[] skills => data.skills ?? [];

    public long secondsRemaining => time.GetSeconds(data.remainingSeconds);

    public void SetData(ProfileResponseTO.DailyBoostersTO? data)
    {
        this.data = data ?? new();
        time = new(this.data.remainingSeconds);
    }

    public bool IsDailyBooster(int skillId) => skills.Contains(skillId);

    public Ticked UpdateTick(float deltaTime) => time.Tick(deltaTime);
}
