/*
 * Checks all that grows by levels or ranks. TreeSkillValidator holds the common checks for skills
 * with levels; its subclasses only pass the name of the field and a function that fetches the
 * levels. The other two validators check lists of rules and the ranks of heroes on their own.
 */
using VL2.Database;

namespace VL2.Content.Rules;

// Each level, rank and set of special rules must have an effect.

internal abstract class TreeSkillValidator<T>(string field, Func<T, IReadOnlyList<object>> getLevels) : RecordValidator<T>
    where T : class, IDatabaseItemInfo
{
    protected override void Check(T skill)
    {
        var levels = getLevels(skill);
        ExpectTitleAndIcon(skill);
        Expect(!skill.GetDescription().IsNone(), "description", "The text that explains the skill to players is missing");
        Expect(levels.Count > 0, field, "The skill needs at least one level");
        // Each level is compared with the one before. For the first, ElementAtOrDefault(-1)
        // returns null, so it is measured against having no skill.
        for (var i = 0; i < levels.Count; i++)
            Expect(SkillLevelComparison.IsBetter(levels[i], levels.ElementAtOrDefault(i - 1)), $"{field}.{i}", SkillLevelComparison.NotBetter);
    }
}

/// <summary>
/// A level is wrapped around its rules, and only those are compared.
/// </summary>
internal sealed class HeroPassiveValidator() : TreeSkillValidator<HeroPassiveInfo>("levels", skill => [.. skill.levels.Select(level => level.rules)]);

internal sealed class PassiveSkillValidator() : TreeSkillValidator<PassiveSkillInfo>("factorLevels", skill => skill.factorLevels);

internal sealed class CustomRulesInfoValidator : RecordValidator<CustomRulesInfo>
{
    protected override void Check(CustomRulesInfo record) => Expect(record.rules.Length > 0, "rules", "The list of rules is empty");
}

internal sealed class HeroRanksValidator : RecordValidator<HeroCustomRulesInfo>
{
    protected override void Check(HeroCustomRulesInfo ranks)
    {
        // A hero without ranks is valid.
        var all = ranks.customRulesForRanks ?? [];
        for (var i = 0; i < all.Length; i++)
        {
            // The entry at index 0 must be rank 1, so gaps and duplicates fail too.
            Expect(all[i].rank == i + 1, $"customRulesForRanks.{i}", "The ranks must be in ascending order, from 1");
            Expect(all[i].customRulesInfo != null, $"customRulesForRanks.{i}", "The rules of this rank are missing");
        }
    }
}
