using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Skills that apply to all matches, with their levels. Also runes, taken rewards, and the price of a reset.</summary>
public sealed class ProfilePassiveSkills : ProfileSection<ProfileResponseTO.PassiveTO>
{
    /// <summary>Null leaves the skills as they were.</summary>
    public override bool SetInfo(ProfileResponseTO.PassiveTO? info) => info != null && base.SetInfo(info);

    public int GetLevel(PassiveSkill skill) => data.skills?.ElementAtOrDefault((int)skill) ?? 0;

    /// <summary>Returns the factor by which a skill increases its value; 1 if the player hasn't learned it.</summary>
    public float GetFactorValue(PassiveSkill skill)
        => DatabaseManager.GetFilteredFirst<PassiveSkillInfo>(info => info.skill == skill)?.GetFactor(GetLevel(skill)) ?? 1;
}
