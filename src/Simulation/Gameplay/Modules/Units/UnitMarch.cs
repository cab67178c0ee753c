using KX;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// One tick of one group on its way. Thousands of units pass here in every tick, so all that the units of a group have in common
/// is looked up once, and the steps work on their records.
/// </summary>
internal readonly ref partial struct UnitMarch
{
    private readonly Module module;
    private readonly UnitGroup shell;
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

    /// <summary>The skill that lets the group fly in arcs; none for others.</summary>
    private readonly PointsFlyingUnits? thrown;
    private readonly float deltaTime;

    /// <summary>What the player's own rules make of the speed.</summary>
    private readonly float ownSpeed;

    /// <summary>Whether there is grass or snow on the map.</summary>
    private readonly bool hasRoughGround;
    private readonly Vector2 wind;

    /// <summary>How far a unit of usual speed walks in this tick.</summary>
    private readonly float distance;

    public UnitMarch(Module module, UnitGroup shell, float deltaTime, float distance)
    {
        this.module = module;
        this.shell = shell;
        this.deltaTime = deltaTime;
        this.distance = distance;
        group = ref shell.values;
        player = shell.owner;
        owner = ref player.values;
        parameters = module.battle.parameters;
        environment = module.battle.environment;
        battleRoyal = module.battle.battleRoyal;
        season = module.battle.setup.startParameters.mapSeason;
        animations = player.race.unit.animations!;
        route = shell.route;
        direction = shell.direction;
        thrown = route.isFlying && shell.shape is PointsFlyingUnits { flyingInArc: true } flight ? flight : null;
        ownSpeed = player.customRules.army.GetUnitsSpeed(1, shell);
        wind = environment.wind.GetForce(player);
        hasRoughGround = module.battle.grassModule.hasGrass || module.battle.winterModule.hasSnow;
    }

    /// <summary>Each unit goes its way to the end of the tick before the next one moves.</summary>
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

    /// <summary>
    /// The tick of a living unit. The order is part of the rules, and every step takes what the ones before it have found out: no
    /// two of them can change places.
    /// </summary>
    /// <returns>Whether the unit has arrived.</returns>
    private bool Move(ref Unit.Values unit, int slot)
    {
        if (unit.marks.first != 0) module.GetUnit(slot).marks.AdvanceTick(deltaTime);
        if (unit.group != shell.slot) return false; // it goes on with others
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
        // A building that falls lets its new owner's army be counted at once: the unit mustn't count twice, inside and on its way.
        group.count--;
        var (isFirst, isLast) = (shell.HasFlag(UnitGroup.GroupFlags.FirstInside), shell.countWithoutDead == 0);
        var unit = module.GetUnit(slot);
        var point = unit.hold.arrival ?? shell.toPoint;
        point.fight.Inside(unit, 1, isFirst, isLast);
        shell.SetFlag(UnitGroup.GroupFlags.FirstInside, false);
        module.battle.currentState.units.Remove(ref group.units, slot);
    }

    private enum Step
    {
        OnWay,

        /// <summary>The unit has died, or stands where its way began.</summary>
        Nowhere,
        Arrived,
    }
}
