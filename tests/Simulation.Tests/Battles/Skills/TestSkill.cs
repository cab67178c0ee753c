using VL2.Database;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Makes cards for heroes of tests.</summary>
internal static class TestSkill
{
    /// <summary>A skill that costs 10 energy, lasts so many seconds and is ready again after 5.</summary>
    public static SlotSkillInfo Card(SkillFilterBase filter, float duration, params SkillModificatorInfoBase[] effects) => new()
    {
        skillDescription = new()
        {
            cost = 10,
            skillResource = new()
            {
                cooldown = 5,
                items =
                [
                    new()
                    {
                        isSpendsEnergy = true,
                        filter = filter,
                        deactivateConditionsInfo = [new SkillModificatorConditionTimeout { time = duration }],
                        modificators = effects,
                    },
                ],
            },
        },
    };
}
