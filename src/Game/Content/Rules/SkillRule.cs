/*
 * Reports skills whose items have no condition that ends them, or too many, and effects in which a
 * field marked as a divisor isn't above 0. FindBadDivisors does the search for both rules:
 * SkillRule runs it on the skill as written, SlotSkillRule on the skill that a card creates with
 * its mods.
 */
using System.Reflection;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.Values;

namespace VL2.Content.Rules;

internal sealed class SkillRule : RecordRule<SkillData>
{
    protected override void Check(SkillData skill)
    {
        for (var i = 0; i < skill.items.Length; i++)
            Expect(skill.items[i].deactivateConditionsInfo.Length is > 0 and <= SkillElement.Conditions.MostConditions, $"items.{i}.deactivateConditionsInfo",
                $"It needs a condition that ends it, and can have {SkillElement.Conditions.MostConditions}");
        foreach (var (place, name) in FindBadDivisors(skill)) Expect(false, $"{place}.{name}", $"{name} must be above 0");
    }

    public static IEnumerable<(string place, string name)> FindBadDivisors(SkillData skill)
    {
        for (var i = 0; i < skill.items.Length; i++)
            for (var j = 0; j < skill.items[i].modificators.Length; j++)
            {
                var effect = skill.items[i].modificators[j];
                // The pattern matches only a boxed float above 0. So 0, NaN and null are reported,
                // and so is a marked field of another type, even an int of 5.
                foreach (var field in effect.GetType().GetFields())
                    if (field.GetCustomAttribute<DivisorAttribute>() != null && field.GetValue(effect) is not > 0f)
                        yield return ($"items.{i}.modificators.{j}", field.Name);
            }
    }
}

/// <summary>A skill has to be as sound with its upgrades as without.</summary>
internal sealed class SlotSkillRule : RecordRule<SlotSkillInfo>
{
    protected override void Check(SlotSkillInfo card)
    {
        if (card.mods.Length == 0 || card.CreateSkill(0) is not { } skill) return;
        // The place is dropped since it is a path in the created skill, which means nothing in the
        // card's own record.
        foreach (var (_, name) in SkillRule.FindBadDivisors(skill)) Expect(false, "mods", $"{name} must be above 0 with them, too");
    }
}
