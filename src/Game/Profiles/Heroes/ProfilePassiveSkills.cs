using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The skills that work in all matches, each with a level.</summary>
public sealed class ProfilePassiveSkills : ISetInfo<ProfileResponseTO.PassiveTO?>
{
    /// <summary>All that the server says of these skills, also runes, rewards that were taken, and the price for starting over.</summary>
    public ProfileResponseTO.PassiveTO data { get; private set; } = new();

    public bool SetInfo(ProfileResponseTO.PassiveTO? info) => RecordNews.IsNews(data, data = info ?? data);

    public int GetLevel(PassiveSkill skill) => data.skills?.ElementAtOrDefault((int)skill) ?? 0;

    /// <summary>The factor by which the player has more of what a skill is about; 1 as long as they haven't learned it.</summary>
    public float GetFactorValue(PassiveSkill skill)
        => DatabaseManager.GetFilteredFirst<PassiveSkillInfo>(info => info.skill == skill)?.GetFactor(GetLevel(skill)) ?? 1;
}
