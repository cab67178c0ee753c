using Server.Economy;
using VL2.Database;

namespace Server.People;

/// <summary>A player's progress in the skill tree of their account: see <see cref="AccountSkillTree"/>.</summary>
public sealed class SkillTreeProgress
{
    /// <summary>The levels of all skills, by <see cref="PassiveSkill"/>.</summary>
    public int[] levels = new int[Enum.GetValues<PassiveSkill>().Length];

    /// <summary>The tiers whose reward was taken, from 1.</summary>
    public HashSet<int> taken = [];

    /// <summary>What was paid for the learned skills; null if this wasn't counted yet.</summary>
    public int? paidRunes, paidGold;

    /// <summary>How many tiers are complete.</summary>
    public int CountTiers(AccountSkillTree tree)
        => tree.parts.TakeWhile(skillTier => skillTier.CountLearned(this) == skillTier.skills.Length).Count();

    /// <summary>The runes for everything that isn't learned yet.</summary>
    public int CountMissing(AccountSkillTree tree) => tree.runes - CountRunes(tree);

    public int CountRunes(AccountSkillTree tree) => tree.parts.Sum(skillTier => skillTier.CountLearned(this) * skillTier.tier.runes);

    public int CountGold(AccountSkillTree tree) => tree.parts.Sum(skillTier => skillTier.CountLearned(this) * skillTier.tier.gold);

    /// <summary>The factor by which a skill changes what it affects, such as the gold in chests.</summary>
    public float GetFactor(MatchRecords records, PassiveSkill skill) => records.FindPassiveSkill(skill)?.GetFactor(levels[(int)skill]) ?? 1;
}
