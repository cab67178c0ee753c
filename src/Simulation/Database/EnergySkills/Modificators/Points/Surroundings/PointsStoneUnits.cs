using VL2.Database.EnergySkills.Filters;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units that come near the place turn to stone for a while, again and again as long as the skill lasts.</summary>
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

/// <summary>Has no effect of its own. It only marks a building, for its glow and its look, and for skills that exclude each other.</summary>
public sealed class PointsMakeStonedUnits : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsMakeStonedUnits info) : PointsModificatorBase(info);
}
