using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units raise the morale of their owner when they die on their way, or when they attack a building.</summary>
public sealed class UnitsSacrifice : SkillUnitsModificatorInfoBase, IUnitMarker, IModifiableEffectForce
{
    /// <summary>The morale points for each unit that dies or attacks a building.</summary>
    public float moralePointsPerUnits = 1;

    float IModifiableEffectForce.effectForce { get => moralePointsPerUnits; set => moralePointsPerUnits = value; }

    bool IUnitMarker.isMartyr => true;

    public override ModificatorBase Create() => new Modificator(this);

    public void OnDeath(Unit unit, in UnitMark mark) => unit.owner.morale.AddMoralePoints(moralePointsPerUnits, unit, resetCooldown: true);

    public void OnArrival(Unit unit, PointInfo point, in UnitMark mark)
    {
        if (!unit.battle.players.InAlliance(unit.owner, point.owner)) OnDeath(unit, mark);
    }

    public sealed class Modificator(UnitsSacrifice info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit) => unit.marks.Add(this);
    }
}
