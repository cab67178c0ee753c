using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>
/// Calls a part of the largest garrison of an enemy away, or of a free building: to take another one, or else to the nearest of the player.
/// </summary>
public sealed class AISkillHypnosis(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    private readonly float share = (FindEffect<PointsHypnosis>(skill)?.percent ?? 0) / 100;

    protected override bool TryToUseSkill()
        => (FindLargest(IsEnemy) ?? FindLargest(owner => owner.info.isNeutral)) is { } source
            && (FindPrey(source) ?? FindHome(source)) is { } target && UseSkill(source, () => player.SendUnits(source, target, 0));

    private PointInfo? FindLargest(Predicate<Player> isRight)
        => FindBestTarget(state => isRight(state.point.owner) ? state.availableUnits * share : null, leastUnits);

    /// <summary>The strongest building that the called units can take. They fight for the player.</summary>
    private PointInfo? FindPrey(PointInfo source)
    {
        var strength = source.garrison.value * share * player.strength.wholeAttack;
        return FindBest(state => !IsFriend(state.point.owner) && state.point != source && source.garrison.HasWayTo(state.point)
            && state.fullDefense >= 0 && state.fullDefense < strength ? state.fullDefense : null);
    }

    private PointInfo? FindHome(PointInfo source)
        => FindBest(state => state.point.owner == player && source.garrison.HasWayTo(state.point)
            ? -Distances.GetDistanceBetweenPoints(source, state.point) : null);
}
