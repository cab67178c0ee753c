using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The next units that leave the building march as one dense column. With its last row the whole skill ends.</summary>
public sealed class PointsCloseRows
    : SkillPointModificatorInfoBase, IModifiableUnitsSpeed, IModifiableUnitsCount, IModifiableIgnoreBattleCoefficients,
    IModifiableCustomFlag
{
    /// <summary>How many units march, whatever share the player sends; up to 0 that share counts.</summary>
    public int count = 100;
    public float rowDistance = 20;
    public float groupSpeedCoefficient = 1;

    /// <summary>The units fight one against one, whatever makes either side stronger.</summary>
    public bool groupIgnoresBattleCoefficients;

    /// <summary>Towers don't shoot at the column.</summary>
    public bool ignoredByTowers;

    /// <summary>The glow of the column.</summary>
    public SkillEffectInfo.EffectType createdUnitAuraType;

    float IModifiableUnitsSpeed.unitsEffectSpeed { get => groupSpeedCoefficient; set => groupSpeedCoefficient = value; }
    float IModifiableUnitsCount.effectUnitsCount { get => count; set => count = (int)value; }
    bool IModifiableIgnoreBattleCoefficients.ignoreBattleCoefficients { set => groupIgnoresBattleCoefficients = value; }
    SkillEffectInfo.EffectType IModifiableIgnoreBattleCoefficients.auraType { set => createdUnitAuraType = value; }
    bool IModifiableCustomFlag.useCustom { set => ignoredByTowers = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsCloseRows info) : NextGroupModificatorBase(info)
    {
        protected override int Count(PointInfo from, int ordered) => info.count > 0 ? info.count : ordered;

        protected override void Take(UnitGroup group)
        {
            ref var values = ref group.values;
            values.rowsOffset = info.rowDistance;
            values.groupSpeedCoefficient *= info.groupSpeedCoefficient;
            group.SetFlag(UnitGroup.GroupFlags.IgnoreBattleCoefficients, info.groupIgnoresBattleCoefficients);
            group.SetFlag(UnitGroup.GroupFlags.IgnoredByTowers, info.ignoredByTowers);
        }

        protected override void Take(Unit unit) => unit.values.halos.Add(info.createdUnitAuraType);

        protected override void Finish() => skillElement.Deactivate();
    }
}
