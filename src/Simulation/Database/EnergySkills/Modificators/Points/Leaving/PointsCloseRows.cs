using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The next group that leaves the building marches as one dense column.</summary>
public sealed class PointsCloseRows
    : SkillPointModificatorInfoBase, IModifiableUnitsSpeed, IModifiableUnitsCount, IModifiableIgnoreBattleCoefficients,
    IModifiableCustomFlag
{
    /// <summary>How many units leave if the building has enough; below 1 as many as the player sends.</summary>
    public int count = 100;
    public float rowDistance = 20;
    public float groupSpeedCoefficient = 1;

    /// <summary>Whether each unit kills exactly one defender, regardless of the strength of both sides.</summary>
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
