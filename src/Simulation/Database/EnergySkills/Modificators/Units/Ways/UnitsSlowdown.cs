using VL2.Database.Map;
using VL2.Database.Values;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units are slower as long as they are in the area.</summary>
public sealed class UnitsSlowdown : SkillUnitsModificatorInfoBase, IModifiableUnitsSpeed
{
    /// <summary>The units' speed is divided by this. Several such effects multiply.</summary>
    [Positive] public float slowdownCoefficient = 1;

    /// <summary>Units are treated as if they were in a zone of this type.</summary>
    public ZoneType zoneType = ZoneType.UseCrawlAnimation;

    float IModifiableUnitsSpeed.unitsEffectSpeed { get => slowdownCoefficient; set => slowdownCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsSlowdown info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime)
        {
            unit.values.skillSlowdownCoefficient *= info.slowdownCoefficient;
            unit.values.areaZoneFlags |= info.zoneType;
        }
    }
}

/// <summary>Units are slower for the rest of their way.</summary>
public sealed class UnitsSlowdown2 : SkillUnitsModificatorInfoBase, IModifiableUnitsSpeed
{
    /// <summary>The effect never reduces the speed of a unit to less than this share of the normal speed, however often the skill is cast.</summary>
    private const float LowestSpeed = 1 / 3f;

    /// <summary>The units' speed is divided by this.</summary>
    [Positive] public float slowdownCoefficient = 1;

    /// <summary>Units are treated as if they were in a zone of this type.</summary>
    public ZoneType zoneType = ZoneType.UseCrawlAnimation;

    float IModifiableUnitsSpeed.unitsEffectSpeed { get => slowdownCoefficient; set => slowdownCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsSlowdown2 info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit)
        {
            ref var speed = ref unit.values.speedCoefficient;
            speed = float.Max(speed / info.slowdownCoefficient, LowestSpeed);
            unit.values.skillZoneFlags |= info.zoneType;
            ApplySkillCounter(unit);
        }
    }
}
