using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Tutorials;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Shoots at passing units if the building is a tower.</summary>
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

    /// <summary>Whether a skill prevents the tower from shooting.</summary>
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
        if (values.state == State.Idle && !point.shutdown.isDisabled && !isBlind) gun.FindTarget();
    }

    public PointInfo? FindBuilding() => point.GetFirstOrDefaultModificator<PointsChargeTower.Modificator>()?.FindTarget(this);

    public void OnFire(ref BulletInfo bullet)
    {
        bullet.point = point.index;
        battle.view.PlaySound(point.parameters.towerFireSFX, point.owner, bullet.firePoint);
        foreach (var effect in point.modificators) effect.OnTowerFire(point, ref bullet);
        battle.tutorials.OnEvent(point.owner, new(TutorialEventType.TowerFired, point.index));
    }

    /// <summary>Estimates how many units of a group the tower will hit on a route; used by computer players.</summary>
    /// <param name="rowDistance">The distance between two rows of the group.</param>
    public int GetUnitsDamageForSpline(int count, Route route, float rowDistance, float unitsSpeed)
    {
        var covered = route.spline.GetTowerCoverageDistance(point.index, range.radius.x);
        if (covered <= 0) return 0;
        var rows = int.Max(0, (count - 1) / battle.parameters.common.unitsInRow);
        var shots = point.owner.customRules.buildings.GetTowerFirePerSecond(point.parameters.firePerSecond, point);
        return (int)MathF.Ceiling((rows * rowDistance + covered) / unitsSpeed * shots);
    }

    /// <summary>The state of a tower. There must be no gaps between the fields, since effects of skills store this struct, too.</summary>
    public struct Values
    {
        public State state;

        /// <summary>The index of the player whose unit was the last target.</summary>
        public int lastVictim;

        /// <summary>The progress of reloading, up to 1.</summary>
        public float fireCooldownTimer;

        /// <summary>The number of units killed for the current owner.</summary>
        public int killCount;
        public UnitId attackingUnitId;

        /// <summary>A target other than a unit: its index in <see cref="Bullets.targets"/> plus 1.</summary>
        public int attackingTarget;

        /// <summary>The position where the bullet will hit the target.</summary>
        public Vector2 attackPosition;
    }

    public enum State
    {
        Idle,

        /// <summary>The shot is fired in the next tick.</summary>
        Attacking,
        Recharging,
    }
}
