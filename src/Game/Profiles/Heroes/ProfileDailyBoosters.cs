using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The boosters of today.</summary>
public sealed class ProfileDailyBoosters
{
    public ProfileResponseTO.DailyBoostersTO? data { get; private set; }

    public void SetData(ProfileResponseTO.DailyBoostersTO? data) => this.data = data ?? this.data;

    /// <returns>Whether the shown seconds have changed.</returns>
    public bool UpdateTick(float deltaTime) => false;
}
