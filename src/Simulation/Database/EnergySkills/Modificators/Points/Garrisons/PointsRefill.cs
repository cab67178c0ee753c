using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Adds units to buildings evenly over the whole duration of the skill, which has to be finite.</summary>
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

    /// <summary>Whether the owner of the building still matches the filter of the skill, since the effect can stay on a captured building.</summary>
    private bool IsStillOurs(PointInfo point) => skillElement.element.filter is SkillPointsFilterBase filter
        && battle.players.CompareMyRelations(point.owner, owner, filter.ownerFilter);
}

/// <summary>Fills buildings up to a share of their capacity.</summary>
public sealed class PointsRecoverUnits : SkillPointModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>The share of its capacity up to which a building is filled, from 0 to 1.</summary>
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

/// <summary>Adds units to a building in proportion to those already inside.</summary>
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

/// <summary>While the player aims, shows how full the skill would make buildings. Does nothing when the skill is cast.</summary>
public sealed class PointsRecoverUnitsVisual : SkillPointModificatorInfoBase, IModifiableEffectProportion
{
    /// <summary>The share of its capacity up to which a building would be filled, from 0 to 1.</summary>
    public float recoverPercentTarget = 0.5f;

    float IModifiableEffectProportion.effectProportion { get => recoverPercentTarget; set => recoverPercentTarget = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsRecoverUnitsVisual info) : PointsModificatorBase(info)
    {
        public override bool OnActivate(List<IModifiable>? targets) => false;
    }
}
