using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Units come evenly over the whole time of the skill, so it needs one. How many each building gets is clear as soon as the effect takes hold.
/// </summary>
public abstract class PointsRefill(SkillPointModificatorInfoBase info) : PointsModificatorBase(info)
{
    public override bool OnActivate(List<IModifiable>? targets)
        => skillElement.maxDuration is > 0 and < float.PositiveInfinity && base.OnActivate(targets);

    protected abstract float CountUnits(PointInfo point);

    protected override void Apply(PointInfo point)
    {
        if (garrisons.Contains(point)) ValueOf(point) = float.Max(CountUnits(point), 0) / skillElement.maxDuration;
    }

    protected override void OnTick(float deltaTime)
    {
        foreach (var point in points)
            if (IsStillOurs(point)) point.garrison.Add(ValueOf(point) * deltaTime);
    }

    /// <summary>The effect can stay at a building that others have taken, but they get nothing.</summary>
    private bool IsStillOurs(PointInfo point) => skillElement.element.filter is SkillPointsFilterBase filter
        && battle.players.CompareMyRelations(point.owner, owner, filter.ownerFilter);
}
