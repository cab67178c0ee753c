using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units turn into stones, which roll to the end of the route and kill units in the building there, whoever owns it.</summary>
public sealed class UnitsPetrify : SkillUnitsModificatorInfoBase, ISplineWalkerHandler, IModifiableUnitsSpeed, IModifiableValue<SkillDamage>
{
    /// <summary>The speed of the stones, in map units per second.</summary>
    public float velocity = 140;

    /// <summary>How many units each stone kills.</summary>
    public float damageToPoints = 0.7f;

    float ISplineWalkerHandler.velocity => velocity;
    float IModifiableUnitsSpeed.unitsEffectSpeed { get => velocity; set => velocity = value; }
    float IModifiableValue<SkillDamage>.value { get => damageToPoints; set => damageToPoints = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public void OnWalkerFinished(Battle battle, in SplineWalker walker)
        => battle.routes.GetByIndex(walker.route)!.GetTo(walker.direction).fight
            .Strike(SkillHit.Crush(battle.players.GetByIndex(walker.common.owner)!, damageToPoints));

    public sealed class Modificator(UnitsPetrify info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit)
        {
            var (group, lane, distance, position) = (unit.group, unit.values.splineIndex, unit.values.currentDistance, unit.position);
            ref var stone = ref battle.environment.skillObjects.AddSplineWalker(info, owner, group.route, group.direction, lane);
            stone.currentDistance = distance;
            stone.common.position = stone.common.prevPosition = position;
            unit.Vanish();
        }
    }
}
