using VL2.Database.EnergySkills.Filters;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Whoever comes near the place turns to stone for a while, again and again as long as the skill lasts.</summary>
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

/// <summary>Does nothing by itself. It only lies on a building, for its glow, its look, and skills that don't go together with it.</summary>
public sealed class PointsMakeStonedUnits : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsMakeStonedUnits info) : PointsModificatorBase(info);
}
