using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.AI.Impl.AI6;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Brings units from a quiet building to one that is under attack but not lost yet, so that it withstands the next wave, too.</summary>
public sealed class AISkillTeleport(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    private readonly PointsTeleport? teleport = FindEffect<PointsTeleport>(skill);

    protected override bool TryToUseSkill()
    {
        if (teleport?.targetFilter is not { } filter
            || FindBest(state => IsQuiet(state) ? state.point.garrison.value : null) is not { } source) return false;
        var units = source.garrison.value * teleport.unitsTeleportPercent / 100;
        var target = FindBest(state => IsHoldingOut(state) && filter.TestPoint(state.point, new(player, skill.skillData, state.point.position))
            ? state.fullDefense + units * state.point.defence.GetFullDefenseCoefficient() : null);
        return target != null && UseSkill(source, target);
    }

    private bool IsQuiet(AI6MapState.PointState state) => state.point.owner == player && state.attackValueOnTheWay <= 0;

    private bool IsHoldingOut(AI6MapState.PointState state) => state.point.owner == player && state.attackValueOnTheWay > 0 && state.fullDefense > 0;
}
