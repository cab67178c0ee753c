using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The skill cards that somebody has.</summary>
public sealed class ProfileSkills
{
    public ProfileResponseTO.UserSkillTO[] items { get; private set; } = [];

    public void SetInfo(ProfileResponseTO.UserSkillTO[]? data) => items = data ?? items;
}
