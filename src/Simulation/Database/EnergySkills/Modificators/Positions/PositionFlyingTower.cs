using KX;
using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Skills;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// A tower that hangs in the air over the place of the cast. It shoots like other towers, and can improve the defence of buildings near it.
/// </summary>
public sealed class PositionFlyingTower : SkillPlaceHolderModificatorInfoBase, IModifiableEffectRange, IModifiableItemsCount, IModifiableEffectForce
{
    /// <summary>The horizontal radius of the tower's range.</summary>
    public float range = 200;
    public float shotsPerSecond = 1;
    [Positive] public float bulletVelocity = 300;
    public float bulletGravity;

    /// <summary>The height above the ground from which the tower shoots.</summary>
    public float height = 100;
    public PictureId bulletViewSource;
    public SoundId towerFireSFX;

    /// <summary>The buildings whose defence the tower improves, if any, and the share by which it grows.</summary>
    public SkillPointsFilter? defenseFilter;
    public float additionalDefenseCoefficient = 0.3f;

    float IModifiableEffectRange.effectRange { get => range; set => range = value; }
    float IModifiableItemsCount.itemsCount { get => shotsPerSecond; set => shotsPerSecond = value; }
    float IModifiableEffectForce.effectForce { get => additionalDefenseCoefficient; set => additionalDefenseCoefficient = value; }

    public override float reach => range;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator : PointsModificatorBase, ITowerModule
    {
        private readonly PositionFlyingTower info;
        private readonly TowerGun gun;

        public Modificator(PositionFlyingTower info) : base(info) => (this.info, gun) = (info, new(this));

        /// <summary>The effect continues, whatever happens to the buildings near it.</summary>
        public override bool canBeDestroyedByPoint => false;

        public Ellipse range => new(skillElement.position, new(info.range, info.range * battle.parameters.world.aspectRatio));

        public Vector2 firePosition => skillElement.position + new Vector2(0, info.height);

        public float fireMetersPerSecond => info.bulletVelocity;

        public float firePerSecond => info.shotsPerSecond;

        ref TowerModule.Values ITowerModule.values => ref Memory<TowerModule.Values>();

        public override bool OnActivate(List<IModifiable>? targets) => base.OnActivate(info.defenseFilter?.GetObjects(skillElement.cast) ?? []);

        public void FindTarget()
        {
            if (values.isUsed) gun.FindTarget();
        }

        public void OnFire(ref BulletInfo bullet)
        {
            (bullet.point, bullet.effect) = (-1, values.info);
            battle.view.PlaySound(info.towerFireSFX, owner, bullet.firePoint);
        }

        /// <summary>Stops improving the defence of a building that no longer fits the filter.</summary>
        public override void OnOwnerChanged(PointInfo point, Player? oldOwner, Player newOwner)
        {
            if (info.defenseFilter?.TestPoint(point, skillElement.cast, checkExclude: false) != true) RemoveFromPoint(point);
        }

        protected override void Apply(PointInfo point)
            => point.defence.values.flyingTowerDefenseCoefficient += info.additionalDefenseCoefficient;

        protected override void Undo(PointInfo point)
            => point.defence.values.flyingTowerDefenseCoefficient -= info.additionalDefenseCoefficient;

        protected override void OnTick(float deltaTime) => gun.AdvanceTick(deltaTime);

        protected override void OnDeactivate()
        {
            gun.ForgetTarget();
            base.OnDeactivate();
        }
    }
}
