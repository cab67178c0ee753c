using System.Reflection;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Values;

namespace VL2.Content.Rules.Skills;

internal sealed class SkillEffectValidator : RecordValidator<SkillModificatorInfoBase>
{
    protected override void Check(SkillModificatorInfoBase effect)
    {
        foreach (var field in effect.GetType().GetFields())
            Expect(field.GetCustomAttribute<DivisorAttribute>() == null || field.GetValue(effect) is > 0f, field.Name,
                $"{field.Name} must be above 0");
        Expect(!effect.chance || effect.chanceValue > 0, "chanceValue", "With this chance it never comes");
        Expect(effect.additionalActivationDelay >= 0, "additionalActivationDelay", "Nothing takes hold before it is cast");
        Expect(effect.executeFilterEnabled == (effect.executeFilter != null), "executeFilter",
            "\"executeFilterEnabled\" and an \"executeFilter\" belong together");
        Expect(!effect.ignoreSkillFilter || effect.executeFilter != null, "ignoreSkillFilter",
            "Without an \"executeFilter\" the filter of the skill counts all the same");
        Expect(effect.skillCopier == null || effect.ignoreSkillFilter, "skillCopier", "It does nothing without \"ignoreSkillFilter\"");
    }
}
