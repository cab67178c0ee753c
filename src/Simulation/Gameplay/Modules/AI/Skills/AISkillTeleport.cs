/*
 * Chooses the source before the target, because the share that the source can send decides which
 * attacked buildings count as savable.
 */
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Brings units from a quiet building to one that would fall without them.</summary>
public sealed class AISkillTeleport(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    protected override bool TryToUseSkill()
    {
        if (FindBest(state => state.point.owner == player && state.attackValueOnTheWay <= 0 ? state.point.GetValue() : null) is not { } source) return false;
        var units = source.GetValue() * FindEffect<PointsTeleport>().unitsTeleportPercent / 100;
        // A source value of 40 at 50 percent gives 20 units; with a coefficient of 1.5 they lift a
        // defence of -10 to 20, but -30 only to 0, which is ruled out.
        var target = FindBest(state => state.point.owner == player && state.attackValueOnTheWay > 0 && state.fullDefense < 0
            && state.fullDefense + units * state.point.baseModule.GetFullDefenseCoefficient() is > 0 and var rest ? rest : null);
        return target != null && UseSkill(source, target);
    }
}
