using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The next units that leave the building march as one dense column. The skill ends when its last row has left.</summary>
public sealed class PointsCloseRows
    : SkillPointModificatorInfoBase, IModifiableUnitsSpeed, IModifiableUnitsCount, IModifiableIgnoreBattleCoefficients,
    IModifiableCustomFlag
{
    /// <summary>How many units march, whatever share the player sends; at 0 or less that share counts.</summary>
    public int count = 100;
    public float rowDistance = 20;
    public float groupSpeedCoefficient = 1;

    /// <summary>Whether the units fight one against one, without the bonuses of either side.</summary>
    public bool groupIgnoresBattleCoefficients;

    /// <summary>Whether towers ignore the column.</summary>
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
