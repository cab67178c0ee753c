using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Gameplay.Modules.AI.Impl.AI6;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Lets all recruits come to life at the front, as long as enough of them are made elsewhere.</summary>
public sealed class AISkillRedirectProduction(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly float duration = skill.skillData.items[0].deactivateConditionsInfo.OfType<SkillModificatorConditionTimeout>()
        .FirstOrDefault()?.time ?? 0;

    protected override bool TryToUseSkill()
    {
        var front = FindBestTarget(MeasureFront);
        return front != null && CountRecruits(front) >= leastUnits && UseSkill(front.position);
    }

    /// <summary>How good a building is for recruits: the nearer enemies are, the better. One that is lost already needs none.</summary>
    private float? MeasureFront(AI6MapState.PointState state)
        => state.point.owner == player && state.fullDefense >= 0 && Distances.GetMinDistanceToEnemyPoints(state.point, player) is > 0 and var distance
            ? -distance : null;

    private float CountRecruits(Gameplay.PointInfo front)
    {
        var perSecond = 0f;
        foreach (var point in battle.gameplay.points)
            if (point != front && point.owner == player && point.houseModule.CanIncreaseCount())
                perSecond += BuildingValues.GetPointProductionSpeed(point);
        return perSecond * duration;
    }
}
