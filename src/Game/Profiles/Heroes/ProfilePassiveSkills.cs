using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The skills that work in all matches, each with a level; also runes, rewards that were taken, and the price for starting over.</summary>
public sealed class ProfilePassiveSkills : ProfileSection<ProfileResponseTO.PassiveTO>
{
    /// <summary>Without news the skills stay as they were.</summary>
    public override bool SetInfo(ProfileResponseTO.PassiveTO? info) => info != null && base.SetInfo(info);

    public int GetLevel(PassiveSkill skill) => data.skills?.ElementAtOrDefault((int)skill) ?? 0;

    /// <summary>The factor by which the player has more of what a skill is about; 1 as long as they haven't learned it.</summary>
    public float GetFactorValue(PassiveSkill skill)
        => DatabaseManager.GetFilteredFirst<PassiveSkillInfo>(info => info.skill == skill)?.GetFactor(GetLevel(skill)) ?? 1;
}
