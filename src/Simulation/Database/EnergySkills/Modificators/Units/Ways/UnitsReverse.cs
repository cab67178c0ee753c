using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units turn round and walk back, once, also those who come there later.</summary>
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
