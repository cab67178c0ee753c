using System.Reflection;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Values;

namespace VL2.Content.Rules;

internal sealed class SkillRule : RecordRule<SkillData>
{
    protected override void Check(SkillData skill)
    {
        for (var i = 0; i < skill.items.Length; i++)
        {
            var (element, place) = (skill.items[i], $"items.{i}");
            Expect(element.deactivateConditionsInfo.Length is > 0 and <= SkillElement.Conditions.MostConditions, $"{place}.deactivateConditionsInfo",
                $"It needs a condition that ends it, and can have {SkillElement.Conditions.MostConditions}");
            for (var j = 0; j < element.modificators.Length; j++) CheckDivisors(element.modificators[j], $"{place}.modificators.{j}");
        }
    }

    private void CheckDivisors(SkillModificatorInfoBase effect, string place)
    {
        foreach (var field in effect.GetType().GetFields())
            if (field.GetCustomAttribute<DivisorAttribute>() != null)
                Expect(field.GetValue(effect) is > 0f, $"{place}.{field.Name}", $"{field.Name} must be above 0");
    }
}
