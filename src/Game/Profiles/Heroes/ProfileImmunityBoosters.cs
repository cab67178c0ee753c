using System.Runtime.InteropServices;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Skill cards that aren't used up for a while.</summary>
public sealed class ProfileImmunityBoosters
{
    private readonly Dictionary<int, Countdown> remaining = [];

    public void SetData(ProfileResponseTO.ImmunityBoostersTO? data)
    {
        if (data == null) return;
        remaining.Clear();
        foreach (var booster in data.boosters ?? []) remaining[booster.boosterId] = new(booster.immunitySeconds);
    }

    public bool IsImmunityBooster(int skillId) => remaining.TryGetValue(skillId, out var time) && time.isRunning;

    public long GetImmunitySeconds(int skillId) => remaining.GetValueOrDefault(skillId).shown;

    public Ticked UpdateTick(float deltaTime)
    {
        var ticked = Ticked.Nothing;
        foreach (var skillId in remaining.Keys) ticked |= CollectionsMarshal.GetValueRefOrNullRef(remaining, skillId).Tick(deltaTime);
        return ticked;
    }
}
