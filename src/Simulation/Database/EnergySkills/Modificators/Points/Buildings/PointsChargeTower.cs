using KX;
using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Towers shoot further, and their bullets burst where they land. Some also shoot at buildings while no unit is near.</summary>
public sealed class PointsChargeTower : SkillPointModificatorInfoBase, IModifiableEffectForce, IModifiableEffectRange, IStandingObjectHandler
{
    /// <summary>The look of an explosion needs so many seconds.</summary>
    private const float ExplosionTime = 0.3f;

    /// <summary>The units that die around the place where a bullet lands; without a filter only its target does.</summary>
    public SkillUnitsFilter? killFilter;
    public PictureId bulletViewSource;
    public SoundId explosionSFX;
    public float rangeCoefficient = 1;
    public bool attackBuildings;

    // How many die in a building for each shot, at least and at most; how likely it is that more die, from 0 to 1; and how many times as many.
    public float killUnitsInBuildingPerShotMin;
    public float killUnitsInBuildingPerShotMax;
    public float chanceMultiplyBuildingDamage;
    public float multiplyBuildingDamageVal = 1;

    /// <summary>The kinds of buildings at which a tower shoots. The first kind counts that has one within reach.</summary>
    public TargetBuildingFilter[] targetedBuildingsPriority = [];

    float IModifiableEffectForce.effectForce { get => killFilter?.inRange ?? 0; set => killFilter?.inRange = value; }
    float IModifiableEffectRange.effectRange { get => rangeCoefficient; set => rangeCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>A bullet has landed.</summary>
    internal void Explode(Player owner, Vector2 place)
    {
        owner.battle.environment.skillObjects.AddStandingObject(this, owner, place, ExplosionTime); // only to be seen
        owner.battle.view.PlaySound(explosionSFX, owner, place);
        if (killFilter == null) return;
        foreach (var unit in killFilter.FindUnits(new(owner, null, place))) unit.KillBySkill(owner, this, place);
    }

    public sealed class TargetBuildingFilter
    {
        /// <summary>The owners of these buildings, seen from that of the tower.</summary>
        public PlayersModule.PlayersFilter playersFilter;
        public PointInfo.Type typeFilter;
    }

    public sealed class Modificator(PointsChargeTower info) : PointsModificatorBase(info)
    {
        public override float towerRangeCoefficient => info.rangeCoefficient;

        /// <summary>The building at which a tower shoots that has nothing else to do.</summary>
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
