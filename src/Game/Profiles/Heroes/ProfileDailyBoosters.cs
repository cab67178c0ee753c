using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The skill cards that are stronger today.</summary>
public sealed class ProfileDailyBoosters
{
    private Countdown remaining;

    public int[] skills { get; private set; } = [];

    public long secondsRemaining => remaining.shown;

    public void SetData(ProfileResponseTO.DailyBoostersTO? data)
    {
        if (data == null) return;
        (skills, remaining) = (data.skills ?? [], new(data.remainingSeconds));
    }

    public bool IsDailyBooster(int skillId) => skills.Contains(skillId);

    public Ticked UpdateTick(float deltaTime) => remaining.Tick(deltaTime);
}
