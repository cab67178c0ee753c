using VL2.Database;
using VL2.Database.EnergySkills;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;

namespace VL2.Content.Rules.Skills;

internal sealed class SkillValidator : RecordValidator<SkillData>
{
    protected override void Check(SkillData skill)
    {
        Expect(skill.items is [{ isSpendsEnergy: true }], "items",
            "A skill has one part, with \"isSpendsEnergy\" and all of its effects: nobody casts another");
        Expect(skill.excludeSkillsTypes is not { Length: > 0 } || skill.botSkill != SkillType.None, "excludeSkillsTypes",
            "Only a skill with a \"botSkill\" is kept off others");
    }
}
