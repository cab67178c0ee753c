using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>How many matches of which kind somebody has played and won.</summary>
public sealed class ProfileStatistic
{
    public ProfileResponseTO.StatisticTO? data { get; private set; }

    public void SetData(ProfileResponseTO.StatisticTO? data) => this.data = data;
}
