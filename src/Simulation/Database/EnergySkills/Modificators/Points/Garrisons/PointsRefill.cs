using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Adds units evenly over the whole duration of the skill, which has to be finite. The number for each building is set when the effect is applied.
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

    /// <summary>
    /// Whether the building still gets units. The effect can stay on a building that another player has taken, who gets no units from it.
    /// </summary>
    private bool IsStillOurs(PointInfo point) => skillElement.element.filter is SkillPointsFilterBase filter
        && battle.players.CompareMyRelations(point.owner, owner, filter.ownerFilter);
}

/// <summary>Fills buildings up to a share of their capacity.</summary>
public sealed class PointsRecoverUnits : SkillPointModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>The share of the capacity that is full afterwards, from 0 to 1.</summary>
    public float recoverPercentTarget = 0.5f;

    /// <summary>The least number of units to add.</summary>
    public float minValue;

    float IModifiableEffectProportion.effectProportion { get => recoverPercentTarget; set => recoverPercentTarget = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsRecoverUnits info) : PointsRefill(info)
    {
        public override float? fillsUpTo => info.recoverPercentTarget;

        protected override float CountUnits(PointInfo point)
            => float.Max(info.minValue, info.recoverPercentTarget * point.garrison.maxValue - point.garrison.value);
    }
}

/// <summary>Adds a share of the units that are already in a building.</summary>
public sealed class PointsReplenishUnits : SkillPointModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>The number of units to add, as a share of those inside when the effect is applied, from 0 to 1.</summary>
    public float percentToReplenish = 0.5f;

    float IModifiableEffectProportion.effectProportion { get => percentToReplenish; set => percentToReplenish = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsReplenishUnits info) : PointsRefill(info)
    {
        protected override float CountUnits(PointInfo point) => info.percentToReplenish * point.garrison.value;
    }
}

/// <summary>Shows how full the skill would make buildings while the player aims. Does nothing when the skill is cast.</summary>
public sealed class PointsRecoverUnitsVisual : SkillPointModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>The share of the capacity that would be full, from 0 to 1.</summary>
    public float recoverPercentTarget = 0.5f;

    float IModifiableEffectProportion.effectProportion { get => recoverPercentTarget; set => recoverPercentTarget = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsRecoverUnitsVisual info) : PointsModificatorBase(info)
    {
        public override bool OnActivate(List<IModifiable>? targets) => false;
    }
}
