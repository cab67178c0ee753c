using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Lets an army rise where it takes the strongest building that it can, from an enemy if possible.</summary>
public sealed class AISkillSkeletonArmy(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>The part of the army that has to be enough: until it arrives, the building grows.</summary>
    private const float Safety = 0.8f;

    private readonly int armyCount = (FindEffect<PointsSkeletonArmy>(skill)?.armyCount ?? 0) + (FindEffect<PointsGhostArmy>(skill)?.unitsCount ?? 0)
        + (FindEffect<PointsSabotage>(skill)?.unitsCount ?? 0);

    protected override bool TryToUseSkill()
        => (FindStrongest(IsEnemy) ?? FindStrongest(owner => owner.info.isNeutral)) is { } target && UseSkill(target.position);

    private PointInfo? FindStrongest(Predicate<Player> isRight)
    {
        var strength = armyCount * player.strength.wholeAttack * Safety;
        return FindBest(state => isRight(state.point.owner) && state.fullDefense >= 0 && state.fullDefense < strength ? state.fullDefense : null);
    }
}
