using KX;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Each unit in the area turns round once and walks back. This also applies to units that come into the area later.</summary>
public sealed class UnitsReverse : SkillUnitsModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsReverse info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime)
        {
            if (unit.values.lastReverseSkillId == values.uniqueId) return;
            unit.values.lastReverseSkillId = values.uniqueId;
            unit.Reverse();
        }
    }
}

/// <summary>Units in the area flee from its centre. Those that walk towards the centre turn round, and the speed of each unit changes.</summary>
public sealed class UnitsWormReverse : SkillUnitsModificatorInfoBase
{
    // The limits of the factor for the speed, which is chosen at random for each unit.
    public float unitsSpeedMin = 1;
    public float unitsSpeedMax = 1.2f;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsWormReverse info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime)
        {
            ref var state = ref unit.values;
            if (state.lastReverseSkillId == values.uniqueId) return;
            state.lastReverseSkillId = values.uniqueId;
            state.speedCoefficient *= battle.random.GetFloat(info.unitsSpeedMin, info.unitsSpeedMax);
            if (Vector2.Dot(skillElement.position - state.position, state.position - state.prevPosition) > 0) unit.Reverse();
        }
    }
}
