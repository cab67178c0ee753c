using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Boosters that aren't used up for a while.</summary>
public sealed class ProfileImmunityBoosters
{
    public ProfileResponseTO.ImmunityBoostersTO? data { get; private set; }

    public void SetData(ProfileResponseTO.ImmunityBoostersTO? data) => this.data = data ?? this.data;

    /// <returns>Whether any shown seconds have changed.</returns>
    public bool UpdateTick(float deltaTime) => false;
}
