using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The rewards on the way of one hero.</summary>
public sealed class HeroTrophyRoad
{
    public ProfileResponseTO.HeroTrophyRoadTO? data { get; private set; }

    public void SetInfo(ProfileResponseTO.HeroTrophyRoadTO? data) => this.data = data;
}
