using Server.Economy;
using VL2.Database;

namespace Server.People;

/// <summary>The player's own tree. Each of its tiers sells one level of some skills, and opens when the one before is complete.</summary>
public sealed class SkillTree
{
    /// <summary>The levels of all skills, by <see cref="PassiveSkill"/>.</summary>
    public int[] levels = new int[Enum.GetValues<PassiveSkill>().Length];

    /// <summary>The tiers whose reward was taken, from 1.</summary>
    public HashSet<int> taken = [];

    /// <summary>What was paid for the skills that are learned. Null in documents from before it was counted.</summary>
    public int? paidRunes, paidGold;

    /// <summary>How many tiers are complete.</summary>
    public int CountTiers(AccountTree tree) => tree.parts.TakeWhile(part => part.CountLearned(this) == part.skills.Length).Count();

    /// <summary>What all that isn't learned yet costs.</summary>
    public int CountMissing(AccountTree tree) => tree.runes - CountRunes(tree);

    public int CountRunes(AccountTree tree) => tree.parts.Sum(part => part.CountLearned(this) * part.tier.runes);

    public int CountGold(AccountTree tree) => tree.parts.Sum(part => part.CountLearned(this) * part.tier.gold);

    /// <summary>What a skill makes of something.</summary>
    public float GetFactor(MatchRecords records, PassiveSkill skill) => records.FindPassiveSkill(skill)?.GetFactor(levels[(int)skill]) ?? 1;
}
