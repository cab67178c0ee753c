using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Part of a garrison deserts to the caster's side.</summary>
public sealed class PointsDefector : SkillPointModificatorInfoBase
{
    public float defectorsPercent = 20;

    /// <summary>The owners of the buildings to which units run, relative to the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter runToFilter = PlayersModule.PlayersFilter.Me;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsDefector info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point)
            => Runaways.Defect(point, (int)(point.garrison.value * info.defectorsPercent / 100), owner, info.runToFilter);
    }
}

/// <summary>
/// New units of a village desert to the caster's side. Towers and forges produce none, so they lose units of their garrisons instead.
/// </summary>
public sealed class PointsDefector2 : SkillPointModificatorInfoBase, IModifiableUnitsSpeed, IModifiableEffectForce
{
    /// <summary>The owners of the buildings to which units run, relative to the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter runToFilter = PlayersModule.PlayersFilter.Me;
    public float unitsSpeedCoefficient = 1;

    /// <summary>From each tower and forge.</summary>
    public float sendUnitsPerSecond;

    float IModifiableUnitsSpeed.unitsEffectSpeed { get => unitsSpeedCoefficient; set => unitsSpeedCoefficient = value; }
    float IModifiableEffectForce.effectForce { get => sendUnitsPerSecond; set => sendUnitsPerSecond = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsDefector2 info) : PointsModificatorBase(info)
    {
        /// <summary>Makes new units desert. If several effects of this type are on the building, only the first one acts.</summary>
        public override void OnUnitsProduced(PointInfo point, int count)
        {
            if (values.isUsed && point.GetFirstOrDefaultModificator<Modificator>() == this) Defect(point, count);
        }

        public override void OnUnitCreated(Unit unit)
        {
            if (unit.group.owner == owner && unit.group.HasFlag(UnitGroup.GroupFlags.IsSentByEnemySkill))
                unit.values.speedCoefficient *= info.unitsSpeedCoefficient;
        }

        protected override void OnTick(float deltaTime)
        {
            foreach (var point in points)
            {
                if ((point.type & (PointInfo.Type.Tower | PointInfo.Type.Smithy)) == 0) continue;
                var ready = ValueOf(point) + info.sendUnitsPerSecond * deltaTime;
                if (ready >= 1) Defect(point, (int)ready);
                ValueOf(point) = ready % 1;
            }
        }

        private void Defect(PointInfo point, int count) => Runaways.Defect(point, count, owner, info.runToFilter);
    }
}
