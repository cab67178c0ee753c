using KX;
using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Towers shoot farther, and their bullets explode. If a tower has no unit to shoot at, it can also shoot at a building.</summary>
public sealed class PointsChargeTower : SkillPointModificatorInfoBase, IModifiableEffectForce, IModifiableEffectRange, IStandingObjectHandler
{
    /// <summary>Seconds for which an explosion is shown.</summary>
    private const float ExplosionTime = 0.3f;

    /// <summary>The units that the explosion of a bullet kills; null if it kills none.</summary>
    public SkillUnitsFilter? killFilter;
    public PictureId bulletViewSource;
    public SoundId explosionSFX;
    public float rangeCoefficient = 1;
    public bool attackBuildings;

    // The number of units that a shot kills in a building: the minimum, the maximum, the chance from 0 to 1 that it is multiplied, and the factor.
    public float killUnitsInBuildingPerShotMin;
    public float killUnitsInBuildingPerShotMax;
    public float chanceMultiplyBuildingDamage;
    public float multiplyBuildingDamageVal = 1;

    /// <summary>The kinds of buildings at which a tower shoots, by priority: the first kind that has a building in range counts.</summary>
    public TargetBuildingFilter[] targetedBuildingsPriority = [];

    float IModifiableEffectForce.effectForce { get => killFilter?.inRange ?? 0; set => killFilter?.inRange = value; }
    float IModifiableEffectRange.effectRange { get => rangeCoefficient; set => rangeCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Called when a bullet has landed.</summary>
    internal void Explode(Player owner, Vector2 place)
    {
        owner.battle.environment.skillObjects.AddStandingObject(this, owner, place, ExplosionTime); // visual only
        owner.battle.view.PlaySound(explosionSFX, owner, place);
        if (killFilter == null) return;
        foreach (var unit in killFilter.FindUnits(new(owner, null, place))) unit.KillBySkill(owner, this, place);
    }

    public sealed class TargetBuildingFilter
    {
        /// <summary>The possible owners of the target, relative to the owner of the tower.</summary>
        public PlayersModule.PlayersFilter playersFilter;
        public PointInfo.Type typeFilter;
    }

    public sealed class Modificator(PointsChargeTower info) : PointsModificatorBase(info)
    {
        public override float towerRangeCoefficient => info.rangeCoefficient;

        /// <summary>The building at which a tower shoots if it has no other target, or null.</summary>
        public PointInfo? FindTarget(TowerModule tower)
        {
            if (!info.attackBuildings) return null;
            var range = tower.range;
            foreach (var kind in info.targetedBuildingsPriority)
                if (battle.gameplay.GetNearestPoint(tower.point.position, maxRadius: -1, other => other != tower.point
                    && (other.type & kind.typeFilter) != 0 && range.Contains(other.position)
                    && battle.players.CompareMyRelations(other.owner, tower.owner, kind.playersFilter)) is { } target) return target;
            return null;
        }

        public override void OnTowerFire(PointInfo point, ref BulletInfo bullet)
        {
            bullet.effect = values.info;
            if (bullet.target != 0) bullet.damage = DrawDamage();
        }

        public override void OnTypeChanged(PointInfo point, PointInfo.Type oldType, PointInfo.Type newType)
        {
            if (newType != PointInfo.Type.Tower) DeactivateForPoint(point);
        }

        private float DrawDamage()
        {
            var damage = battle.random.GetFloat(info.killUnitsInBuildingPerShotMin, info.killUnitsInBuildingPerShotMax);
            return battle.random.GetBool(info.chanceMultiplyBuildingDamage) ? damage * info.multiplyBuildingDamageVal : damage;
        }
    }
}
