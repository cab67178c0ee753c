using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A player's progress in the skill tree that works for all of their heroes.</summary>
public sealed class ProfilePassiveSkills : ProfileSection<ProfileResponseTO.PassiveTO>
{
    /// <summary>Applies the server's data. Null leaves the skills unchanged.</summary>
    public override bool SetInfo(ProfileResponseTO.PassiveTO? info) => info != null && base.SetInfo(info);

    public int GetLevel(PassiveSkill skill) => data.skills?.ElementAtOrDefault((int)skill) ?? 0;

    /// <summary>Returns the factor by which a skill changes a value, such as the gold in chests; 1 if the player hasn't learned it.</summary>
    public float GetFactorValue(PassiveSkill skill)
        => DatabaseManager.GetFilteredFirst<PassiveSkillInfo>(info => info.skill == skill)?.GetFactor(GetLevel(skill)) ?? 1;
}
