using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO.ImmunityBoostersTO;

namespace VL2.Profiles;

/// <summary>Skill cards that aren't used up for a while.</summary>
public sealed class ProfileImmunityBoosters
{
    private ImmunityBoosterTO[] boosters = [];
    private Countdown time = new();

    public void SetData(ProfileResponseTO.ImmunityBoostersTO? data)
    {
        boosters = data?.boosters ?? [];
        time = new(boosters.Select(booster => (double)booster.immunitySeconds));
    }

    public bool IsImmunityBooster(int skillId) => GetImmunitySeconds(skillId) > 0;

    public long GetImmunitySeconds(int skillId)
        => time.GetSeconds(boosters.FirstOrDefault(booster => booster.boosterId == skillId).immunitySeconds);

    public Ticked UpdateTick(float deltaTime) => time.Tick(deltaTime);
}
