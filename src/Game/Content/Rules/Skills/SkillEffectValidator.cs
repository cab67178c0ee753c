/*
 * Checks the settings that effects of skills have in common: marked numbers must be positive, and
 * options that depend on each other must be set together.
 */
using System.Reflection;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Values;

namespace VL2.Content.Rules.Skills;

internal sealed class SkillEffectValidator : RecordValidator<SkillModificatorInfoBase>
{
    protected override void Check(SkillModificatorInfoBase effect)
    {
        // Only a boxed float above 0 passes, so a marked field of another type is reported
        // whatever its value.
        foreach (var field in effect.GetType().GetFields())
            Expect(field.GetCustomAttribute<PositiveAttribute>() == null || field.GetValue(effect) is > 0f, field.Name,
                $"{field.Name} must be above 0");
        // The value counts only while "chance" is on; without it, 0 is fine.
        Expect(!effect.chance || effect.chanceValue > 0, "chanceValue", "The chance must be above 0");
        Expect(effect.additionalActivationDelay >= 0, "additionalActivationDelay", "The delay can't be negative");
        Expect(effect.executeFilterEnabled == (effect.executeFilter != null), "executeFilter",
            "\"executeFilterEnabled\" and an \"executeFilter\" belong together");
        Expect(!effect.ignoreSkillFilter || effect.executeFilter != null, "ignoreSkillFilter", "This has no effect without an \"executeFilter\"");
        // Together with the check before, this makes a chain: a copier needs "ignoreSkillFilter",
        // which in turn needs an "executeFilter".
        Expect(effect.skillCopier == null || effect.ignoreSkillFilter, "skillCopier", "It does nothing without \"ignoreSkillFilter\"");
    }
}
