using KX;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// Simulates one tick of a group of units. There can be thousands of units, so whatever the units of a group have in common is looked up only once.
/// </summary>
internal readonly ref partial struct UnitMarch
{
    private readonly Module module;
    private readonly UnitGroup unitGroup;
    private readonly ref UnitGroup.Values group;
    private readonly Player player;
    private readonly ref Player.Values owner;
    private readonly BattleParametersInfo parameters;
    private readonly Environment.Module environment;
    private readonly BattleRoyalModule? battleRoyal;
    private readonly MapSeason season;
    private readonly UnitInfo.Animations animations;
    private readonly Route route;
    private readonly bool direction;

    /// <summary>The skill that makes the group fly in an arc, or null.</summary>
    private readonly PointsFlyingUnits? thrown;
    private readonly float deltaTime;

    /// <summary>The speed factor from the player's special rules.</summary>
    private readonly float ownSpeed;

    /// <summary>Whether the map has grass or snow.</summary>
    private readonly bool hasRoughGround;
    private readonly Vector2 wind;

    /// <summary>The distance that a unit with a speed factor of 1 covers in this tick.</summary>
    private readonly float distance;

    public UnitMarch(Module module, UnitGroup unitGroup, float deltaTime, float distance)
    {
        this.module = module;
        this.unitGroup = unitGroup;
        this.deltaTime = deltaTime;
        this.distance = distance;
        group = ref unitGroup.values;
        player = unitGroup.owner;
        owner = ref player.values;
        parameters = module.battle.parameters;
        environment = module.battle.environment;
        battleRoyal = module.battle.battleRoyal;
        season = module.battle.setup.startParameters.mapSeason;
        animations = player.race.unit.animations!;
        route = unitGroup.route;
        direction = unitGroup.direction;
        thrown = route.isFlying && unitGroup.shape is PointsFlyingUnits { flyingInArc: true } flight ? flight : null;
        ownSpeed = player.customRules.army.GetUnitsSpeed(1, unitGroup);
        wind = environment.wind.GetForce(player);
        hasRoughGround = module.battle.grassModule.hasGrass || module.battle.winterModule.hasSnow;
    }

    /// <summary>Simulates all units one after the other, each for the whole tick.</summary>
    public void MoveUnits()
    {
        var units = module.battle.currentState.units;
        foreach (var slot in units.In(group.units))
        {
            ref var unit = ref units[slot];
            if (unit.isDead) Decay(ref unit, slot);
            else if (Move(ref unit, slot)) Enter(slot);
        }
    }

    /// <summary>Simulates a living unit. The order of the steps must not change, since later steps use the results of earlier ones.</summary>
    /// <returns>Whether the unit has arrived.</returns>
    private bool Move(ref Unit.Values unit, int slot)
    {
        if (unit.marks.first != 0) module.GetUnit(slot).marks.AdvanceTick(deltaTime);
        if (unit.group != unitGroup.slot) return false; // the unit has changed to another group
        if (unit.isDead || !Survive(ref unit, slot)) return false;
        var ground = FindGround(unit.position);
        var speed = TakeSpeed(ref unit, slot);
        if (!Wade(slot, ground, ref speed)) return false;
        var step = Walk(ref unit, slot, ref speed);
        if (step == Step.OnWay) Settle(ref unit, slot, ground, speed);
        return step == Step.Arrived;
    }

    private void Decay(ref Unit.Values unit, int slot)
    {
        unit.invisibleTimer -= deltaTime;
        if (unit.invisibleTimer > 0) return;
        group.count--;
        group.deadCount--;
        module.battle.currentState.units.Remove(ref group.units, slot);
    }

    private void Enter(int slot)
    {
        // The arriving unit is subtracted first: it is the last one of its group if no other living unit is left.
        group.count--;
        var (isFirst, isLast) = (unitGroup.HasFlag(UnitGroup.GroupFlags.FirstInside), unitGroup.countWithoutDead == 0);
        var unit = module.GetUnit(slot);
        var point = unit.hold.arrival ?? unitGroup.toPoint;
        point.fight.Inside(unit, 1, isFirst, isLast);
        unitGroup.SetFlag(UnitGroup.GroupFlags.FirstInside, false);
        module.battle.currentState.units.Remove(ref group.units, slot);
    }

    private enum Step
    {
        OnWay,

        /// <summary>The unit has died, or is at the start of its route.</summary>
        Nowhere,
        Arrived,
    }
}
