/*
 * Checks one element of a skill: the conditions that end it, and whether its effects get targets
 * they can use. CheckTargets works out which filters choose the targets of an effect, and
 * CheckFilter compares what such a filter finds with what the effect needs. The two GetTargets
 * methods translate the classes of effects and filters into the same enum, so a new class of
 * either kind has to be added there.
 */
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Content.Rules.Skills;

internal sealed class SkillElementValidator : RecordValidator<SkillDataElement>
{
    protected override void Check(SkillDataElement element)
    {
        var conditions = element.deactivateConditionsInfo;
        Expect(conditions.Length is > 0 and <= SkillElement.Conditions.MaxConditions, "deactivateConditionsInfo",
            $"It needs a condition that ends it, and can have {SkillElement.Conditions.MaxConditions}");
        // An infinite or NaN start time counts as a condition that is never met.
        for (var i = 0; i < conditions.Length; i++)
            Expect(float.IsFinite(conditions[i].startTime), $"deactivateConditionsInfo.{i}", "This condition is never met while the skill is active");
        for (var i = 0; i < element.modificators.Length; i++) CheckTargets(element, element.modificators[i], $"modificators.{i}");
    }

    /// <summary>Reports an effect if a filter chooses targets of a type that the effect can't use.</summary>
    private void CheckTargets(SkillDataElement element, SkillModificatorInfoBase effect, string path)
    {
        // Effects without targets, and those that take the default point for an artifact, don't
        // depend on a filter.
        if (GetTargets(effect) is not { } wanted || effect.getDefaultPointForArtifact) return;
        var own = effect.activeExecuteFilter;
        // Without a filter of its own, an effect is checked against that of the element. With one,
        // it is checked against both, or against its own alone if "ignoreSkillFilter" is set.
        if (own == null || !effect.ignoreSkillFilter) CheckFilter(element.filter, wanted, path, "the filter of its skill");
        if (own != null) CheckFilter(own, wanted, path, "its own filter");
    }

    private void CheckFilter(SkillFilterBase? filter, Targets wanted, string path, string name)
        => Expect(GetTargets(filter) == wanted, path, $"This acts on {wanted}, but {name} finds {GetTargets(filter)}");

    /// <summary>The type of targets that an effect needs; null for effects without targets.</summary>
    private static Targets? GetTargets(SkillModificatorInfoBase effect) => effect switch
    {
        SkillPlayersModificatorInfoBase => Targets.players,
        SkillPointModificatorInfoBase => Targets.buildings,
        SkillUnitsModificatorInfoBase => Targets.units,
        _ => null,
    };

    /// <summary>
    /// The order matters: a SkillPointsFilter that selects owners finds players, and must be
    /// matched before the base class turns it into buildings. No filter at all gives "nobody",
    /// which no effect wants, so it is reported.
    /// </summary>
    private static Targets GetTargets(SkillFilterBase? filter) => filter switch
    {
        SkillPlayersFilter or SkillPointsFilter { selectPointOwners: true } => Targets.players,
        SkillPointsFilterBase => Targets.buildings,
        SkillUnitsFilter or SkillZoneFilter => Targets.units,
        _ => Targets.nobody,
    };

    /// <summary>The types of targets. Messages contain these names.</summary>
    private enum Targets
    {
        nobody,
        players,
        buildings,
        units,
    }
}
