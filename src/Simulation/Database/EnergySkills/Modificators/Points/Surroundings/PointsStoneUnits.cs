using VL2.Database.EnergySkills.Filters;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units near the place of the cast turn to stone for a while.</summary>
public sealed class PointsStoneUnits : SkillPointModificatorInfoBase, IModifiableEffectDurationSingle
{
    public SkillUnitsFilter unitsFilter = new();

    /// <summary>In seconds.</summary>
    public float freezeDuration = 4;
    public SkillEffectInfo.EffectType auraType = SkillEffectInfo.EffectType.Freeze;

    float IModifiableEffectDurationSingle.effectDuration { get => freezeDuration; set => freezeDuration = value; }

    public override float reach => unitsFilter.inRange;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsStoneUnits info) : PointsModificatorBase(info)
    {
        protected override void OnTick(float deltaTime)
        {
            foreach (var unit in info.unitsFilter.FindUnits(skillElement.cast))
                UnitsFreeze.FreezeUnit(unit, info.freezeDuration, info.freezeDuration, info.auraType);
        }
    }
}

/// <summary>Does nothing by itself, but can make a building glow and keep certain other skills away from it.</summary>
public sealed class PointsMakeStonedUnits : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsMakeStonedUnits info) : PointsModificatorBase(info);
}
