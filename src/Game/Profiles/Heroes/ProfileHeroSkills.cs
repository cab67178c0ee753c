using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The cards and the talent that a hero takes into a match.</summary>
public sealed class ProfileHeroSkills
{
    public long[] slots { get; private set; } = [];

    public void SetInfo(ProfileResponseTO.HeroClientTO data) => slots = data.skills ?? [];
}
