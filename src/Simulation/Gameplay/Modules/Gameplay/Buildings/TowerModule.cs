using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Tutorials;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Shoots at passing units, from a building that is a tower.</summary>
public sealed class TowerModule : PointInfo.Module, ITowerModule
{
    private readonly TowerGun gun;

    public TowerModule(PointInfo point) : base(point) => gun = new(this);

    public ref Values values => ref point.state.towerValues;

    public Player owner => point.owner;

    public Ellipse range
    {
        get
        {
            ref var owner = ref point.owner.values;
            var x = point.parameters.fireRange * owner.strength.towersRadiusCoefficient * owner.passiveSkills.buildingDistanceFire;
            foreach (var effect in point.modificators) x *= effect.towerRangeCoefficient;
            return new(point.position, new(x, battle.parameters.world.aspectRatio * x));
        }
    }

    public Vector2 firePosition => point.position + point.parameters.shootProjectileOffset;

    public float fireMetersPerSecond => point.parameters.fireMetersPerSecond;

    public float firePerSecond
    {
        get
        {
            var owner = point.owner;
            return owner.customRules.buildings.GetTowerFirePerSecond(point.parameters.firePerSecond, point)
                * owner.values.strength.towersFireRateCoefficient * owner.values.passiveSkills.buildingSpeedFire;
        }
    }

    /// <summary>Whether a skill has silenced the tower.</summary>
    public bool isBlind => point.HasEffect(effect => effect.isSilencingTower);

    public override void OnOwnerChanged(Player oldOwner, Player newOwner)
    {
        values.killCount = 0;
        gun.ForgetTarget();
    }

    public void OnTypeChanged()
    {
        if (point.type == PointInfo.Type.Tower) return;
        gun.ForgetTarget();
        values.state = State.Idle;
    }

    public override void AdvanceTick(float deltaTime) => gun.AdvanceTick(deltaTime);

    public void FindTarget()
    {
        if (values.state == State.Idle && !point.standstill.isDisabled && !isBlind) gun.FindTarget();
    }

    public PointInfo? FindBuilding() => point.GetFirstOrDefaultModificator<PointsChargeTower.Modificator>()?.FindTarget(this);

    public void OnFire(ref BulletInfo bullet)
    {
        bullet.point = point.index;
        battle.view.PlaySound(point.parameters.towerFireSFX, point.owner, bullet.firePoint);
        foreach (var effect in point.modificators) effect.OnTowerFire(point, ref bullet);
        battle.tutorials.Hear(point.owner, new(LessonEvent.TowerFired, point.index));
    }

    /// <summary>For computer players: how many of a group the tower will probably hit on their way.</summary>
    /// <param name="rowDistance">How far it is from one row of the group to the next.</param>
    public int GetUnitsDamageForSpline(int count, Route route, float rowDistance, float unitsSpeed)
    {
        var covered = route.spline.GetTowerCoverageDistance(point.index, range.radius.x);
        if (covered <= 0) return 0;
        var rows = int.Max(0, (count - 1) / battle.parameters.common.unitsInRow);
        var shots = point.owner.customRules.buildings.GetTowerFirePerSecond(point.parameters.firePerSecond, point);
        return (int)MathF.Ceiling((rows * rowDistance + covered) / unitsSpeed * shots);
    }

    /// <summary>What the tower remembers: whole words, so that the effect of a skill can remember them as well.</summary>
    public struct Values
    {
        public State state;

        /// <summary>The index of the player whose unit was chosen last.</summary>
        public int lastVictim;

        /// <summary>How ready the next shot is, up to 1.</summary>
        public float fireCooldownTimer;

        /// <summary>How many it has killed since it has its owner.</summary>
        public int killCount;
        public UnitId attackingUnitId;

        /// <summary>What it shoots at instead of a unit: the number in <see cref="Bullets.targets"/>, from 1 on.</summary>
        public int attackingTarget;

        /// <summary>Where the bullet will meet its target.</summary>
        public Vector2 attackPosition;
    }

    public enum State
    {
        Idle,

        /// <summary>The shot leaves in the next tick.</summary>
        Attacking,
        Recharging,
    }
}
