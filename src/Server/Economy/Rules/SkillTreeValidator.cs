/*
 * Checks each branch of the account's skill tree by itself, then looks for skill names used twice
 * across all branches. Within a branch, it works out which skills can be reached, checks each
 * skill and its predecessors, and finally compares the tiers for sale with the levels in the
 * game's records.
 */
using VL2.Database;

namespace Server.Economy;

/// <summary>All skills in the account's tree must be within reach, and each of their levels must have an effect.</summary>
internal sealed class SkillTreeValidator : EconomyValidator
{
    /// <summary>Skills without effect, since the game has neither chests that open slowly nor cards with charges.</summary>
    private static readonly PassiveSkill[] idle =
        [PassiveSkill.Chest_Speed, PassiveSkill.Chest_Time_Price, PassiveSkill.Skill_Charges, PassiveSkill.Skill_Speed_Charging];

    protected override void Check()
    {
        foreach (var branch in economy.accountTree.branches) Check(branch);
        var all = economy.accountTree.branches.SelectMany(branch => branch.skills);
        // Names are compared across branches, and each repeated name gives one error, on its last
        // line.
        foreach (var twice in all.GroupBy(skill => skill.name).Where(same => same.Count() > 1))
            Expect(false, twice.Last(), $"There are two lines for {twice.Key}");
    }

    private void Check(AccountSkillTree.Branch tree)
    {
        var reached = new List<AccountSkillTree.Skill>();
        // Each pass adds the skills that have no predecessor or at least one that is already
        // reached, until a pass finds nothing new. With A, B after A and C after B, that takes
        // three passes; two skills that only follow each other are never added. ToArray is needed
        // because the query reads the list that AddRange changes.
        while (tree.skills.Except(reached).Where(skill => skill.after.Length == 0 || reached.Exists(before => skill.after.Contains(before.name)))
            .ToArray() is { Length: > 0 } next)
            reached.AddRange(next);
        foreach (var skill in tree.skills)
        {
            Expect(reached.Contains(skill), skill, $"{skill.name} can't be reached in the tree");
            ExpectUse(!idle.Contains(skill.name), skill, $"{skill.name} has no effect");
            // Only names in the same branch count, so a predecessor from another branch is
            // reported.
            foreach (var before in skill.after) Expect(tree.skills.Any(other => other.name == before), skill, $"The tree has no {before}");
        }
        CheckLevels(tree);
    }

    private void CheckLevels(AccountSkillTree.Branch tree)
    {
        // Skills with the same highest level share one message. A skill without a record gets
        // level 0 and so fails the first check below.
        foreach (var alike in tree.skills.GroupBy(skill => records.FindPassiveSkill(skill.name)?.maxLevel ?? 0))
        {
            var (levels, first, names) = (alike.Key, alike.First(), string.Join(", ", alike.Select(skill => skill.name)));
            Expect(levels > 0, first, $"{names} can't be learned, so players can't reach the tiers after them");
            // Level 0 is let through, as it is already reported above. With 5 tiers and a highest
            // level of 3, the last two would be sold without effect.
            ExpectUse(levels == 0 || tree.tiers.Length <= levels, first,
                $"{tree.tiers.Length} levels of {names} are for sale, but only {levels} have an effect");
        }
    }
}
