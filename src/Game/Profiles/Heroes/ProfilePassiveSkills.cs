using VL2.Database;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The skills that work in all matches, each with a level.</summary>
public sealed class ProfilePassiveSkills
{
    private int[] values = [];

    public void SetData(int[]? data) => values = data ?? values;

    public int GetLevel(PassiveSkill skill) => values.ElementAtOrDefault((int)skill);

    /// <summary>What the next level costs. Null at the last one.</summary>
    public PassiveSkillTO.Up? GetCost(PassiveSkill skill) => ServerTables.passiveSkills.data.generalSkillTree?.skills?
        .FirstOrDefault(item => item.id == (int)skill)?.ups?.ElementAtOrDefault(GetLevel(skill));
}
