using Server.Economy;
using VL2.Database;

namespace Server.People;

/// <summary>The player's own tree. Each of its tiers sells one level of every skill, and opens when the one before is complete.</summary>
public sealed class SkillTree
{
    /// <summary>By <see cref="PassiveSkill"/>.</summary>
    public int[] levels = new int[Enum.GetValues<PassiveSkill>().Length];

    /// <summary>The tiers whose reward was taken, from 1.</summary>
    public HashSet<int> taken = [];

    /// <summary>How many tiers are complete.</summary>
    public int CountTiers(AccountTree tree) => tree.skills.Min(skill => levels[(int)skill.name]);

    /// <summary>What all that isn't learned yet costs.</summary>
    public int CountMissing(AccountTree tree) => tree.runes - CountRunes(tree);

    public int CountRunes(AccountTree tree) => tree.skills.Sum(skill => tree.tiers.Take(levels[(int)skill.name]).Sum(tier => tier.runes));

    /// <summary>What a skill makes of something.</summary>
    public float GetFactor(MatchRecords records, PassiveSkill skill) => records.FindPassiveSkill(skill)?.GetFactor(levels[(int)skill]) ?? 1;
}
