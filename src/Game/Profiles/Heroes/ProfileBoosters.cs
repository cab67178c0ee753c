using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO.ImmunityBoostersTO;

namespace VL2.Profiles;

/// <summary>Today's free boosters, which are the same for everybody. Battles don't use them up.</summary>
public sealed class ProfileDailyBoosters : ProfileSection<ProfileResponseTO.DailyBoostersTO>
{
    public int[] skills => data.skills ?? [];

    public long secondsRemaining => GetSeconds(data.remainingSeconds);

    protected override IEnumerable<double> times => [data.remainingSeconds];

    public bool IsDailyBooster(int skillId) => skills.Contains(skillId);
}

/// <summary>Recently received boosters. For a while, battles don't use them up.</summary>
public sealed class ProfileImmunityBoosters : ProfileSection<ProfileResponseTO.ImmunityBoostersTO>
{
    protected override IEnumerable<double> times => boosters.Select(booster => (double)booster.immunitySeconds);

    private ImmunityBoosterTO[] boosters => data.boosters ?? [];

    public bool IsImmunityBooster(int skillId) => GetImmunitySeconds(skillId) > 0;

    public long GetImmunitySeconds(int skillId)
        => GetSeconds(boosters.FirstOrDefault(booster => booster.boosterId == skillId).immunitySeconds);
}
